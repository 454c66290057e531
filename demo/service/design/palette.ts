import { isRecord } from '#shared/records'
import type { Store } from '../stores'
import { type DesignDifference, getInnerDifferences } from './compare'

/** Minimum number of changed colours that count as a new palette. */
const PALETTE_SIZE = 4

/** Name of the single difference that replaces the changed colours of a new palette. */
export const PALETTE_CHANGE_NAME = 'App colours'

/**
 * Combines the changed colours of a new palette into one difference, with all parts of the look that only adopt these
 * colours: to the merchant, this is a single change.
 */
export function combinePaletteChanges(store: Store, differences: DesignDifference[]): DesignDifference[] {
  const colours = differences.filter(({ section }) => section === 'Colours')
  if (colours.length < PALETTE_SIZE) return differences
  const palette = new Set(colours.map(({ newValue }) => newValue))
  const follows = (one: DesignDifference) =>
    one.section === 'Look' && getInnerDifferences(store, one).every(({ newValue }) => palette.has(newValue))
  const joined = differences.filter((one) => colours.includes(one) || follows(one))
  const valuesOf = (side: 'oldValue' | 'newValue') =>
    Object.fromEntries(colours.flatMap((colour) => (side in colour ? [[colour.property, colour[side]]] : [])))
  return [
    {
      section: 'Colours',
      property: PALETTE_CHANGE_NAME,
      type: 'changed',
      oldValue: valuesOf('oldValue'),
      newValue: valuesOf('newValue'),
      revert: { scope: 'together', places: joined.map(({ revert }) => revert) },
    },
    ...differences.filter((one) => !joined.includes(one)),
  ]
}

/** Removes the differences of parts that only adopt a new colour of the app. */
export function removeAdoptedColours(store: Store, differences: DesignDifference[]): DesignDifference[] {
  const isColour = ({ section }: DesignDifference) => section === 'Colours'
  const colours = differences.filter(isColour).flatMap(({ newValue }) => valuesIn(newValue))
  const follows = (one: DesignDifference) => {
    const parts = one.revert.scope === 'block-order' ? [] : getInnerDifferences(store, one)
    return (
      parts.length > 0 && parts.flatMap(({ newValue }) => valuesIn(newValue)).every((value) => colours.includes(value))
    )
  }
  return differences.filter((one) => isColour(one) || !follows(one))
}

const valuesIn = (value: unknown): unknown[] => (isRecord(value) ? Object.values(value).flatMap(valuesIn) : [value])
