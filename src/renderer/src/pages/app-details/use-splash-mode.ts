import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type SplashMode, splashModeOf } from '#shared/app-details'
import { saveAppDetails } from './app-changes'
import type { AppDetailsEditor } from './use-app-details-editor'

/** Manages the style of the launch screen, which is only saved once its image exists. */
export function useSplashMode(editor: AppDetailsEditor) {
  const { app, latestApp, save, storeId } = editor
  const savedStyle = splashModeOf(app, null)
  const hasFullScreenImage = app.images.fullScreenSplash !== null
  /** The style that the merchant has selected, until it is saved. */
  const [intent, setIntent] = useState<SplashMode | null>(null)
  const [isChanging, setChanging] = useState(false)
  const latestIntent = useRef(intent)
  useEffect(() => {
    latestIntent.current = intent
  }, [intent])
  /** Whether the image for the selected full-screen style exists now, for example because the assistant has made it. */
  const canSaveNow = intent === 'fullscreen' && savedStyle !== 'fullscreen' && hasFullScreenImage && !isChanging
  const saveFullScreenStyle = useEffectEvent(() => void saveStyle('fullscreen'))
  useEffect(() => {
    if (canSaveNow) saveFullScreenStyle()
  }, [canSaveNow])
  // Show the selected style only while it is being saved or its image is missing. Otherwise, show the saved one.
  const showsIntent = isChanging || canSaveNow || !hasFullScreenImage
  const style = splashModeOf(app, showsIntent ? intent : null)

  function choose(next: SplashMode) {
    if (next === style || isChanging) return
    if (next === savedStyle) setIntent(null)
    // Without an image, the launch screen would be blank. Save the style once there is one.
    else if (next === 'fullscreen' && !hasFullScreenImage) setIntent(next)
    else void saveStyle(next)
  }

  async function saveStyle(next: SplashMode): Promise<boolean> {
    setIntent(next)
    setChanging(true)
    const saved = await save('fullScreenSplashEnabled', next === 'fullscreen')
    await saved?.reloaded
    setChanging(false)
    setIntent(null)
    return saved !== null
  }

  /** Saves the full-screen style if it was waiting for this image. Returns false if saving fails. */
  async function afterUpload(): Promise<boolean> {
    const isWaiting = latestIntent.current === 'fullscreen' && !latestApp().fullScreenSplashEnabled
    return isWaiting ? saveStyle('fullscreen') : true
  }

  /**
   * Turns off the full-screen style before its image is removed. The page still shows this style, so that the merchant
   * can add another image.
   */
  async function aroundRemoval(remove: () => Promise<boolean>) {
    const wasOn = latestApp().fullScreenSplashEnabled
    setIntent('fullscreen')
    setChanging(true)
    const isOff = !wasOn || (await save('fullScreenSplashEnabled', false)) !== null
    const isRemoved = isOff && (await remove())
    if (!isRemoved) {
      // The image is still there, so turn its style on again.
      if (wasOn && isOff) await saveAppDetails(storeId, { fullScreenSplashEnabled: true })
      setIntent(null)
    }
    setChanging(false)
  }

  return { style, isChanging, choose, forgetIntent: () => setIntent(null), afterUpload, aroundRemoval }
}
