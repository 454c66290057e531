import { useContext, useEffect, useState } from 'react'
import { useApp } from '../app-context'
import { parseColorString, parseMediaUrl, parseNumber, parseText, recordOrEmpty } from '../look/saved-values'
import { ColorsContext } from '../look/use-surface'
import { Logo } from '../parts/logo'
import css from './splash.module.css'

const MIN_SPLASH_MS = 2_400

/** The splash screen: a full-screen picture, or the logo on a background colour. */
export function SplashScreen({ settings, onEnd }: { settings: unknown; onEnd: () => void }) {
  const { facts, service, texts } = useApp()
  const { background } = useContext(ColorsContext)
  // Loads the settings if none are passed. The application omits settings whose pictures a phone can't load.
  const [splashSettings, setSplashSettings] = useState(settings ?? null)
  useEffect(() => {
    if (!settings) service.launchScreen().then(setSplashSettings, () => setSplashSettings({}))
  }, [settings, service])
  const { image, mode, bg, durationMs } = recordOrEmpty(splashSettings)
  const picture = parseMediaUrl(image) ?? facts.logoUrl
  const surfaceColor = parseColorString(bg) ?? parseText(background)
  const splashMs = parseNumber(durationMs, 500, 10_000) ?? MIN_SPLASH_MS
  useEffect(() => {
    const timer = setTimeout(onEnd, Math.max(splashMs, MIN_SPLASH_MS))
    return () => clearTimeout(timer)
  }, [splashMs, onEnd])
  return (
    <button
      type="button"
      className={css.splash}
      aria-label={texts('splash.name')}
      style={{ backgroundColor: parseColorString(bg) }}
      onClick={onEnd}
    >
      {splashSettings !== null &&
        (mode === 'full' ? (
          <img src={picture} alt="" data-full="" />
        ) : (
          <Logo key={surfaceColor} src={picture} name={facts.storeName} surfaceColor={surfaceColor} />
        ))}
    </button>
  )
}
