/*
 * Covers the staff form's pure logic: how choices of places and devices are counted and named,
 * which problem a form reports first, and what is sent on saving. The count is always the stored
 * number plus the added ids less the removed ones. A name appears only when exactly one is left
 * and it is known which.
 */
import { expect, test } from 'vitest'
import { afterChoice, cellText, countOf, held, recounted, takenAway, withoutPlaces } from './held'
import { emptyForm, formProblem, loginNameProblem, saveRecord, type StaffForm } from './staffForm'

/**
 * Without the filter an empty text would split into one empty id and count as a choice.
 */
const ids = (text: string) => text.split(' ').filter(Boolean)
const changes = (added: string, removed = '') => ({ added: ids(added), removed: ids(removed) })
/** "b2" is called B2 and stands at b */
const choice = (added: string, removed: string, loaded: string) => ({
  changes: changes(added, removed),
  currentSelectList: ids(loaded).map((id) => ({ id, name: id.toUpperCase(), placeId: id[0] })),
})

// Row two counts 25 - 1 = 24 although only two items were loaded. In row five 1 + 1 - 1 is again
// one, but the old name belonged to the one removed, so the number is shown. The last row finds B
// through `known`, filled by the earlier choice.
test.each([
  ['one is named', held(), choice('a', '', 'a'), 'A'],
  ['more are counted, loaded or not', held(25), choice('', 'x', 'a b'), '已选择 24 家'],
  ['none', held(1, '旧'), choice('', 'x', ''), ''],
  ['the one that is left was not loaded', held(2), choice('', 'x', ''), '已选择 1 家'],
  ['another has taken the place of the one', held(1, '旧'), choice('a', 'x', ''), '已选择 1 家'],
  ['nothing has changed', held(1, '旧'), choice('', '', ''), '旧'],
  ['the one was named earlier', afterChoice(held(), choice('a b', '', 'a b')), choice('b', '', ''), 'B'],
])('a cell after a choice: %s', (_, before, chosen, text) => {
  expect(cellText(afterChoice(before, chosen), '家')).toBe(text)
})

test('added devices go with their place, be it a new or a stored one', () => {
  const devices = afterChoice(held(), choice('a1 b1 c1', '', 'a1 b1 c1'))
  // `takenAway` gives a, added before and now dropped, and c, a stored place now removed. So a1
  // and c1 go, while b1 stays with b and, as the only one left, gives its name.
  const left = withoutPlaces(devices, takenAway(changes('a b'), changes('b', 'c')))
  expect(left.changes.added).toEqual(['b1'])
  expect(cellText(left, '台')).toBe('B1')
})

test('later choices count from what the backend has counted', () => {
  // three stored, one more chosen; then the place of the three is taken away
  const counted = recounted(afterChoice(held(3), choice('b1', '', 'b1')), 1, '前台')
  expect(cellText(counted, '台')).toBe('前台')
  // Before the recount there were 3 + 1 = 4. The backend says 1, so `stored` becomes 3 + 1 - 4 =
  // 0, and the added b1 makes the one. Taking b1 back therefore leaves 0, not the 3 of the start.
  expect(countOf(afterChoice(counted, choice('', '', '')))).toBe(0)
})

// The message depends on which rules fail together: "abcdef" has a good length but no digit, "ab1"
// is only too short, and "a-1" breaks both rules and gets the combined text.
test.each([
  ['abc123', undefined],
  ['abc@123', undefined],
  ['abcdef', '登录账户必须含有英文+数字，不允许输入特殊字符！'],
  ['abc 123', '登录账户必须含有英文+数字，不允许输入特殊字符！'],
  ['ab1', '登录账户长度为 6～20 位，请修改后提交！'],
  [`${'a'.repeat(20)}1`, '登录账户长度为 6～20 位，请修改后提交！'],
  ['a-1', '登录账户为 6～20 位数字、字母组合，请修改！'],
  ['', '登录账户为 6～20 位数字、字母组合，请修改！'],
])('the login name "%s"', (name, problem) => expect(loginNameProblem(name)).toBe(problem))

/**
 * A new account that passes every check; each row spoils it through `more`, which is spread last
 * and so wins.
 */
const clerk = (more: Partial<StaffForm>): StaffForm => ({
  ...emptyForm('merchant'),
  ...{ loginName: 'abc123', userName: '小周', roleType: '01', adminPwd: '123456', places: held(1), devices: held(1) },
  ...more,
})
const badPassword = '退款密码必须由6位数字，请更改后提交'
/**
 * Several gaps at once, so that the message reveals which check comes first. The name is a blank,
 * which must count as missing.
 */
const nothing = { places: held(), devices: held(), userName: ' ', adminPwd: '' }

// A new account is checked for login name, places, devices, name and password, in this order. With
// a `userId` the order is devices, password, places, name, and the login name is not judged: the
// one made of digits alone passes. Type 02 is not asked for devices in either case.
test.each<[Partial<StaffForm>, string | undefined]>([
  [{}, undefined],
  [{ ...nothing, loginName: 'ab123' }, '登录账户长度为 6～20 位，请修改后提交！'],
  [{ ...nothing, level: 'store' }, '请选择所属门店'],
  [{ ...nothing, places: held(1) }, '请选择设备'],
  [{ ...nothing, places: held(1), roleType: '02' }, '请输入店员名称'],
  [{ adminPwd: '1234567' }, badPassword],
  [{ adminPwd: '12345a' }, badPassword],
  [{ userId: 'U1', adminPwd: undefined, loginName: '13800000004' }, undefined],
  [{ userId: 'U1', adminPwd: '******' }, badPassword],
  [{ userId: 'U1', ...nothing }, '请选择关联设备'],
  [{ userId: 'U1', ...nothing, roleType: '02' }, badPassword],
  [{ userId: 'U1', places: held(), userName: '' }, '请选择所属商户'],
  [{ userId: 'U1', userName: '' }, '请输入店长姓名'],
])('the problem of form %#', (form, problem) => expect(formProblem(clerk(form))).toBe(problem))

// The lists of the other level are sent empty rather than left out.
test('an untouched password is sent empty, and the changes under the names of their level', () => {
  const places = afterChoice(held(2), choice('a', 'b', ''))
  expect(saveRecord(clerk({ level: 'store', userId: 'U1', adminPwd: undefined, places }))).toMatchObject({
    ...{ userId: 'U1', adminPwd: '', addStoreIds: ['a'], delStoreIds: ['b'] },
    ...{ addCustIds: [], delCustIds: [], addCodeIds: [], delCodeIds: [] },
  })
})
