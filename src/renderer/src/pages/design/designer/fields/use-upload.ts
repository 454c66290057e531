import { useState } from 'react'
import { failure, type Result } from '#shared/result'
import { withPhonePhotos } from '../../../../computer'
import { pickFiles } from '../../../../controls'
import { keepFile } from '../../../../keep-file'
import { useResult } from '../../../../page-frame'
import { valueIn } from '../../../../reading'

const TYPES = {
  uploadImage: withPhonePhotos(['image/png', 'image/jpeg', 'image/webp', 'image/gif']),
  uploadVideo: 'video/mp4',
}

/**
 * Lets the merchant choose a file, uploads it to the store and calls `onUploaded` with its URL, even if the control was
 * unmounted meanwhile.
 */
export function useUpload(kind: keyof typeof TYPES, storeId: string, onUploaded: (url: string) => void) {
  const [busy, setBusy] = useState(false)
  const [result, say] = useResult(storeId)

  async function choose(): Promise<void> {
    const [file] = await pickFiles(TYPES[kind], { multiple: false })
    if (!file) return
    say(null)
    setBusy(true)
    try {
      const { id } = valueIn(await keepFile(file))
      const sent: Result<{ url: string }> = await window.tessly.design[kind](storeId, id)
      onUploaded(valueIn(sent).url)
    } catch (reason) {
      say(failure(reason instanceof Error ? reason.message : String(reason)))
    } finally {
      setBusy(false)
    }
  }

  return { busy, error: result?.ok === false ? result.error : null, choose }
}
