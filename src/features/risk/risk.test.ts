/*
 * Pins the rules of risk records and replies on plain objects, without a page or a backend: how
 * the wanted materials are cut up, when an answer is offered, how measures read, and which gap in
 * a reply is named first. One test takes stored fields through replyOf into a form and back
 * through replyFields.
 */
import { expect, test } from 'vitest'
import { awaitsAnswer, detailCards } from './records'
import { materialsOf, replyFields, replyOf, replyProblem } from './reply'

// Without a break the 【】 stays in the text. With one, a part loses its first 【】 alone, so 见【附件】
// survives, and the empty part after a closing break is dropped.
test.each([
  [undefined, []],
  ['【凭证】签购单', [[undefined, '【凭证】签购单']]],
  [
    '【凭证】签购单</br>【证件】身份证</br>',
    [
      ['凭证', '签购单'],
      ['证件', '身份证'],
    ],
  ],
  [
    '须清晰</br>【证件】身份证',
    [
      [undefined, '须清晰'],
      ['证件', '身份证'],
    ],
  ],
  [
    '【凭证】见【附件】</br>【证件】',
    [
      ['凭证', '见【附件】'],
      ['证件', ''],
    ],
  ],
])('the materials of %s', (text, parts) => {
  expect(materialsOf(text).map(({ title, content }) => [title, content])).toEqual(parts)
})

// In state 3 the flag decides, and an empty one does not count as "0".
test.each([
  ['1', undefined, true],
  ['2', '0', false],
  ['3', '0', true],
  ['3', '', false],
  ['4', '1', false],
])('the state %s with needNoReply "%s" offers an answer: %s', (appAuditStatus, needNoReply, offers) => {
  expect(awaitsAnswer({ id: '1', appAuditStatus, needNoReply })).toBe(offers)
})

// An empty name must leave no stray 、 behind.
test.each([
  ['暂停交易', '暂停结算', '暂停交易、暂停结算'],
  ['', '暂停结算', '暂停结算'],
  [undefined, undefined, '无'],
])('the measures %s and %s read %s', (measuresName, expirationMeasuresName, value) => {
  const rows = detailCards({ id: '1', measuresName, expirationMeasuresName }, () => {}).flat()
  expect(rows).toContainEqual({ label: '未处理限制', value })
})

// Places are numbered anew by position: images 2 and 4 go out as 1 and 2, files 1 and 2 as the
// unnumbered one and 1.
test('an earlier reply goes out again without its gaps and its web addresses', () => {
  const reply = replyOf({
    ...{
      replyDesc: '已补发',
      needCardFileUrl: 'card',
      needCardFileFullUrl: 'https://f/card',
      needDebitCardFileUrl: '',
    },
    ...{ imageUrl2: 'two', imageFileUrl2: 'https://f/two', imageUrl4: 'four', imageFileUrl4: 'https://f/four' },
    ...{ fileUrl1: 'a', fileName1: 'a.pdf', fileUrl2: 'b' },
  })
  expect(reply.others.map((photo) => photo.httpFilePath)).toEqual(['https://f/two', 'https://f/four'])
  // The strict comparison also fails on a key that holds undefined, so the empty debit card must
  // leave no key.
  expect(replyFields(reply)).toStrictEqual({
    ...{ replyDesc: '已补发', needCardFileUrl: 'card', imageUrl1: 'two', imageUrl2: 'four' },
    ...{ fileUrl: 'a', fileName: 'a.pdf', fileUrl1: 'b', fileName1: '' },
  })
})

// Blank text counts as none. Proofs are then checked in their fixed order, and the identity card
// is passed over because needCard is "0".
test.each([
  [{ replyDesc: ' \n' }, '请输入说明内容'],
  [{ replyDesc: '属实' }, '请上传交易凭证'],
  [{ replyDesc: '属实', needTransactionFileUrl: 'a' }, '请上传消费者银行卡正面'],
  [{ replyDesc: '属实', needTransactionFileUrl: 'a', needDebitCardFileUrl: 'b' }, undefined],
])('%o: %s', (fields, problem) => {
  expect(replyProblem({ id: '1', needTransaction: '1', needCard: '0', needDebitCard: '1' }, fields)).toBe(problem)
})
