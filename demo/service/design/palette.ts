import { isRecord } from '#shared/records'
import type { Store } from '../stores'
import { type DesignDifference, getInnerDifferences } from './compare'

/** Minimum number of changed colours that count as a new palette. */
const MIN_CHANGED_COLOURS = 4

/** Name of the single difference that replaces the changed colours of a new palette. */
export const PALETTE_CHANGE_NAME = 'App colours'

/**
 * Combines the changed colours of a new palette into one difference, with all parts of the look that only adopt these
 * colours: to the merchant, this is a single change.
 */
export function combinePaletteChanges(store: Store, differences: DesignDifference[]): DesignDifference[] {
  const colours = differences.filter(({ section }) => section === 'Colours')
  if (colours.length < MIN_CHANGED_COLOURS) return differences
  const palette = new Set(colours.map(({ newValue }) => newValue))
  const adoptsPalette = (one: DesignDifference) =>
    one.section === 'Look' && getInnerDifferences(store, one).every(({ newValue }) => palette.has(newValue))
  const combined = differences.filter((one) => colours.includes(one) || adoptsPalette(one))
  const valuesOf = (side: 'oldValue' | 'newValue') =>
    Object.fromEntries(colours.filter((colour) => side in colour).map((colour) => [colour.property, colour[side]]))
  return [
    {
      section: 'Colours',
      property: PALETTE_CHANGE_NAME,
      type: 'changed',
      oldValue: valuesOf('oldValue'),
      newValue: valuesOf('newValue'),
      revert: { scope: 'together', places: combined.map(({ revert }) => revert) },
    },
    ...differences.filter((one) => !combined.includes(one)),
  ]
}

/** Removes the differences of parts that only adopt a new colour of the app. */
export function removeAdoptedColours(store: Store, differences: DesignDifference[]): DesignDifference[] {
  const isColour = ({ section }: DesignDifference) => section === 'Colours'
  const colours = differences.filter(isColour).flatMap(({ newValue }) => valuesIn(newValue))
  const onlyAdoptsColours = (one: DesignDifference) => {
    if (one.revert.scope === 'block-order') return false
    const innerDifferences = getInnerDifferences(store, one)
    const newValues = innerDifferences.flatMap(({ newValue }) => valuesIn(newValue))
    return innerDifferences.length > 0 && newValues.every((value) => colours.includes(value))
  }
  return differences.filter((one) => isColour(one) || !onlyAdoptsColours(one))
}

const valuesIn = (value: unknown): unknown[] => (isRecord(value) ? Object.values(value).flatMap(valuesIn) : [value])
