export interface AuthNode {
  authId: string
  authName?: string
  /** "1" is drawn and can be ticked; "0" hides a module's own row */
  editFlag?: string
  /** app roles with the same one are alternatives */
  groupFlag?: string
  /** the web menus that go with an app role */
  association?: string[]
  children?: AuthNode[]
}

/** The first node of each list is its root: over the app roles, and over the web's modules and their leaves. */
export interface AuthTree {
  roleAuthList?: AuthNode[]
  menuAuthList?: AuthNode[]
}

export interface AuthSelectEntry {
  authId: string
  fatherAuthId: string
  /** the web root */
  grandpaAuthId?: string
}

/** In the order of selecting. Neither roots nor modules with children are in it. */
export interface AuthSelection {
  appSelectList: AuthSelectEntry[]
  webSelectList: AuthSelectEntry[]
}

/** Authorities as the backend stores them. */
export interface AuthIds {
  roleIds: string[]
  menuIds: string[]
}

export const isEditable = ({ editFlag }: AuthNode) => editFlag === '1'
export const appRolesOf = ({ roleAuthList }: AuthTree) => roleAuthList?.[0]?.children ?? []

const idsOf = (entries: AuthSelectEntry[]) => entries.map(({ authId }) => authId)
export const holds = (entries: AuthSelectEntry[], { authId }: AuthNode) => idsOf(entries).includes(authId)
const without = (entries: AuthSelectEntry[], nodes: AuthNode[]) =>
  entries.filter((entry) => !nodes.some(({ authId }) => authId === entry.authId))

function webEntries({ menuAuthList }: AuthTree) {
  const { authId: root = '', children: modules = [] } = menuAuthList?.[0] ?? {}
  const entry = ({ authId }: AuthNode, fatherAuthId: string) => ({ authId, fatherAuthId, grandpaAuthId: root })
  return modules.flatMap((module) =>
    module.children?.length ? module.children.map((leaf) => entry(leaf, module.authId)) : entry(module, root),
  )
}

/** The selection with these as well, whether they are drawn or not. An id that cannot be selected is skipped. */
function withIds(tree: AuthTree, selection: AuthSelection, { roleIds = [], menuIds = [] }: Partial<AuthIds>) {
  const plus = (list: AuthSelectEntry[], ids: string[], all: AuthSelectEntry[]) => {
    const fresh = [...new Set(ids)].filter((id) => !idsOf(list).includes(id))
    return [...list, ...fresh.flatMap((id) => all.filter(({ authId }) => authId === id))]
  }
  const appEntries = appRolesOf(tree).map(({ authId }) => ({ authId, fatherAuthId: tree.roleAuthList![0]!.authId }))
  return {
    appSelectList: plus(selection.appSelectList, roleIds, appEntries),
    webSelectList: plus(selection.webSelectList, menuIds, webEntries(tree)),
  }
}

export const selectionOf = (tree: AuthTree, ids: Partial<AuthIds>): AuthSelection =>
  withIds(tree, { appSelectList: [], webSelectList: [] }, ids)

/** A role that is selected puts out the others of its group and brings its menus. Deselecting takes nothing along. */
export function toggleRole(tree: AuthTree, selection: AuthSelection, role: AuthNode): AuthSelection {
  const { appSelectList } = selection
  if (holds(appSelectList, role)) return { ...selection, appSelectList: without(appSelectList, [role]) }
  const group = appRolesOf(tree).filter(({ groupFlag }) => groupFlag && groupFlag === role.groupFlag)
  const ids = { roleIds: [role.authId], menuIds: role.association }
  return withIds(tree, { ...selection, appSelectList: without(appSelectList, group) }, ids)
}

/** A menu that is selected brings every role that names it, even two of one group. */
export function toggleMenu(tree: AuthTree, selection: AuthSelection, menu: AuthNode): AuthSelection {
  const { webSelectList } = selection
  if (holds(webSelectList, menu)) return { ...selection, webSelectList: without(webSelectList, [menu]) }
  const roles = appRolesOf(tree).filter(({ association }) => association?.includes(menu.authId))
  return withIds(tree, selection, { roleIds: roles.map(({ authId }) => authId), menuIds: [menu.authId] })
}

export const idsForStaff = ({ appSelectList, webSelectList }: AuthSelection): AuthIds => ({
  roleIds: idsOf(appSelectList),
  menuIds: idsOf(webSelectList),
})

/** A role is stored with the roots, and with a module once for each of its leaves. */
export const idsForRole = ({ appSelectList: app, webSelectList: web }: AuthSelection): AuthIds => ({
  roleIds: idsOf(app).concat(app[0]?.fatherAuthId ?? []),
  menuIds: idsOf(web).concat(
    web.map(({ fatherAuthId }) => fatherAuthId),
    web[0]?.grandpaAuthId ?? [],
  ),
})
