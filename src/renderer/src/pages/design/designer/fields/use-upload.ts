import { useState } from 'react'
import { failure, type Result } from '#shared/result'
import { pickFiles } from '#window/controls'
import { unwrapResult } from '#window/data'
import { useActionResult } from '#window/page-frame'
import { uploadAttachment } from '../../../../store-attachment'
import { getDesignEditor } from '../document/design-editor'

/** The file types that can be chosen, for each upload request in `window.tessly.design`. */
const ACCEPTED_TYPES = {
  uploadImage: 'image/png,image/jpeg,image/webp,image/gif',
  uploadVideo: 'video/mp4',
}

/**
 * Lets the merchant choose a file, uploads it to the store and calls `onUploaded` with its URL, even if the control was
 * unmounted meanwhile.
 */
export function useFileUpload(
  request: keyof typeof ACCEPTED_TYPES,
  storeId: string,
  onUploaded: (url: string) => void,
) {
  const [busy, setBusy] = useState(false)
  const [result, setResult] = useActionResult(storeId)

  async function choose(): Promise<void> {
    const [file] = await pickFiles(ACCEPTED_TYPES[request], { multiple: false })
    if (!file) return
    setResult(null)
    setBusy(true)
    try {
      // The system may not know the type of a video.
      const hasNoType = request === 'uploadVideo' && file.type === ''
      const typedFile = hasNoType ? new File([file], file.name, { type: ACCEPTED_TYPES.uploadVideo }) : file
      const { id } = unwrapResult(await uploadAttachment(typedFile))
      const uploadResult: Result<{ url: string }> = await window.tessly.design[request](storeId, id)
      const { url } = unwrapResult(uploadResult)
      // The picture may belong to a list, which is saved as a whole.
      await getDesignEditor(storeId).updateShown()
      onUploaded(url)
    } catch (reason) {
      setResult(failure(reason instanceof Error ? reason.message : String(reason)))
    } finally {
      setBusy(false)
    }
  }

  return { busy, error: result?.ok === false ? result.error : null, choose }
}
