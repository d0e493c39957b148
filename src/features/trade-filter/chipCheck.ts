/** A chip that stands for several codes has them joined by ","; one that stands for all has none. */
export interface FilterChip {
  content: string
  checked: boolean
  value: string
}

/** Reads and changes the fields of a filter that hold the chosen codes joined by ",". */
export function useChipCheck<Field extends string>(filter: Record<Field, string>) {
  const itemChecked = (list: string, codes: string | string[]) => {
    const chosen = list.split(',')
    return [codes].flat().some((code) => chosen.includes(code))
  }

  /** A group of codes goes as a whole, and counts as chosen by its first one. */
  function checkItem(field: Field, chips: FilterChip[], index: number, single = false) {
    const { value } = chips[index]!
    const codes = value.split(',')
    const chosen = filter[field] ? filter[field].split(',') : []
    const isChosen = chosen.includes(codes[0]!)
    const next = isChosen ? chosen.filter((code) => !codes.includes(code)) : [...chosen, ...codes]
    filter[field] = single || !value ? value : next.join(',')
  }

  return { itemChecked, checkItem }
}
