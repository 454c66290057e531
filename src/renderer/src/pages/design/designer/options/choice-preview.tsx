import type { ReactNode } from 'react'
import { getOwn } from '#shared/records'
import styles from './choice-preview.module.css'

/** A rectangle or a circle in an SVG of 64 × 40 units. */
type Shape = { paint: string } & (
  | { x: number; y: number; width: number; height: number; rx: number }
  | { cx: number; cy: number; r: number }
)

type Drawings = Readonly<Record<string, readonly Shape[]>>

/** Returns a function that renders an option's values as small drawings; null for options without drawings. */
export function choicePreview(option: string): ((value: string) => ReactNode) | null {
  const getShapes = getOwn(PREVIEWS, option)
  if (!getShapes) return null
  return (value) => {
    const shapes = getShapes(value)
    return shapes && <Picture shapes={shapes} />
  }
}

function Picture({ shapes }: { shapes: readonly Shape[] }) {
  return (
    <svg className={styles.picture} width="64" height="40" viewBox="0 0 64 40" aria-hidden="true">
      {[SCREEN, ...shapes].map(({ paint, ...position }, index) => {
        const Element = 'r' in position ? 'circle' : 'rect'
        return <Element key={index} data-paint={paint} {...position} />
      })}
    </svg>
  )
}

const box = (paint: string, x: number, y: number, width: number, height: number, rx = 0): Shape => {
  return { paint, x, y, width, height, rx }
}
const dot = (paint: string, cx: number, cy: number, r: number): Shape => ({ paint, cx, cy, r })

const SCREEN = box('screen', 0.5, 0.5, 63, 39, 5)

/** Returns the icons of a tab bar, with the first tab active. */
const tabs = (y: number) => [14, 26, 38, 50].map((x, index) => dot(index === 0 ? 'accent' : 'ink', x, y, 1.6))

const TAB_BAR: Drawings = {
  classic: [box('bar', 0.5, 30.5, 63, 9), ...tabs(35)],
  floating: [box('bar lift', 6, 27, 52, 9, 4.5), ...tabs(31.5)],
  glass: [box('glass', 6, 27, 52, 9, 4.5), ...tabs(31.5)],
  native: [box('glass', 4, 26, 56, 10, 5), box('pill', 8, 27.5, 12, 7, 3.5), ...tabs(31)],
}

const CARD_WIDTH = 24
const twoCards = (card: (x: number) => Shape[]) => [6, 34].flatMap(card)

const CARD_LAYOUT: Drawings = {
  classic: twoCards((x) => [
    box('bar', x, 6, CARD_WIDTH, 28, 3),
    box('picture', x + 1.5, 7.5, CARD_WIDTH - 3, 14, 2),
    box('ink', x + 2, 25, 0.7 * CARD_WIDTH, 2),
    box('accent', x + 2, 30, 0.4 * CARD_WIDTH, 2),
  ]),
  minimal: twoCards((x) => [
    box('picture', x, 6, CARD_WIDTH, 18, 2),
    box('ink', x, 27, 0.7 * CARD_WIDTH, 2),
    box('faint', x, 32, 0.4 * CARD_WIDTH, 2),
  ]),
  bold: twoCards((x) => [
    box('bar lift', x, 6, CARD_WIDTH, 28, 3),
    box('picture', x + 2, 8, CARD_WIDTH - 4, 14, 2),
    box('ink', x + 2, 25, 0.7 * CARD_WIDTH, 3),
    box('accent', x + 2, 30, 0.4 * CARD_WIDTH, 2),
  ]),
  overlay: twoCards((x) => [
    box('picture', x, 6, CARD_WIDTH, 28, 3),
    box('scrim', x, 24, CARD_WIDTH, 10),
    box('on-image', x + 2, 27, 0.6 * CARD_WIDTH, 2),
  ]),
  horizontal: [6, 22].flatMap((y) => [
    box('bar', 6, y, 52, 14, 3),
    box('picture', 8, y + 2, 16, 10, 2),
    box('ink', 28, y + 4, 22, 2),
    box('accent', 28, y + 9, 12, 2),
  ]),
}

const NAV: Drawings = {
  tabs: [
    box('faint', 6, 14, 52, 1),
    ...[8, 24, 40].map((x, index) => box(index === 0 ? 'accent' : 'ink', x, 9, 12, 2.5)),
    box('accent', 8, 13.5, 12, 1.5),
  ],
  pills: [6, 24, 42].map((x, index) => box(index === 0 ? 'pill' : 'bar', x, 10, 16, 7, 3.5)),
  'rounded-image': [12, 28, 44].flatMap((x, index) => [
    dot(index === 0 ? 'pill' : 'picture', x, 16, 6),
    box('ink', x - 5, 25, 10, 2),
  ]),
  cards: [6, 24, 42].flatMap((x, index) => [
    box(index === 0 ? 'pill' : 'bar lift', x, 8, 16, 20, 3),
    box('picture', x + 2, 10, 12, 9, 2),
  ]),
  grid: [8, 22].flatMap((y) => [8, 26, 44].map((x) => box(x === 8 && y === 8 ? 'pill' : 'bar', x, y, 14, 10, 3))),
  list: [8, 17, 26].flatMap((y, index) => [
    dot('picture', 12, y + 2, 3),
    box(index === 0 ? 'accent' : 'ink', 19, y + 1, 28, 2.5),
  ]),
}

const SEARCH: Drawings = {
  normal: [box('bar', 6, 14, 52, 12, 6), dot('faint', 13, 20, 2.2)],
  glass: [box('glass', 6, 14, 52, 12, 6), dot('ink', 13, 20, 2.2)],
}

const BUTTON: Drawings = {
  filled: [box('pill', 10, 14, 44, 12, 4)],
  outline: [box('outline', 10.5, 14.5, 43, 11, 4)],
  soft: [box('soft', 10, 14, 44, 12, 4)],
  pill: [box('pill', 10, 14, 44, 12, 6)],
}

const drawnFrom = (drawings: Drawings) => (value: string) => getOwn(drawings, value)

/** Functions that return the drawing of an option's value, keyed by the feature's id and the option's path. */
const PREVIEWS: Readonly<Record<string, (value: string) => readonly Shape[] | undefined>> = {
  'tabBar.style': drawnFrom(TAB_BAR),
  'cards.layout': (value) => getOwn(CARD_LAYOUT, value) ?? CARD_LAYOUT.classic,
  'categoryNav.style': drawnFrom(NAV),
  'search.style': drawnFrom(SEARCH),
  'buttons.primary.style': drawnFrom(BUTTON),
  'buttons.secondary.style': drawnFrom(BUTTON),
  'cardLook.button.style': drawnFrom(BUTTON),
  'cards.buttonStyle': drawnFrom(BUTTON),
}
