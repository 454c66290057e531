import { useState } from 'react'
import type { Result } from '#shared/result'
import { valueIn } from '../../../../reading'

/** Sends a file from this computer to the store, and tells where it lies then, also when the control has gone. */
export function useUpload(kind: 'uploadImage' | 'uploadVideo', storeId: string, onUploaded: (url: string) => void) {
  const [busy, setBusy] = useState(false)
  const [error, setError] = useState<string | null>(null)

  async function upload(file: File): Promise<void> {
    setError(null)
    setBusy(true)
    try {
      const bytes = new Uint8Array(await file.arrayBuffer())
      const { id } = valueIn(await window.tessly.attachments.save(file.name, file.type, bytes))
      const sent: Result<{ url: string }> = await window.tessly.design[kind](storeId, id)
      onUploaded(valueIn(sent).url)
    } catch (reason) {
      setError(reason instanceof Error ? reason.message : String(reason))
    } finally {
      setBusy(false)
    }
  }

  return { busy, error, upload }
}
