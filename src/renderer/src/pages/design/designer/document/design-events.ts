import { UNDO_STEP_LABEL } from '#shared/assistant'
import { onWindowEvent } from '../../../../window-events'

interface DesignEventHandlers {
  /** Called when the window closes or restarts, or the merchant signs out. */
  onLeave: () => void
  /** Called when the assistant or another person has changed the design. */
  onOthersChange: () => void
}

/** Subscribes to the events that an open Designer has to handle. Returns an unsubscribe function. */
export function subscribeToDesignEvents(storeId: string, { onLeave, onOthersChange }: DesignEventHandlers): () => void {
  function onClosing(): void {
    // Blur the field, as some fields report their text only then.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    onLeave()
  }
  // Not `pagehide`, because a closing window is gone before that event is handled.
  window.addEventListener('beforeunload', onClosing)
  const unsubscribes = [
    onWindowEvent('tsl-leaving', onLeave),
    window.tessly.assistant.onEvent((event) => {
      const isSaved = event.type === 'section' && event.phase === 'applied' && event.storeId === storeId
      // There is no `section` event when the assistant restores an earlier design.
      const isRestored = event.type === 'tool' && event.status === 'done' && event.label === UNDO_STEP_LABEL
      if (isSaved || isRestored) onOthersChange()
    }),
    // There is no `section` event after an Undo or a revert.
    onWindowEvent('tsl-design-restored', (restoredStoreId) => {
      if (restoredStoreId === storeId) onOthersChange()
    }),
  ]
  return () => {
    for (const unsubscribe of unsubscribes) unsubscribe()
    window.removeEventListener('beforeunload', onClosing)
  }
}
