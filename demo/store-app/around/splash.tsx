import { useEffect } from 'react'
import { useApp } from '../app-context'
import { colorOf, mediaOf, numberOf, recordOr } from '../look/saved-values'
import css from './splash.module.css'

const LOGO_MS = 2_400

/** The screen that the phone shows while the app starts: a whole picture, or the logo on the app's colour. */
export function Splash({ settings, logo, onEnd }: { settings: unknown; logo: string; onEnd: () => void }) {
  const { image, mode, bg, durationMs } = recordOr(settings)
  const isFull = mode === 'full'
  const time = numberOf(durationMs, 500, 10_000) ?? LOGO_MS
  useEffect(() => {
    const timer = setTimeout(onEnd, Math.max(time, LOGO_MS))
    return () => clearTimeout(timer)
  }, [time, onEnd])
  return (
    <button
      type="button"
      className={css.splash}
      aria-label={useApp().texts('splash.name')}
      style={{ backgroundColor: colorOf(bg) }}
      onClick={onEnd}
    >
      <img src={mediaOf(image) ?? logo} alt="" data-full={isFull || undefined} />
    </button>
  )
}
