import type { CSSProperties } from 'react'
import { t } from '#i18n/translate'
import { CheckboxOption } from './checkbox-option'
import { useUpdates } from './use-updates'

/** A checkbox for automatic updates. Renders nothing in a copy that can't update itself. */
export function AutoUpdateOption({ style }: { style?: CSSProperties }) {
  const snapshot = useUpdates()
  if (!snapshot || snapshot.state.status === 'unsupported') return null
  return (
    <CheckboxOption
      label={t('Update automatically')}
      note={t('New versions download in the background and install the next time you open the app.')}
      checked={snapshot.autoUpdate}
      // The core responds with a new snapshot, which updates the checkbox.
      onChange={(on) => window.tessly.updates.setAuto(on)}
      style={style}
    />
  )
}
