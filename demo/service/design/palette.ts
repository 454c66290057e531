import { isRecord } from '#shared/records'
import type { Store } from '../stores'
import { changedParts, type Difference } from './compare'

/** From this many changed colours on, they count as one new palette. */
const PALETTE_SIZE = 4

/** The name of a palette change. */
export const APP_COLOURS = 'App colours'

/**
 * Joins the colours of a new palette into one change, together with all parts of the look that only adopt them: the
 * merchant asked for one thing.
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
      property: APP_COLOURS,
      type: 'changed',
      oldValue: valuesOf('oldValue'),
      newValue: valuesOf('newValue'),
      revert: { scope: 'together', places: joined.map(({ revert }) => revert) },
    },
    ...differences.filter((one) => !joined.includes(one)),
  ]
}

/** Leaves out the parts that only adopt a new colour of the app. */
export function withoutFollowers(store: Store, differences: Difference[]): Difference[] {
  const isColour = ({ section }: Difference) => section === 'Colours'
  const colours = differences.filter(isColour).flatMap(({ newValue }) => valuesIn(newValue))
  const follows = (one: Difference) => {
    const parts = one.revert.scope === 'block-order' ? [] : changedParts(store, one)
    return (
      parts.length > 0 && parts.flatMap(({ newValue }) => valuesIn(newValue)).every((value) => colours.includes(value))
    )
  }
  return differences.filter((one) => isColour(one) || !follows(one))
}

const valuesIn = (value: unknown): unknown[] => (isRecord(value) ? Object.values(value).flatMap(valuesIn) : [value])
