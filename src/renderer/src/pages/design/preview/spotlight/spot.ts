import { clamp } from '#shared/designer/values'
import { isRecord } from '#shared/records'
import type { ChangeTarget } from '#shared/theme'
import type { GuestViewHandle } from '../../../../phone/guest-view'
import { type ScreenBox, scrollToSection } from './find-section.in-page'

/** A highlight on the phone. It marks the part that a design change affects while the change is being saved. */
export interface Spot {
  /** React key of the highlight. The highlight moves while the key stays the same; a new key starts a new highlight. */
  key: number
  label: string
  rect: ScreenBox
  phase: 'working' | 'revealing' | 'closing'
}

const SCREEN = { w: 390, h: 844 }
/** Minimum width and height of a highlight, so that a short label fits. */
const MIN_BOX_SIDE = 24
/** Height of the tab bar, including the space for the home indicator below it. */
const TAB_BAR_HEIGHT = 90
const HEADER_HEIGHT = 110

/** Returns the box of the changed part; the whole screen if the part isn't found, as on a page that isn't open. */
export async function measure(
  view: GuestViewHandle | null,
  { area, blockId, screen }: ChangeTarget,
  { opensPage }: { opensPage: boolean },
): Promise<ScreenBox> {
  if (area !== 'block' || !blockId) return areaRect(area)
  const box = await view?.run(scrollToSection, blockId, opensPage ? screen : null)
  return isBox(box) ? clampRect(box) : areaRect('screen')
}

/** Scrolls to a section of the home page, after opening the home page if needed. */
export const scrollToHomeSection = async (view: GuestViewHandle | null, blockId: string) =>
  view?.run(scrollToSection, blockId, 'home')

/** Bottom edge of the Dynamic Island (50), plus half a label and some padding (22). */
const MIN_LABEL_Y = 50 + 22

/**
 * Returns the distance between the top of a box and the centre of its label. The label is in the middle of the box, or
 * further down if the Dynamic Island would cover it.
 */
export function getSpotLabelOffset({ y, h }: ScreenBox): number {
  return Math.max(h / 2, MIN_LABEL_Y - y)
}

/**
 * Returns the border radius of a highlight. At the top and bottom of the screen, the radius matches the screen's
 * rounded corners, which would otherwise clip the border.
 */
export function getSpotlightBorderRadius({ y, h }: ScreenBox): string {
  const top = y === 0 ? '52px' : '14px'
  const bottom = y + h === SCREEN.h ? '52px' : '14px'
  return `${top} ${top} ${bottom} ${bottom}`
}

function isBox(value: unknown): value is ScreenBox {
  if (!isRecord(value)) return false
  const { x, y, w, h } = value
  return [x, y, w, h].every(Number.isFinite) && Number(w) > 0 && Number(h) > 0
}

function areaRect(area: ChangeTarget['area']): ScreenBox {
  if (area === 'tabs') return { x: 0, y: SCREEN.h - TAB_BAR_HEIGHT, w: SCREEN.w, h: TAB_BAR_HEIGHT }
  return { x: 0, y: 0, w: SCREEN.w, h: area === 'header' ? HEADER_HEIGHT : SCREEN.h }
}

/** Clamps a box to the screen, and enlarges it to the minimum size of a highlight. */
function clampRect(box: ScreenBox): ScreenBox {
  const x = clamp(box.x, 0, SCREEN.w - MIN_BOX_SIDE)
  const y = clamp(box.y, 0, SCREEN.h - MIN_BOX_SIDE)
  const w = clamp(box.x + box.w - x, MIN_BOX_SIDE, SCREEN.w - x)
  return { x, y, w, h: clamp(box.y + box.h - y, MIN_BOX_SIDE, SCREEN.h - y) }
}
