import { createDraftHook } from './drafts'

/**
 * Creates a hook for the text field of a setting. Returns the merchant's draft, or the saved text if there is no draft.
 * The draft is dropped if another text has been saved meanwhile.
 */
export function createSettingDraftHook() {
  const useDraft = createDraftHook<{ text: string; savedText: string } | null>(null)

  return function useSettingDraft(id: string, savedText: string) {
    const [draft, setDraft] = useDraft(id)
    return {
      text: draft?.savedText === savedText ? draft.text : savedText,
      write: (text: string) => setDraft({ text, savedText }),
      forget: () => setDraft(null),
      /** Call after `value` was saved. Keeps any text that was typed since then. */
      markSaved: (value: string) =>
        setDraft((latest) => {
          // `draft` is from the render in which saving began.
          const hasNewText = latest !== null && latest !== draft
          return hasNewText ? { ...latest, savedText: value } : null
        }),
    }
  }
}
