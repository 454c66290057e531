import type { WindowOptions } from './desktop'
import type { Session } from './devtools'

/** Brings a window back that the merchant put away. */
export async function showAgain(browser: Session, targetId: string): Promise<void> {
  const { windowId, bounds } = await browser.send('Browser.getWindowForTarget', { targetId })
  if (bounds.windowState !== 'minimized') return
  await browser.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'normal' } })
}

/** An app window has no least size of its own: one that was drawn too small grows back. */
export async function keepLeastSize(
  browser: Session,
  targetId: string,
  { minWidth, minHeight }: Pick<WindowOptions, 'minWidth' | 'minHeight'>,
): Promise<void> {
  const { windowId, bounds } = await browser.send('Browser.getWindowForTarget', { targetId })
  const { width = 0, height = 0, windowState } = bounds
  if (windowState !== 'normal' || (width >= minWidth && height >= minHeight)) return
  const grown = { width: Math.max(width, minWidth), height: Math.max(height, minHeight) }
  await browser.send('Browser.setWindowBounds', { windowId, bounds: grown })
}
