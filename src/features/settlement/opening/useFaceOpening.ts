import { Api } from '@/core/api'
import { ask } from '@/kit/dialogs'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import { settings } from '@/settings'
import { checkFace } from '@/shell/links/checkFace'
import { refreshList } from '../events'
import { settleCustId, settleCustName, settleReturnBack } from '../settleRefs'
import { findWithdrawDialog } from '../withdrawDialogs'
import { useCodePlateApply, type Opening } from './useCodePlateApply'

/** Returns what opens withdrawal for the merchant of the settle refs, by the face of its account's holder. */
export function useFaceOpening() {
  const page = usePage()
  const custId = settleCustId.value
  const offerApplication = useCodePlateApply(() => page.backTo('v2/pages/workbenches/settle/index'))

  // in this page's place: else the first withdrawal would end on the face check again
  const goWithdraw = () => page.redirect('v2/pages/workbenches/settle/withdraw', { query: { custId } })

  async function tellOpened() {
    const answer = await ask(findWithdrawDialog('WithdrawAuthSuccess'))
    if (answer === 'closed') return
    if (answer === 'confirm') return settleReturnBack.value ? page.back() : goWithdraw()
    const query = { custId, custName: settleCustName.value, type: 'modifyPayMode' }
    return page.redirect('v2/pages/workbenches/settle/withdrawSetting', { query })
  }
  const tellRefused = () =>
    page.open('v2/pages/workbenches/settle/openWithdrawResult', { query: { status: 'authFailed' } })

  const { runAsync: preCheck } = Api.request.faceOpenD0PreCheck<Opening | undefined>()
  const { runAsync: askFacePage } = Api.request.useReqGetFaceAuthUrl<
    { resultUrl?: string; termId?: string } | undefined
  >()
  let termNo = ''

  /** False: there is no verdict to ask for. */
  async function showFace() {
    if ((await preCheck({ custId })).data?.authResult === '1') {
      refreshList()
      await tellOpened()
      return false
    }
    const { data } = await askFacePage({ custId, channel: '3', resultType: '1', returnUrl: settings.faceAuthReturnUrl })
    termNo = data?.termId ?? ''
    return !page.gone && !!(await checkFace(data?.resultUrl ?? '', '人脸识别'))
  }

  const { runAsync: faceOpenD0 } = Api.request.faceOpenD0<Opening | undefined>()
  // without an answer the page stays: the next pre-check tells whether it is open
  return useSubmit((_agreed: boolean) => faceOpenD0({ custId, termNo }), {
    check: (agreed) => !agreed && '请阅读并同意《信息授权协议》',
    prepare: showFace,
    changed: refreshList,
    async done({ data }) {
      if (!(await offerApplication(data))) await (data?.authResult === '1' ? tellOpened() : tellRefused())
    },
    refused: tellRefused,
  }).submit
}
