import { ref, shallowRef } from 'vue'
import { Api } from '@/core/api'
import { whileLoading } from '@/platform/feedback'
import type { AuthIds } from '../authorities/selection'
import { roleTypeName, type RoleForm, type RoleTypeChoice } from './roles'

/** The type of a role, and the authorities that a new type starts it with. */
export function useRoleType(form: RoleForm, isNew: boolean) {
  const types = shallowRef<RoleTypeChoice[]>([])
  const roleAuthName = ref(isNew ? '' : '已配置')

  const { runAsync: askTypes } = Api.request.useReqRoleTypeForSelect<RoleTypeChoice[] | undefined>()
  /** Whether there is something to choose from; undefined: the request has failed. */
  async function loadTypes() {
    const answer = await askTypes().catch(() => undefined)
    types.value = answer?.data ?? types.value
    return answer && !!answer.data?.length
  }

  function setIds({ roleIds = [], menuIds = [] }: Partial<AuthIds> = {}) {
    Object.assign(form, { roleIds, menuIds })
    roleAuthName.value = '已配置'
  }

  // only the answer about the type that was picked last is heard
  const { runAsync: askPreset, loading } = Api.request.useReqRoleAuthTreeIds<Partial<AuthIds> | undefined>({
    hideLoading: true,
    onSuccess: ({ data }) => setIds(data),
  })
  let preset: Promise<unknown> = Promise.resolve()

  function pick({ code, roleGroupId }: RoleTypeChoice) {
    if (code !== form.roleType) {
      Object.assign(form, { roleType: code, roleIds: [], menuIds: [] })
      roleAuthName.value = '未配置'
    } else if (!isNew) return
    preset = askPreset({ roleGroupId }).catch(() => {})
  }

  return {
    types,
    loadTypes,
    pick,
    typeName: () => types.value.find(({ code }) => code === form.roleType)?.text ?? roleTypeName(form.roleType),
    roleAuthName,
    setIds,
    /** Neither a save nor the user's own ticks may overtake the authorities that are on their way. */
    async presetArrival() {
      if (!loading.value) return
      await whileLoading(preset)
    },
  }
}
