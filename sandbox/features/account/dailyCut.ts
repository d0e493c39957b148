import { api } from '../../handlers.ts'
import { merchantOf } from '../merchants/profiles.ts'

/** A merchant whose business day is the calendar day has none. */
api('/risk/scCus/getScCusConfig', (context) => {
  const { custId, refName, scTime } = merchantOf(context)
  if (scTime !== '00') return { custId, busName: refName, scTime, switchFlag: '1', closeRequestFlag: '0' }
})
