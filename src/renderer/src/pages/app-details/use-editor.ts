import { useEffect, useRef, useState } from 'react'
import { type AppDetails, type AppSettingsPatch, type Delivery, SETTING_DELIVERY } from '#shared/app-details'
import { saveSettings } from './app-record'
import { useBriefly } from './use-briefly'

const SAVED_MS = 5_000

export type Editor = ReturnType<typeof useEditor>

/** What the cards of the page share: the app, its changes, and what came of the last one. */
export function useEditor(storeId: string, app: AppDetails) {
  const [saved, setSaved] = useBriefly<{ via: Delivery }>(SAVED_MS)
  const [error, setError] = useState<string | null>(null)
  const latest = useRef(app)
  useEffect(() => {
    latest.current = app
  }, [app])

  function tell(via: Delivery) {
    setError(null)
    setSaved({ via })
  }

  /** Null when it was refused. The record shows the new value at once, and is read anew after that. */
  async function save<Name extends keyof AppSettingsPatch>(name: Name, value: AppSettingsPatch[Name]) {
    const answer = await saveSettings(storeId, { [name]: value })
    if (answer.ok) tell(SETTING_DELIVERY[name])
    else setError(answer.error)
    return answer.ok ? answer.value : null
  }

  return {
    storeId,
    app,
    /** The app as it is by now, for whoever has waited. */
    latestApp: () => latest.current,
    save,
    /** After a change of a picture. */
    tell,
    saved,
    error,
  }
}
