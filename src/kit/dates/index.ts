/*
 * Gathers the date components, the functions that ask for dates and the reckoning with days and
 * windows under one import path. One calendar component goes by two names here, for days and for
 * months. The three pickers at the end are made by `passesOn`, each from the one before and the
 * first from the popup, so their order matters.
 */
import QuorelPopup from '../chrome/QuorelPopup.vue'
import { passesOn } from '../passesOn'
import DatetimePicker from './QuorelDatetimePicker.vue'
import DatetimeRangepicker from './QuorelDatetimeRangepicker.vue'
import Picker from './QuorelPicker.vue'

export { businessDay, type DateRange } from './businessDay'
export { default as DateWindowFields } from './DateWindowFields.vue'
export { default as FilterDateDialog, type DateFilter, type DateTypes } from './FilterDateDialog.vue'
export { currentDays, heldWindow } from './heldDays'
export { default as PeriodGrid } from './PeriodGrid.vue'
export { periodCells, shortRange, type DateLimits, type Period, type PeriodKind } from './periods'
export { longTerm, pickDate, pickRange, wrongOrder, type Precision } from './pickDate'
export { useDateWindow, type DateWindow } from './useDateWindow'
export { useNow } from './useNow'
export { default as WeekdayRow } from './WeekdayRow.vue'
export { currentWindow, quickOf, quickWindow, type ChosenWindow, type WindowRules } from './windows'

/** `type` says whether it shows days or months */
export { default as QuorelCalendarDay, default as QuorelCalendarMonth } from './QuorelCalendar.vue'
export { default as QuorelCalendarCommon } from './QuorelCalendarCommon.vue'
export { default as QuorelCalendarNewweek } from './QuorelCalendarNewweek.vue'
export { default as YearPanel } from './PeriodList.vue'
export const QuorelPicker = passesOn(Picker, QuorelPopup)
/**
 * Takes the QuorelPicker made just above, not the bare Picker. Placed before it, this line would
 * read a constant not yet set and the module would fail to load.
 */
export const QuorelDatetimePicker = passesOn(DatetimePicker, QuorelPicker)
export const QuorelDatetimeRangepicker = passesOn(DatetimeRangepicker, QuorelDatetimePicker)
