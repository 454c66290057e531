import { type ComponentProps, useState } from 'react'
import { isWholeLink } from '#shared/designer/values'
import { TextArea, TextField } from '../../../../controls'
import { t } from '../../../../i18n/translate'
import type { ControlProps } from './control-props'
import { useName, useTellProblem } from './row'

interface TextInputProps extends ControlProps<string> {
  placeholder?: string
  maxLength?: number
  type?: 'text' | 'url'
  multiline?: boolean
}

/** Tells the whole text with every letter. Once it is left, the row says when a link is not whole. */
export function TextInput({ onChange, label, type, multiline = false, ...field }: TextInputProps) {
  const name = useName(label)
  const tellProblem = useTellProblem()
  return multiline ? (
    <TextArea {...field} {...name} dir="auto" rows={3} onChange={(event) => onChange(event.target.value)} />
  ) : (
    <TextField
      {...field}
      {...name}
      type={type}
      dir={directionOf(type)}
      onChange={(event) => onChange(event.target.value)}
      onFocus={() => tellProblem(null)}
      onBlur={({ target: { value, validity } }) => {
        const isWrong = validity.typeMismatch || (type === 'url' && value !== '' && !isWholeLink(value))
        if (isWrong) tellProblem(t('Paste a whole link: https://…'))
      }}
    />
  )
}

/** What a merchant writes need not be in the language of the window. */
const directionOf = (type = 'text') => (type === 'url' ? 'ltr' : 'auto')

interface CommitTextProps extends Omit<ControlProps<string>, 'onChange'> {
  /** Called with the trimmed text when the merchant leaves the box, or presses Enter, and it is another one. */
  onCommit: (text: string) => void
  placeholder?: string
  type?: 'text' | 'url'
  autoFocus?: boolean
}

/** For texts that mean nothing half written, such as links. Once it is left it shows `value` again. */
export function CommitText({ value, onCommit, label, ...field }: CommitTextProps) {
  const name = useName(label)
  const typing = useTyping(value, onCommit)
  return <TextField {...field} {...name} {...typing} dir={directionOf(field.type)} spellCheck={false} />
}

/** The text being typed is the box's own: whatever value arrives meanwhile does not touch it. */
export function useTyping(
  value: string,
  onCommit: (text: string) => void,
): Pick<ComponentProps<'input'>, 'value' | 'onChange' | 'onBlur' | 'onKeyDown'> {
  const [typed, setTyped] = useState<string | null>(null)
  return {
    value: typed ?? value,
    onChange: (event) => setTyped(event.target.value),
    onBlur: () => {
      setTyped(null)
      if (typed !== null && typed !== value) onCommit(typed.trim())
    },
    onKeyDown: (event) => {
      if (event.key === 'Enter') event.currentTarget.blur()
    },
  }
}
