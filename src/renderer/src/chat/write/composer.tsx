import { type ClipboardEvent, type KeyboardEvent, type RefObject, useEffect, useRef, useState } from 'react'
import { t } from '#i18n/translate'
import { MAX_MESSAGE_LENGTH } from '#shared/assistant'
import type { AttachmentMeta } from '#shared/files'
import { Button, IconButton, pickFiles } from '#window/controls'
import { useCanEditStore } from '../../stores/store-context'
import { shouldShowChatOnMount } from '../chat-open'
import type { ReplyLocation } from '../talk/chat-context'
import { AttachMenu } from './attach-menu'
import styles from './composer.module.css'
import { PendingFiles } from './pending-files'
import { SuggestionsMenu } from './suggestions-menu'
import type { MessageDraft } from './use-message-draft'

interface ComposerProps {
  storeId: string | null
  draft: MessageDraft
  replyLocation: ReplyLocation
  input: RefObject<HTMLTextAreaElement | null>
  /** Returns false if the message was not sent. */
  onSend: (text: string, files?: readonly AttachmentMeta[], displayText?: string) => boolean
  onStop: () => void
  /** Opens the file picker for a specific purpose, such as "Logo", and sends the chosen file. */
  onPickAndSend: (label: string, accept: string) => void
}

/** The text field for messages, and its buttons. Messages are queued during a reply for the same store. */
export function Composer(props: ComposerProps) {
  const { storeId, draft, replyLocation, input, onSend, onStop, onPickAndSend } = props
  const mayChange = useCanEditStore()
  const isBusyElsewhere = replyLocation === 'elsewhere'
  const [openMenu, setOpenMenu] = useState<'suggestions' | 'attach' | null>(null)
  const container = useRef<HTMLDivElement>(null)
  const suggestionsButton = useRef<HTMLButtonElement>(null)
  const attachButton = useRef<HTMLButtonElement>(null)
  const canSend = (draft.text.trim() !== '' || draft.files.length > 0) && !isBusyElsewhere && draft.saving === 0

  useAutoFocus(input, storeId, replyLocation === 'here')

  /** Adds files to the draft, and focuses the text field. */
  function addToDraft(files: readonly File[]) {
    void draft.addFiles(files)
    input.current?.focus()
  }

  function submit() {
    if (canSend && onSend(draft.text, draft.files)) draft.clear()
  }

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.shiftKey) return
    event.preventDefault()
    submit()
  }

  function onPaste(event: ClipboardEvent) {
    const files = [...event.clipboardData.files]
    if (files.length === 0 || isFormattedText(event.clipboardData)) return
    event.preventDefault()
    addToDraft(files)
  }

  const toggleMenu = (menu: 'suggestions' | 'attach') => setOpenMenu((open) => (open === menu ? null : menu))
  const closeMenu = () => setOpenMenu(null)

  return (
    <div ref={container} className={styles.composer}>
      <PendingFiles draft={draft} />
      <textarea
        ref={input}
        rows={2}
        // An empty field uses the text direction of the window, for its placeholder.
        dir={draft.text ? 'auto' : undefined}
        value={draft.text}
        maxLength={MAX_MESSAGE_LENGTH}
        placeholder={isBusyElsewhere ? t('Finishing a reply for another store…') : t('Ask for a change…')}
        onChange={({ target }) => draft.setText(target.value)}
        onKeyDown={onKeyDown}
        onPaste={onPaste}
      />
      <div className={styles.row}>
        {storeId && (
          <IconButton
            ref={suggestionsButton}
            icon="sparkle"
            label={t('Suggestions')}
            aria-haspopup="menu"
            aria-expanded={openMenu === 'suggestions'}
            disabled={!mayChange || replyLocation !== null}
            onClick={() => toggleMenu('suggestions')}
          />
        )}
        <IconButton
          ref={attachButton}
          icon="plus"
          label={t('Attach photos, videos or documents')}
          aria-haspopup="menu"
          aria-expanded={openMenu === 'attach'}
          disabled={isBusyElsewhere}
          onClick={() => toggleMenu('attach')}
        />
        <span className={styles.gap} />
        {replyLocation === 'here' && (
          <Button size="small" icon="stop" onClick={onStop}>
            {t('Stop')}
          </Button>
        )}
        <IconButton icon="send" label={t('Send')} className={styles.send} disabled={!canSend} onClick={submit} />
      </div>
      {openMenu === 'suggestions' && storeId && (
        <SuggestionsMenu
          anchor={suggestionsButton}
          composer={container}
          storeId={storeId}
          onClose={closeMenu}
          // With a display text, the prompt does not count as the merchant's own words.
          onPick={(prompt) => onSend(prompt, [], prompt)}
        />
      )}
      {openMenu === 'attach' && (
        <AttachMenu
          anchor={attachButton}
          composer={container}
          storeId={storeId}
          onClose={closeMenu}
          onAdd={async (accept) => addToDraft(await pickFiles(accept))}
          onPickAndSend={onPickAndSend}
        />
      )}
    </div>
  )
}

/**
 * Focuses the text field when the chat opens, when the store changes and when a reply starts, unless the merchant is
 * using another part of the page.
 */
function useAutoFocus(input: RefObject<HTMLTextAreaElement | null>, storeId: string | null, running: boolean): void {
  const shownStoreId = useRef<string | null>(undefined)
  useEffect(() => {
    const hasJustMounted = shownStoreId.current === undefined
    shownStoreId.current = storeId
    const field = input.current
    const focused = document.activeElement
    const isNothingFocused = focused === null || focused === document.body
    const isWritingElsewhere = focused?.closest('input, textarea, [contenteditable], [role=dialog]')
    // On a page that opens by itself, the focus stays on the button that the merchant has pressed.
    const mayTakeFocus = !hasJustMounted || isNothingFocused || shouldShowChatOnMount()
    if (mayTakeFocus && !isWritingElsewhere) field?.focus()
  }, [input, storeId])

  useEffect(() => {
    // Take over the focus from the button that sent the request, which is disabled during the reply.
    if (running && document.activeElement?.matches('body, :disabled')) input.current?.focus()
  }, [input, running])
}

/** Whether pasted data is formatted text. Text copied from a document or a table also contains an image of itself. */
function isFormattedText(data: DataTransfer): boolean {
  return data.types.includes('text/html') && data.getData('text/plain').trim() !== ''
}
