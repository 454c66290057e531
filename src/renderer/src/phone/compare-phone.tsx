import { useState } from 'react'
import styles from './compare-phone.module.css'
import type { GuestViewHandle } from './guest-view'
import { WebPreviewPhone } from './web-preview-phone'

interface ComparePhoneProps {
  label: string
  hint: string
  url: string | null
}

/** A phone preview with a label, to show next to another phone for comparison. */
export function ComparePhone({ label, hint, url }: ComparePhoneProps) {
  const [view, setView] = useState<GuestViewHandle | null>(null)
  return (
    <figure className={styles.column}>
      <figcaption>
        <b title={label}>{label}</b> <span>{hint}</span>
      </figcaption>
      <WebPreviewPhone url={url} title={label} view={view} onView={setView} />
    </figure>
  )
}
