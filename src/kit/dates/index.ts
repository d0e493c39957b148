import QuorelPopup from '../chrome/QuorelPopup.vue'
import { passesOn } from '../passesOn'
import DatetimePicker from './QuorelDatetimePicker.vue'
import DatetimeRangepicker from './QuorelDatetimeRangepicker.vue'
import Picker from './QuorelPicker.vue'

export { businessDay, type DateRange } from './businessDay'
export { default as DateWindowFields } from './DateWindowFields.vue'
export { default as FilterDateDialog, type DateFilter, type DateTypes } from './FilterDateDialog.vue'
export { default as PeriodGrid } from './PeriodGrid.vue'
export { periodCells, shortRange, type DateLimits, type Period, type PeriodKind } from './periods'
export { longTerm, pickDate, pickRange, type Precision } from './pickDate'
export {
  endAfter,
  endLimits,
  quickOf,
  quickWindow,
  startLimits,
  useDateWindow,
  type DateWindow,
  type WindowRules,
} from './useDateWindow'
export { default as WeekdayRow } from './WeekdayRow.vue'

/** `type` says whether it shows days or months */
export { default as QuorelCalendarDay, default as QuorelCalendarMonth } from './QuorelCalendar.vue'
export { default as QuorelCalendarCommon } from './QuorelCalendarCommon.vue'
export { default as QuorelCalendarNewweek } from './QuorelCalendarNewweek.vue'
export { default as YearPanel } from './PeriodList.vue'
export const QuorelPicker = passesOn(Picker, QuorelPopup)
export const QuorelDatetimePicker = passesOn(DatetimePicker, QuorelPicker)
export const QuorelDatetimeRangepicker = passesOn(DatetimeRangepicker, QuorelDatetimePicker)
