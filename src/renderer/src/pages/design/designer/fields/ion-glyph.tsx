import { useEffect, useState } from 'react'
import { getLoadedIcons, load, resolve } from './icon-data'
import styles from './ion-glyph.module.css'

/** An Ionicon in the current text colour; a filled square for an unknown name. */
export function IonGlyph({ name, size = 18 }: { name: string; size?: number }) {
  const [icons, setIcons] = useState(getLoadedIcons)
  const isNamed = name.trim() !== ''
  useEffect(() => {
    if (!isNamed) return
    let isMounted = true
    void load().then((loaded) => isMounted && setIcons(loaded))
    return () => {
      isMounted = false
    }
  }, [isNamed])

  const imageUrl = resolve(name, icons)
  return (
    <span
      aria-hidden="true"
      className={styles.glyph}
      style={{ width: size, height: size, ...(imageUrl !== null && { maskImage: `url("${imageUrl}")` }) }}
    />
  )
}
