import { onWindowEvent } from '../../../../window-events'

interface Happenings {
  /** The window closes, or the merchant signs out. */
  onLeave: () => void
  onRestored: () => void
  /** Somebody else may have changed the design. */
  onOthersChange: () => void
}

/** Hears of whatever concerns the design of a store. */
export function listen(storeId: string, { onLeave, onRestored, onOthersChange }: Happenings): () => void {
  function onClosing(): void {
    // Some boxes tell what was typed only once they are left.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    onLeave()
  }
  // A window that closes is gone before its `pagehide` is heard.
  window.addEventListener('beforeunload', onClosing)
  const stopLeaving = onWindowEvent('tsl-signing-out', onLeave)
  const stopRestored = onWindowEvent('tsl-design-restored', (restored) => restored === storeId && onRestored())
  const stopEvents = window.tessly.assistant.onEvent((event) => {
    const isSaved = event.type === 'section' && event.phase === 'applied' && event.storeId === storeId
    // An earlier design that the assistant brought back is no change of a section.
    if (isSaved || event.type === 'done') onOthersChange()
  })
  // Those who share the store may have been at work meanwhile.
  window.addEventListener('focus', onOthersChange)
  return () => {
    stopLeaving()
    stopRestored()
    stopEvents()
    window.removeEventListener('focus', onOthersChange)
    window.removeEventListener('beforeunload', onClosing)
  }
}
