/*
 * Answers help questions from a fixed list and keeps one vote per user and question, which the
 * answer then carries as HELP_STATUS.
 */
import { gm, refuse } from '../../handlers.ts'
import { table } from '../../tables.ts'

const questions: Record<string, [question: string, answer: string, pictures: number]> = {
  1: ['收款后多久到账？', '默认在下一个工作日结算到您的结算账户。可在“经营工具-到账查询”中查看每一笔结算的进度。', 0],
  2: ['如何给顾客退款？', '在“实时流水”中找到这笔交易，点击“退款”，输入金额和管理密码即可。款项将原路退回。', 1],
}

/** by account and question */
const helpVotes = table<Record<string, string>>('helpVotes', () => ({}))

gm('670001', ({ db, user, p, origin }) => {
  // `hasOwn`, since a plain index would also find inherited names such as `toString`.
  if (!Object.hasOwn(questions, p.ID)) throw refuse('150008', '问题不存在')
  const [QUESTION, ANSWER, pictures] = questions[p.ID]!
  const IMGLIST = Array(pictures).fill({ IMG_URL: `${origin}/sandbox/images/example.png` })
  return { QUESTION, ANSWER, IMGLIST, HELP_STATUS: helpVotes(db)[`${user.userId} ${p.ID}`] }
})

gm('670002', ({ db, user, p }) => {
  // The first vote stands: `??=` ignores a later one.
  helpVotes(db)[`${user.userId} ${p.ID}`] ??= p.TYPE
})
