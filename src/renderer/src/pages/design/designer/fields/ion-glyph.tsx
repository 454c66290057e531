import { useEffect, useState } from 'react'
import { iconDataUrl, loadedIcons, loadIcons } from './icon-data'
import styles from './ion-glyph.module.css'

/** An Ionicon in the current text colour; blank for an unknown name. */
export function IonGlyph({ name, size = 18 }: { name: string; size?: number }) {
  const [icons, setIcons] = useState(loadedIcons)
  const isNamed = name.trim() !== ''
  useEffect(() => {
    if (!isNamed) return
    let isDrawn = true
    void loadIcons().then((loaded) => isDrawn && setIcons(loaded))
    return () => {
      isDrawn = false
    }
  }, [isNamed])

  const picture = iconDataUrl(name, icons)
  return (
    <span
      aria-hidden="true"
      className={styles.glyph}
      style={{ width: size, height: size, ...(picture !== null && { maskImage: `url("${picture}")` }) }}
      data-drawn={picture !== null || undefined}
    />
  )
}
