// @vitest-environment node
import { expect, test } from 'vitest'
import { openSandbox } from '../../phone.ts'

const phone = await openSandbox({ account: '13800000001' })

const [coffee, flowers] = ['826440358010001', '826440358010013']
const staff = (name: string, p = {}) => phone.call(`/merchantStaff/${name}`, p)
const role = (name: string, p = {}) => phone.call(`/merchantRole/${name}`, p)
const firstDevice = async (custId: string) => (await staff('merchantCodeList', { custId })).data[0].codeId
const clerk = async (more = {}) => ({
  ...{ loginName: 'zhou01', userName: '小周', roleGroupId: 'R01', roleType: '01', adminPwd: '654321' },
  ...{ addCustIds: [coffee], addCodeIds: [await firstDevice(coffee)], roleIds: ['A05'], menuIds: [] },
  ...more,
})

test.each(['13800000001', '13800000003', '13800000005'])('list and numbers agree for %s', async (account) => {
  await phone.signIn(account)
  const size = async (p: object) => (await staff('staffList', p)).pager!.totalSize
  const { data } = await staff('availableStaffNum')
  expect(data).toEqual({
    avaCustUserNum: await size({ typeFlag: '0', switchFlag: '2' }),
    avaStoreUserNum: await size({ typeFlag: '0', switchFlag: '1' }),
  })
  const { data: rows } = await staff('staffList', { typeFlag: '1', pageSize: 100 })
  const withClerks = rows.reduce((sum: number, row: { staffNum: number }) => sum + 1 + row.staffNum, 0)
  expect(withClerks).toBe(data.avaCustUserNum + data.avaStoreUserNum)
})

test('a new clerk has her powers, and only the merchants where she has a device', async () => {
  const record = await clerk({ addCustIds: [coffee, flowers] })
  expect((await staff('checkCustCode', record)).data.popup).toBe('1')
  const { userPassword } = (await staff('appSaveStaff', record)).data
  expect((await staff('appSaveStaff', record)).msg).toContain('已存在')

  const { data } = await phone.signIn('zhou01', userPassword)
  expect(data).toMatchObject({ avaCustNum: 1, currentCustId: coffee, havingAdminPwd: '1' })
  expect(Object.keys(data.userPower).filter((power) => data.userPower[power] === '1')).toEqual(['DAY_REF_POWER'])
})

test('counts and marks follow the changes, and a device goes with its merchant', async () => {
  const moved = { userId: 'U1004', addCustIds: [flowers], addCodeIds: [await firstDevice(flowers)] }
  const groups = (await staff('staffMerchantPage', { ...moved, codeFlag: '1' })).data
  expect(groups).toMatchObject([
    { custId: coffee, codeTypeFlag: '2' },
    { custId: flowers, codeTypeFlag: '2' },
  ])
  expect((await staff('countMerchantCode', moved)).data.codeNum).toBe(3)

  await staff('appUpdateStaff', { ...moved, delCustIds: [coffee], userName: '王小丽', adminPwd: '' })
  const detail = { busName: '阿芳花艺', codeNum: 1, codeName: '前台码牌' }
  expect((await staff('staffAppDetail', { userId: 'U1004' })).data).toMatchObject(detail)
  expect((await staff('countMerchantCode', { userId: 'U1004', addCustIds: [coffee] })).data.codeNum).toBe(1)
})

test.each(['resetStaffPassword', 'deleteStaff'])('after %s no old key lets her in', async (name) => {
  const { refreshToken, fingerFaceToken: unionCode } = (await phone.signIn('13800000004')).data
  await phone.signIn('13800000001')
  expect((await staff(name, { userId: 'U1004' })).code).toBe('000000')
  expect((await phone.call('/login/refreshToken', { refreshToken })).code).toBe('641001')
  expect((await phone.call('/login/loadFingerAuth', { loginName: '13800000004', unionCode })).code).toBe('641001')
  expect((await phone.signIn('13800000004')).code).toBe('120801')
})

test('a manager keeps to what is his', async () => {
  await phone.signIn('13800000003')
  const refusals = [
    await staff('resetStaffPassword', { userId: 'U17003' }),
    await staff('deleteStaff', { userId: 'U17002' }),
    await staff('staffAppDetail', { userId: 'U17102' }),
    await staff('appSaveStaff', await clerk({ roleGroupId: 'R02' })),
    await staff('appSaveStaff', await clerk({ addCustIds: [coffee, '826440358010020'] })),
    await role('roleList'),
  ]
  expect(refusals.map(({ code }) => code)).toEqual(['151602', '151602', '151601', '151612', '151603', '151613'])
  const mayAdd = { table: 'users', where: { loginName: '13800000003' }, to: { roleIds: ['A08'] } }
  await phone.control('change', mayAdd)
  expect((await staff('appSaveStaff', await clerk())).code).toBe('151618')
  expect((await staff('appSaveStaff', await clerk({ roleIds: ['A04'] }))).code).toBe('000000')
  await phone.signIn('13800000005')
  expect((await staff('appSaveStaff', { roleGroupId: 'R08' })).code).toBe('150003')
})

test('a role in use keeps its type; once deleted, its accounts have the default role and their own authorities', async () => {
  const before = (await staff('staffAppDetail', { userId: 'U17002' })).data
  const own = { roleGroupId: 'R1601', roleGroupName: '值班店长' }
  expect((await role('updateRole', { ...own, roleType: '01' })).code).toBe('151617')
  expect((await role('deleteRole', { roleGroupId: 'R02' })).code).toBe('151614')
  await role('updateRole', { ...own, roleType: '02', roleIds: [] })
  await role('deleteRole', own)
  const { data } = await staff('staffAppDetail', { userId: 'U17002' })
  expect(data).toEqual({ ...before, roleGroupId: 'R02', roleGroupName: '店长' })
})
