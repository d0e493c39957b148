import { defineStore } from 'pinia'
import { shallowReactive, toRefs } from 'vue'
import { localEncryptedStorage, persist } from './persist'
import { ofUser } from './userSession'

/** A feature that the backend grants the user. */
export interface MenuNode {
  /** the key that selects the action */
  menuAccess: string
  menuName?: string
  /** "0" a page of the app at `component`, "2" a web page at `menuPath`, else a page of the app at `menuPath` */
  frameworkType?: string
  menuPath?: string
  component?: string
  /** "1" the backend is asked before the action runs */
  clickFlag?: string
  /** "1" the action runs even if the backend refuses */
  handlerType?: string
  menuId?: string
  /** address or code of a picture */
  icon?: string
  children?: MenuNode[]
}
type MenuDictionary = Record<string, MenuNode>

const empty = () => ({ appMenuTree: [] as MenuNode[], appMenuTreeDic: {} as MenuDictionary })

export const useAppMenuTree = defineStore('v2-AppMenuTree', () => {
  // hundreds of nodes, always replaced as a whole: Vue need not watch each of them
  const state = shallowReactive(empty())
  persist('v2-AppMenuTree', state, ofUser(localEncryptedStorage))
  return { ...toRefs(state), $reset: () => void Object.assign(state, empty()) }
})

/** Adds the nodes below this one to the dictionary. */
export function indexMenuTree(node: MenuNode, dictionary: MenuDictionary, depth = 0, limit = 4) {
  if (depth >= limit) return
  for (const child of node.children ?? []) {
    if (child.menuAccess) dictionary[child.menuAccess] = child
    indexMenuTree(child, dictionary, depth + 1, limit)
  }
}

/** The node that the keys lead to from the top of the user's tree. */
export function menuNodeAt(path: string[]) {
  let nodes: MenuNode[] | undefined = useAppMenuTree().appMenuTree
  let node: MenuNode | undefined
  for (const key of path) {
    node = nodes?.find((n) => n.menuAccess === key)
    nodes = node?.children
  }
  return node
}

export const findMenuNode = (first: string, second: string, third = '') =>
  menuNodeAt([first, ...[second, third].filter(Boolean)])

export const getMenuNode = (first: string, second = ''): Partial<MenuNode> | undefined =>
  findMenuNode(first, second) ?? (second ? undefined : {})
