/*
 * Checks how selected app roles and web menus react to taps, on one small tree that the tables
 * share. A case starts from the ids held, applies its taps from left to right and compares the
 * resulting ids, whose order matters too.
 */
import { expect, test } from 'vitest'
import { idsForRole, idsForStaff, selectionOf, toggleMenu, toggleRole, type AuthNode } from './selection'

const node = (authId: string, more?: Partial<AuthNode>): AuthNode => ({ authId, editFlag: '1', ...more })
const hidden = { editFlag: '0' }
const roles = [
  node('a', { groupFlag: 'g', association: ['m2'] }),
  node('b', { groupFlag: 'g', association: ['l2'] }),
  node('h', { groupFlag: 'g', association: ['l2'], ...hidden }),
  node('c', { association: ['l1', 'l3'] }),
]
const modules = [
  node('m1', { children: [node('l1'), node('l2'), node('l3', hidden)] }),
  node('m2'),
  node('m3', { children: [node('l4')], ...hidden }),
]
const tree = { roleAuthList: [node('app', { children: roles })], menuAuthList: [node('web', { children: modules })] }

/**
 * The filter drops the "" that splitting an empty text gives, so '' stands for no ids.
 */
const ids = (text: string) => text.split(' ').filter(Boolean)
function after(held: string, taps: string) {
  // The same ids are offered as roles and as menus. Each list skips those it does not know, so one
  // text can mix both.
  const start = selectionOf(tree, { roleIds: ids(held), menuIds: ids(held) })
  return ids(taps).reduce((selection, id) => {
    const role = roles.find(({ authId }) => authId === id)
    // A bare node will do for a menu, since toggleMenu reads nothing but its authId.
    return role ? toggleRole(tree, selection, role) : toggleMenu(tree, selection, node(id))
  }, start)
}

test.each([
  ['roots, modules with children, repeats and strangers select nothing', 'app web m1 x l1 l1', '', '', 'l1'],
  ['what is held and not drawn outlasts a tap', 'h c l3 l4 m2', 'c', 'h', 'l3 l4 m2'],
  ['a role puts out the other of its group and brings its menus', 'b l2', 'a', 'a', 'l2 m2'],
  ['it puts out all of them, drawn or not', 'b h c', 'a', 'c a', 'm2'],
  ['it brings a menu that is not drawn, and none twice', 'l1', 'c', 'c', 'l1 l3'],
  ['a menu brings every role that names it, even two of a group', 'a', 'l2', 'a b h', 'l2'],
  ['deselecting a role leaves its menus', 'b l2', 'a l1 c', 'a', 'l2 m2 l1'],
  ['deselecting a menu leaves its roles', 'a m2', 'm2', 'a', ''],
])('%s', (_, held, taps, roleIds, menuIds) => {
  expect(idsForStaff(after(held, taps))).toEqual({ roleIds: ids(roleIds), menuIds: ids(menuIds) })
})

// In the first case a replaces b and brings m2. Tapping l1 brings c, which names it, so the tap on
// c takes c off again. The menus l2 m2 l1 are then followed by their parents m1 web m1 and by the
// root web.
test.each([
  ['b l2', 'a l1 c', 'a app', 'l2 m2 l1 m1 web m1 web'],
  ['', '', '', ''],
])('a role is saved with parents and roots: "%s", then "%s"', (held, taps, roleIds, menuIds) => {
  expect(idsForRole(after(held, taps))).toEqual({ roleIds: ids(roleIds), menuIds: ids(menuIds) })
})

test('a tick that comes with the tree is not selected, and an empty tree selects nothing', () => {
  const ticked = { roleAuthList: [node('app', { children: [{ ...node('a'), selected: '1' } as AuthNode] })] }
  expect(idsForStaff(selectionOf(ticked, {}))).toEqual({ roleIds: [], menuIds: [] })
  expect(idsForStaff(selectionOf({}, { roleIds: ['a'], menuIds: ['l1'] }))).toEqual({ roleIds: [], menuIds: [] })
})
