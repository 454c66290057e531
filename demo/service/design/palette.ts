import type { Store } from '../stores'
import { changedParts, type Difference } from './compare'

/** Fewer colours than these are changes of their own. */
const PALETTE_SIZE = 4

/**
 * Who asks for other colours asks for one thing: a new palette is one change, together with all parts of the look that only
 * follow it.
 */
export function joinPalette(store: Store, differences: Difference[]): Difference[] {
  const colours = differences.filter(({ section }) => section === 'Colours')
  if (colours.length < PALETTE_SIZE) return differences
  const palette = new Set(colours.map(({ newValue }) => newValue))
  const follows = (one: Difference) =>
    one.section === 'Look' && changedParts(store, one).every(({ newValue }) => palette.has(newValue))
  const joined = differences.filter((one) => colours.includes(one) || follows(one))
  const valuesOf = (side: 'oldValue' | 'newValue') =>
    Object.fromEntries(colours.flatMap((colour) => (side in colour ? [[colour.property, colour[side]]] : [])))
  return [
    {
      section: 'Colours',
      property: 'App colours',
      type: 'changed',
      oldValue: valuesOf('oldValue'),
      newValue: valuesOf('newValue'),
      revert: { scope: 'together', places: joined.map(({ revert }) => revert) },
    },
    ...differences.filter((one) => !joined.includes(one)),
  ]
}
