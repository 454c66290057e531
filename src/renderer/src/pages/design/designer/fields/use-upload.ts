import { useState } from 'react'
import { failure, type Result } from '#shared/result'
import { pickFiles } from '#window/controls'
import { useActionResult } from '#window/page-frame'
import { unwrapResult } from '#window/reading'
import { withHeicOnMac } from '../../../../computer'
import { storeAttachment } from '../../../../store-attachment'

const TYPES = {
  uploadImage: withHeicOnMac(['image/png', 'image/jpeg', 'image/webp', 'image/gif']),
  uploadVideo: 'video/mp4',
}

/**
 * Lets the merchant choose a file, uploads it to the store and calls `onUploaded` with its URL, even if the control was
 * unmounted meanwhile.
 */
export function useUpload(kind: keyof typeof TYPES, storeId: string, onUploaded: (url: string) => void) {
  const [busy, setBusy] = useState(false)
  const [result, say] = useActionResult(storeId)

  async function choose(): Promise<void> {
    const [file] = await pickFiles(TYPES[kind], { multiple: false })
    if (!file) return
    say(null)
    setBusy(true)
    try {
      const { id } = unwrapResult(await storeAttachment(file))
      const sent: Result<{ url: string }> = await window.tessly.design[kind](storeId, id)
      onUploaded(unwrapResult(sent).url)
    } catch (reason) {
      say(failure(reason instanceof Error ? reason.message : String(reason)))
    } finally {
      setBusy(false)
    }
  }

  return { busy, error: result?.ok === false ? result.error : null, choose }
}
