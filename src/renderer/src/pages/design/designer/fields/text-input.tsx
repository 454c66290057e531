import { type ChangeEvent, type ComponentProps, type KeyboardEvent, useRef, useState } from 'react'
import { TextArea, TextField } from '#window/controls'
import { useOnChange } from '#window/data'
import type { ControlProps } from './control-props'
import { useLabelProps } from './row'

interface TextInputProps extends ControlProps<string> {
  placeholder?: string
  maxLength?: number
  type?: 'text' | 'url'
  multiline?: boolean
}

/** A text field that calls `onChange` on every keystroke. */
export function TextInput({ onChange, label, type, multiline = false, ...field }: TextInputProps) {
  const labelProps = useLabelProps(label)
  return multiline ? (
    <TextArea {...field} {...labelProps} dir="auto" rows={3} onChange={(event) => onChange(event.target.value)} />
  ) : (
    <TextField
      {...field}
      {...labelProps}
      type={type}
      dir={getTextDirection(type)}
      onChange={(event) => onChange(event.target.value)}
    />
  )
}

/** The merchant's text may be in another language than the window, so let the browser detect its direction. */
const getTextDirection = (type = 'text') => (type === 'url' ? 'ltr' : 'auto')

interface CommitTextProps extends Omit<ControlProps<string>, 'onChange'> {
  /** Called on blur or Enter with the trimmed text, if the text has changed. */
  onCommit: (text: string) => void
  placeholder?: string
  type?: 'text' | 'url'
}

/** A text field that commits on blur or Enter, for values that are invalid while half typed. */
export function CommitText({ value, onCommit, label, ...field }: CommitTextProps) {
  const labelProps = useLabelProps(label)
  return (
    <TextField
      {...field}
      {...labelProps}
      {...useCommitProps(value, (text) => onCommit(text.trim()))}
      dir={getTextDirection(field.type)}
      spellCheck={false}
      onKeyDown={blurOnEnter}
    />
  )
}

/**
 * Returns props for a text field that commits changed text on blur. A new `savedText` replaces the field's text and calls
 * `onReplaced`, except while the merchant is typing.
 */
export function useCommitProps(savedText: string, onCommit: (text: string) => void, onReplaced?: () => void) {
  const [text, setText] = useState(savedText)
  /** The field, while the merchant is typing in it. */
  const typedField = useRef<Element>(null)
  useOnChange(savedText, () => {
    if (document.activeElement === typedField.current) return
    setText(savedText)
    onReplaced?.()
  })
  return {
    value: text,
    onChange({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) {
      typedField.current = target
      setText(target.value)
    },
    onBlur() {
      typedField.current = null
      if (text !== savedText) onCommit(text)
    },
  }
}

/** Returns props for an input that commits on blur or Enter. A new `value` doesn't replace the text being typed. */
export function useDraftInputProps(
  value: string,
  onCommit: (text: string) => void,
): Pick<ComponentProps<'input'>, 'value' | 'onChange' | 'onBlur' | 'onKeyDown'> {
  const [draft, setDraft] = useState<string | null>(null)
  function commit() {
    setDraft(null)
    if (draft !== null) onCommit(draft.trim())
  }
  return {
    value: draft ?? value,
    onChange: (event) => setDraft(event.target.value),
    onBlur: commit,
    onKeyDown: ({ key }) => key === 'Enter' && commit(),
  }
}

function blurOnEnter({ key, currentTarget }: KeyboardEvent<HTMLInputElement>) {
  if (key === 'Enter') currentTarget.blur()
}
