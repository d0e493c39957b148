/*
 * Holds the length limits and the check of a store's name.
 */
import { firstProblem } from '@/kit/forms'

const storeNameMinLength = 5
const storeNameMaxLength = 20
const isValidCharacters = (text: string) => /^[\u4e00-\u9fa5A-Za-z\d]+$/.test(text)

function checkStoreName(name: string) {
  // Order matters: 21 hyphens break two rules, and the length is what gets reported.
  const errorMsg = firstProblem([
    [name.length < storeNameMinLength, `名称太短，至少需要${storeNameMinLength}个字符`],
    [name.length > storeNameMaxLength, `名称过长，最多允许${storeNameMaxLength}个字符`],
    [!isValidCharacters(name), '不支持特殊符号，请使用中英文或数字'],
  ])
  // A valid name gives an empty `errorMsg`, never undefined.
  return { checkSuccess: !errorMsg, errorMsg: errorMsg ?? '' }
}

export const StoreFieldRules = { storeNameMinLength, storeNameMaxLength, checkStoreName }
