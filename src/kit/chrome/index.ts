/*
 * Gathers the chrome components and two of their types under one import path, all as their own
 * files export them except QuorelSearchExt, which is what `passesOn` makes of SearchExt and
 * QuorelSearch.
 */
import { passesOn } from '../passesOn'
import QuorelSearch from './QuorelSearch.vue'
import SearchExt from './QuorelSearchExt.vue'

export { default as HeaderMenu, type MenuEntry } from './HeaderMenu.vue'
export { default as LoadFailed } from './LoadFailed.vue'
export { default as LoneView } from './LoneView.vue'
export { default as QuorelCenterItem } from './QuorelCenterItem.vue'
export { default as QuorelEmpty } from './QuorelEmpty.vue'
export { default as QuorelPopup } from './QuorelPopup.vue'
export { default as QuorelSafeView } from './QuorelSafeView.vue'
export { default as QuorelSwiper } from './QuorelSwiper.vue'
export { default as QuorelTabbar, type TabBarItem } from './QuorelTabbar.vue'
export { default as QuorelWeb } from './QuorelWeb.vue'
export { default as Tabs } from './Tabs.vue'

/**
 * Imported above and exported here because the next statement uses it too; a plain `export … from`
 * would give this module no local name.
 */
export { QuorelSearch }
export const QuorelSearchExt = passesOn(SearchExt, QuorelSearch)
