import { useContext, useEffect } from 'react'
import { useApp } from '../app-context'
import { colorOf, mediaOf, numberOf, recordOr, textOf } from '../look/saved-values'
import { ColorsContext } from '../look/use-surface'
import { Logo } from '../parts/logo'
import css from './splash.module.css'

const LOGO_MS = 2_400

/** The screen that the phone shows while the app starts: a whole picture, or the logo on the app's colour. */
export function Splash({ settings, logo, onEnd }: { settings: unknown; logo: string; onEnd: () => void }) {
  const { facts, texts } = useApp()
  const { background } = useContext(ColorsContext)
  const { image, mode, bg, durationMs } = recordOr(settings)
  const ground = colorOf(bg) ?? textOf(background)
  const time = numberOf(durationMs, 500, 10_000) ?? LOGO_MS
  useEffect(() => {
    const timer = setTimeout(onEnd, Math.max(time, LOGO_MS))
    return () => clearTimeout(timer)
  }, [time, onEnd])
  return (
    <button
      type="button"
      className={css.splash}
      aria-label={texts('splash.name')}
      style={{ backgroundColor: colorOf(bg) }}
      onClick={onEnd}
    >
      {mode === 'full' ? (
        <img src={mediaOf(image) ?? logo} alt="" data-full="" />
      ) : (
        <Logo key={ground} src={mediaOf(image) ?? logo} name={facts.storeName} ground={ground} />
      )}
    </button>
  )
}
