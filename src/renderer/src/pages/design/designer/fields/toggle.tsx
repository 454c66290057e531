import { Switch } from '#window/controls'
import type { ControlProps } from './control-props'
import { useLabelProps } from './row'

export function Toggle({ value, onChange, disabled, label }: ControlProps<boolean>) {
  return <Switch on={value} onChange={onChange} disabled={disabled} label={label} id={useLabelProps(label).id} />
}
