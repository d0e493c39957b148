/** A province, a city, a district. Its value is unique in the whole tree. */
export interface CascaderNode {
  label: string
  value: string
  children?: CascaderNode[]
}

const byPinyin = new Intl.Collator('zh-CN')
/** each letter, and the character that comes first among those read with it */
const firsts = 'A阿 B丷 C嚓 D咑 E妸 F发 G旮 H哈 J丌 K咔 L垃 M呣 N拏 O喔 P妑 Q七 R呥 S仨 T他 W屲 X夕 Y丫 Z帀'.split(' ')

/** The index letter of a label: by the reading of its first character, if that is Chinese. */
export function initialOf([first = '']: string) {
  if (!/\p{Script=Han}/u.test(first)) return first.toUpperCase()
  return firsts.findLast(([, character]) => byPinyin.compare(character!, first) <= 0)?.[0] ?? 'A'
}

/** The rows of one level in the order of their letters; only the first of a letter shows it. */
export const indexed = (nodes: CascaderNode[]) =>
  nodes
    .map((node) => ({ node, letter: initialOf(node.label) }))
    .sort((a, b) => a.letter.localeCompare(b.letter, 'en'))
    .map(({ node, letter }, i, rows) => ({ node, initial: letter === rows[i - 1]?.letter ? '' : letter }))

/** The nodes that these values name, from the top, as far as the tree has them. */
export function pathOf(nodes: CascaderNode[] = [], [value, ...below]: string[] = []): CascaderNode[] {
  const node = nodes.find((one) => one.value === value)
  return node ? [node, ...pathOf(node.children, below)] : []
}

/** "广东省深圳市" */
export const pathText = (path: CascaderNode[]) => path.map(({ label }) => label).join('')
