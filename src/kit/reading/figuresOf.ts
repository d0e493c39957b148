import type { Figure } from '../rows/Figures.vue'

/** The figures of a list's totals or of a record. Until that is there they keep their labels and read "--". */
export const figuresOf = <Totals extends object>(
  totals: Totals | undefined,
  toFigures: (totals: Partial<Totals>) => Figure[],
): Figure[] => (totals ? toFigures(totals) : toFigures({}).map((figure) => ({ ...figure, value: '--' })))
