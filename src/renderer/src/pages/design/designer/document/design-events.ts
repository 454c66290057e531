import { onWindowEvent } from '../../../../window-events'

interface DesignEventHandlers {
  /** Called when the window closes or restarts, or the merchant signs out. */
  onLeave: () => void
  /** Called when the assistant or another person may have changed the design. */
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
  const unsubscribeFromLeaving = onWindowEvent('tsl-leaving', onLeave)
  const unsubscribeFromAssistant = window.tessly.assistant.onEvent((event) => {
    const isSaved = event.type === 'section' && event.phase === 'applied' && event.storeId === storeId
    // When the assistant restores an earlier design, there is no `section` event, only `done`.
    if (isSaved || event.type === 'done') onOthersChange()
  })
  // Other people may have changed the design while the window was in the background.
  window.addEventListener('focus', onOthersChange)
  return () => {
    unsubscribeFromLeaving()
    unsubscribeFromAssistant()
    window.removeEventListener('focus', onOthersChange)
    window.removeEventListener('beforeunload', onClosing)
  }
}
