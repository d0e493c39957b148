import { StoreUtils } from '@/core/stores'
import { askWith } from '@/kit/dialogs/ask'
import PickedItem from './PickedItem.vue'

/** Lets the user choose from a short list, on the page that is on top; undefined when nothing was chosen. */
export const pickOne = <Item>(o: {
  title?: string
  items: Item[]
  text: (item: Item) => string
  /** offers a search; what its empty field says */
  search?: string
  /** the index of the one that is in force */
  chosen?: number
}) => askWith<Item>(PickedItem, o)

/** The codes of a group of the backend's dictionary, for chips and pickers. */
export const dictItems = (group: string) =>
  StoreUtils.multiSubListsStore.getModelList(group).map(({ code, text }) => ({ value: code, text }))
