/*
 * Holds one merchant's daily-cut record and sends its three changes through `useSubmit`: switching
 * the view, closing the cut and moving its hour. The record begins as the one given; an accepted
 * switch or closing is patched into it by `assume`, while a switch and a new hour also read it
 * again. If an outcome stays unknown, each of them rereads the record and tells the user so.
 */
import { computed } from 'vue'
import { Api } from '@/core/api'
import { notice } from '@/kit/dialogs'
import { useRecord } from '@/kit/reading'
import { pickOne } from '@/kit/rows'
import { noResult, tell, useSubmit } from '@/kit/submitting'
import { quietly } from '@/platform/feedback'
import { pauseTaps, usePage } from '@/platform/pages'
import { dailyCutPages, readDailyCut, viewsOf, type DailyCutConfig } from './dailyCut'

const title = '温馨提示'

/** A merchant's daily cut, and the three ways to change it. Each may be repeated without harm. */
export function useDailyCut(custId: string, given: DailyCutConfig) {
  const page = usePage()
  const read = useRecord(() => readDailyCut(custId), { manual: true })
  // `config` relies on this with its `!`: there has to be a record before anything reads it.
  read.setNewer(given)
  const config = computed(() => read.data!)
  const assume = (fields: DailyCutConfig) => read.setNewer({ ...config.value, ...fields })
  /** the page then shows what holds */
  const unknown = () => Promise.all([quietly(read.refresh), tell(noResult)])

  const { runAsync: switchStatus } = Api.request.useReqSwitchScCusStatus()
  const switching = useSubmit((switchFlag: string) => switchStatus({ custId, switchFlag }), {
    ask: { title, content: '修改后，实时流水、经营报表等交易流水将按设定的周期进行展示、不影响已设置日切到到账时间。' },
    done(_, switchFlag) {
      // Put in before the read, so the accepted flag does not wait for it.
      assume({ switchFlag })
      return read.refresh()
    },
    unknown,
  })
  async function switchView() {
    const { switchFlag } = config.value
    // A place in the list of `viewsOf`, where the calendar day comes first.
    const chosen = switchFlag === '0' ? 0 : 1
    const view = await pickOne({ items: viewsOf(config.value), text: ({ label }) => label, chosen })
    // after a lost answer that could not be looked up, either may hold
    if (view && (read.failed || view.switchFlag !== switchFlag)) await switching.submit(view.switchFlag)
  }

  const { runAsync: remove } = Api.request.useReqDeleteScCus()
  const closing = useSubmit(() => remove({ custId }), {
    ask: {
      title,
      content: '是否确认关闭自定义日切，关闭后该商户将按照默认时间日切。',
      hint: '注：关闭后次日0点生效',
      hintAlign: 'left',
    },
    done: () => assume({ closeRequestFlag: '1' }),
    unknown,
  })
  function close() {
    // After an accepted closing the flag is "1", so a further tap gets the notice instead of a
    // second request.
    if (config.value.closeRequestFlag === '0') return closing.submit()
    pauseTaps()
    return notice('您已关闭自定义日切，生效时间为次日0点，无需重复操作')
  }

  const { runAsync: update } = Api.request.useReqUpdateScCus<{ tip?: string } | undefined>()
  const { submit: changeHour } = useSubmit((scTime: string) => update({ custId, scTime }), {
    done({ data }) {
      // Not awaited, so the result page opens without waiting for the read.
      void quietly(read.refresh)
      return page.open(`${dailyCutPages}/dailyCutResult`, { query: { type: 'edit_success', tip: data?.tip } })
    },
    unknown,
  })

  return { config, switchView, close, changeHour }
}
