import type { AppSettingsPatch } from '#shared/app-details'
import { Notice } from '#window/controls'
import type { AppDetailsEditor } from './use-app-details-editor'

/** Shows the error of the last change, if it was about this setting. */
export function SettingError({
  editor: { outcome },
  setting,
}: {
  editor: AppDetailsEditor
  setting: keyof AppSettingsPatch
}) {
  if (outcome?.setting !== setting || outcome.result.ok) return null
  return <Notice tone="error">{outcome.result.error}</Notice>
}
