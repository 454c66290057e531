import { useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { t } from '../i18n/translate'
import { useTooEarly } from './answers'
import { IconButton } from './button'
import styles from './enlargeable.module.css'
import { useFocusReturn } from './use-focus-return'

interface EnlargeableProps {
  /** The address of the small picture, which stands in the page. */
  preview: string
  alt: string
  /** Shows under the large one. */
  name: string
  /** How many pixels it is wide, where that is known: it is never drawn larger. */
  width: number | null
  /** The address of the large picture; null until it is read, once it is asked for. */
  large: string | null
  onEnlarge: () => void
}

/** A small picture that a press shows large, in front of the window. */
export function Enlargeable({ preview, alt, name, width, large, onEnlarge }: EnlargeableProps) {
  const [ratio, setRatio] = useState<number | null>(null)
  return (
    <>
      <button
        type="button"
        className={styles.small}
        onClick={({ currentTarget }) => {
          const { naturalWidth, naturalHeight } = currentTarget.firstElementChild as HTMLImageElement
          setRatio(naturalWidth / naturalHeight || 1)
          onEnlarge()
        }}
      >
        <img src={preview} alt={alt} draggable={false} />
      </button>
      {ratio !== null && (
        <Large
          src={large ?? preview}
          alt={alt}
          name={name}
          // One size from the first moment on, also while the small one stands in for it.
          width={`min(${width ? `${width}px, ` : ''}100%, (100vh - 128px) * ${ratio})`}
          onClose={() => setRatio(null)}
        />
      )}
    </>
  )
}

interface LargeProps {
  src: string
  alt: string
  name: string
  width: string
  onClose: () => void
}

function Large({ src, alt, name, width, onClose }: LargeProps) {
  const box = useRef<HTMLDivElement>(null)
  const isTooEarly = useTooEarly()
  useFocusReturn(box)
  useEffect(() => box.current?.querySelector('button')?.focus(), [])
  return createPortal(
    <div
      ref={box}
      role="dialog"
      aria-modal="true"
      aria-label={name}
      className={styles.large}
      // The second press of a double click is not meant for it.
      onClick={() => isTooEarly() || onClose()}
      onKeyDown={(event) => {
        event.stopPropagation()
        // The button is all that there is to go to.
        if (event.key === 'Tab') event.preventDefault()
        if (event.key === 'Escape') onClose()
      }}
    >
      <IconButton icon="close" label={t('Close')} />
      <figure>
        <img src={src} alt={alt} draggable={false} style={{ width }} />
        <figcaption dir="auto">{name}</figcaption>
      </figure>
    </div>,
    document.body,
  )
}
