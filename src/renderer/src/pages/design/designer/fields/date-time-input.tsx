import { useState } from 'react'
import { expandTwoDigitYear } from '#shared/local-date'
import { TextField } from '#window/controls'
import type { ControlProps } from './control-props'
import { useLabelProps } from './row'

/** Date and time, entered in the local time zone and stored in UTC. Invalid input is ignored. */
export function DateTimeInput({ value, onChange, disabled, label }: ControlProps<string>) {
  const labelProps = useLabelProps(label)
  // While the merchant types, the field shows their text instead of `value`.
  const [draft, setDraft] = useState<string | null>(null)
  return (
    <TextField
      {...labelProps}
      type="datetime-local"
      // Without `max`, the browser accepts six digits for the year, and the first two digits of the hour end up there.
      max="9999-12-31T23:59"
      value={draft ?? toLocal(value)}
      disabled={disabled}
      onChange={({ target }) => {
        setDraft(target.value)
        const date = new Date(expandTwoDigitYear(target.value))
        if (!Number.isNaN(date.getTime())) onChange(date.toISOString())
      }}
      onBlur={() => setDraft(null)}
    />
  )
}

function toLocal(value: string): string {
  const date = new Date(value)
  if (Number.isNaN(date.getTime())) return ''
  return new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 16)
}
