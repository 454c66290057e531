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
import { changeDraft, useMessageDraft } from './drafts'
import { PendingFiles } from './pending-files'
import { SuggestionsMenu } from './suggestions-menu'
import { addFiles } from './uploads'

interface ComposerProps {
  chatKey: string
  storeId: string | null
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
  const { chatKey, storeId, replyLocation, input, onSend, onStop, onPickAndSend } = props
  const mayChange = useCanEditStore()
  const isBusyElsewhere = replyLocation === 'elsewhere'
  const draft = useMessageDraft(chatKey)
  const [openMenu, setOpenMenu] = useState<'suggestions' | 'attach' | null>(null)
  const container = useRef<HTMLDivElement>(null)
  const suggestionsButton = useRef<HTMLButtonElement>(null)
  const attachButton = useRef<HTMLButtonElement>(null)
  const canSend = (draft.text.trim() !== '' || draft.files.length > 0) && !isBusyElsewhere && draft.saving === 0

  useAutoFocus(input, chatKey, replyLocation === 'here')

  /** Adds files to the draft, and focuses the text field. */
  function addToDraft(files: readonly File[]) {
    void addFiles(chatKey, files)
    input.current?.focus()
  }

  function submit() {
    if (canSend && onSend(draft.text, draft.files))
      changeDraft(chatKey, () => ({ text: '', files: [], fileError: null }))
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
  const busyText = isBusyElsewhere && t('Finishing a reply for another store…')
  // At the maximum length, pasted text is cut off without notice, so the limit is shown.
  const isAtMaxLength = draft.text.length >= MAX_MESSAGE_LENGTH
  const limit = t('“{setting}” can have up to {max} characters.', { setting: t('Message'), max: MAX_MESSAGE_LENGTH })

  return (
    <div ref={container} className={styles.composer}>
      <PendingFiles chatKey={chatKey} draft={draft} />
      <textarea
        ref={input}
        rows={2}
        // An empty field uses the text direction of the window, for its placeholder.
        dir={draft.text ? 'auto' : undefined}
        value={draft.text}
        maxLength={MAX_MESSAGE_LENGTH}
        placeholder={busyText || t('Ask for a change…')}
        onChange={({ target }) => changeDraft(chatKey, () => ({ text: target.value }))}
        onKeyDown={onKeyDown}
        onPaste={onPaste}
      />
      <div className={styles.row}>
        <IconButton
          ref={attachButton}
          icon="plus"
          label={t('Attach photos, videos or documents')}
          aria-haspopup="menu"
          aria-expanded={openMenu === 'attach'}
          disabled={isBusyElsewhere}
          onClick={() => toggleMenu('attach')}
        />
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
        {/* Shown here as well, since typed text hides the placeholder. */}
        <span role="status" className={styles.gap}>
          {draft.text && (isAtMaxLength ? limit : busyText)}
        </span>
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
          onPick={(prompt, displayText) => onSend(prompt, [], displayText)}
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
function useAutoFocus(input: RefObject<HTMLTextAreaElement | null>, chatKey: string, running: boolean): void {
  const shownKey = useRef<string>(null)
  useEffect(() => {
    const hasJustMounted = shownKey.current === null
    shownKey.current = chatKey
    const field = input.current
    const focused = document.activeElement
    if (hasJustMounted) {
      // Put the cursor at the end of the draft, since a new field has it at the start.
      field?.setSelectionRange(field.value.length, field.value.length)
      const isNothingFocused = focused === null || focused === document.body
      if (isNothingFocused || shouldShowChatOnMount()) field?.focus()
    } else {
      const isWritingElsewhere = focused?.closest('input, textarea, [contenteditable], [role=dialog]')
      if (!isWritingElsewhere) field?.focus()
    }
  }, [input, chatKey])

  useEffect(() => {
    // Take over the focus from the button that sent the request, which is disabled during the reply.
    if (running && document.activeElement?.matches('body, :disabled')) input.current?.focus()
  }, [input, running])
}

/** Whether pasted data is formatted text. Text copied from a document or a table also contains an image of itself. */
function isFormattedText(data: DataTransfer): boolean {
  return data.types.includes('text/html') && data.getData('text/plain').trim() !== ''
}
