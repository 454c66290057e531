import { useState } from 'react'
import { withFullYear } from '#shared/local-day'
import { TextField } from '../../../../controls'
import type { ControlProps } from './control-props'
import { useName } from './row'

/** A moment, entered in this computer's time and told in UTC. What does not read as one is not told. */
export function DateTimeInput({ value, onChange, disabled, label }: ControlProps<string>) {
  const name = useName(label)
  // While its parts are being typed, the entry is the merchant's.
  const [typed, setTyped] = useState<string | null>(null)
  return (
    <TextField
      {...name}
      type="datetime-local"
      // Without it a year has six digits, and takes the first two of the hour.
      max="9999-12-31T23:59"
      value={typed ?? toLocal(value)}
      disabled={disabled}
      onChange={({ target }) => {
        setTyped(target.value)
        const moment = new Date(withFullYear(target.value))
        if (!Number.isNaN(moment.getTime())) onChange(moment.toISOString())
      }}
      onBlur={() => setTyped(null)}
    />
  )
}

function toLocal(value: string): string {
  const moment = new Date(value)
  if (Number.isNaN(moment.getTime())) return ''
  return new Date(moment.getTime() - moment.getTimezoneOffset() * 60_000).toISOString().slice(0, 16)
}
