import { useEffect, useState } from 'react'
import type { AttachmentKind, AttachmentMeta } from '#shared/files'
import styles from './sent-file.module.css'

/** Cached thumbnail requests by attachment id, since each tab renders the conversation again. */
const thumbnailRequests = new Map<string, Promise<string | null>>()

/** An attachment in a message: its thumbnail, or its type and name. */
export function SentFile({ file }: { file: AttachmentMeta }) {
  const picture = useAttachmentThumbnail(file)
  if (picture)
    return <img src={picture} alt={file.name} title={file.name} className={styles.picture} draggable={false} />
  return (
    <span className={styles.file} title={file.name}>
      <FileIcon kind={file.kind} />
      <span className={styles.name}>{file.name}</span>
    </span>
  )
}

const FILE_MARKS: Record<AttachmentKind, string> = {
  image: '',
  video: '▶',
  pdf: 'PDF',
  text: 'DOC',
  document: 'DOC',
  other: 'DOC',
}

export function FileIcon({ kind }: { kind: AttachmentKind }) {
  return (
    <span className={styles.mark} aria-hidden="true">
      {FILE_MARKS[kind]}
    </span>
  )
}

/** The attachment's thumbnail as a data URL; null until it is loaded, and for files that are not images. */
export function useAttachmentThumbnail({ id, kind }: AttachmentMeta): string | null {
  const [picture, setPicture] = useState<string | null>(null)
  useEffect(() => {
    if (kind !== 'image') return
    let current = true
    const request = thumbnailRequests.get(id) ?? window.tessly.attachments.thumbnail(id).catch(() => null)
    thumbnailRequests.set(id, request)
    void request.then((thumbnail) => current && setPicture(thumbnail))
    return () => {
      current = false
    }
  }, [id, kind])
  return picture
}
