import { type ComponentProps, useState } from 'react'
import { t } from '#i18n/translate'
import { isOpenableLink } from '#shared/designer/values'
import { TextArea, TextField } from '#window/controls'
import { useOnChange } from '#window/data'
import type { ControlProps } from './control-props'
import { useLabelProps, useShowRowError } from './row'

interface TextInputProps extends ControlProps<string> {
  placeholder?: string
  maxLength?: number
  type?: 'text' | 'url'
  multiline?: boolean
}

/** A text field that calls `onChange` on every keystroke. On blur, an incomplete link causes an error below the row. */
export function TextInput({ onChange, label, type, multiline = false, ...field }: TextInputProps) {
  const labelProps = useLabelProps(label)
  const showError = useShowRowError()
  return multiline ? (
    <TextArea {...field} {...labelProps} dir="auto" rows={3} onChange={(event) => onChange(event.target.value)} />
  ) : (
    <TextField
      {...field}
      {...labelProps}
      type={type}
      dir={getTextDirection(type)}
      onChange={(event) => onChange(event.target.value)}
      onFocus={() => showError(null)}
      onBlur={({ target: { value, validity } }) => {
        const isInvalid = validity.typeMismatch || (type === 'url' && value !== '' && !isOpenableLink(value))
        if (isInvalid) showError(t('Paste the full link (https://…)'))
      }}
    />
  )
}

/** The merchant's text may be in another language than the window, so let the browser detect its direction. */
const getTextDirection = (type = 'text') => (type === 'url' ? 'ltr' : 'auto')

interface CommitTextProps extends Omit<ControlProps<string>, 'onChange'> {
  /** Called on blur or Enter with the trimmed text, if the text has changed. */
  onCommit: (text: string) => void
  placeholder?: string
  maxLength?: number
  type?: 'text' | 'url'
  autoFocus?: boolean
}

/**
 * A text field that commits on blur or Enter, for values that are invalid while half typed. An invalid link stays in
 * the field, with an error below the row, so that the merchant can correct the link.
 */
export function CommitText({ value, onCommit, label, ...field }: CommitTextProps) {
  const labelProps = useLabelProps(label)
  const showError = useShowRowError()
  const [invalidLink, setInvalidLink] = useState<string | null>(null)
  function updateInvalidLink(text: string | null) {
    setInvalidLink(text)
    showError(text === null ? null : t('Paste the full link (https://…)'))
  }
  // A new value, for example after a reset, replaces the invalid link.
  useOnChange(value, () => updateInvalidLink(null))
  const inputProps = useDraftInputProps(invalidLink ?? value, (text) => {
    const isInvalid = field.type === 'url' && text !== '' && !isOpenableLink(text)
    updateInvalidLink(isInvalid ? text : null)
    if (!isInvalid && text !== value) onCommit(text)
  })
  return <TextField {...field} {...labelProps} {...inputProps} dir={getTextDirection(field.type)} spellCheck={false} />
}

/** Returns props for an input that commits on blur or Enter. A new `value` doesn't replace the text being typed. */
export function useDraftInputProps(
  value: string,
  onCommit: (text: string) => void,
): Pick<ComponentProps<'input'>, 'value' | 'onChange' | 'onBlur' | 'onKeyDown'> {
  const [draft, setDraft] = useState<string | null>(null)
  return {
    value: draft ?? value,
    onChange: (event) => setDraft(event.target.value),
    onBlur: () => {
      setDraft(null)
      if (draft !== null && draft !== value) onCommit(draft.trim())
    },
    onKeyDown: (event) => {
      if (event.key === 'Enter') event.currentTarget.blur()
    },
  }
}
