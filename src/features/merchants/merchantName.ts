/*
 * Finds the first problem with a merchant's name, or undefined if there is none.
 */
import { firstProblem } from '@/kit/forms'
import { isSmall, nameLabel } from './merchantInfo'

export function nameProblem(name: string, busType?: string) {
  const label = nameLabel(busType)
  const longest = isSmall(busType) ? 12 : 15
  // Order matters: an empty name is also shorter than 7, but should be told to be filled in.
  return firstProblem([
    [!name, `请输入${label}`],
    [name.length < 7 || name.length > longest, `${label}字符长度7-${longest}字`],
    [/^(\d+|[A-Za-z]+)$/.test(name), `${label}不可为纯数字字母`],
  ])
}
