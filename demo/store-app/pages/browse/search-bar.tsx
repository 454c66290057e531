import { type CSSProperties, useEffect, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { ensureReadableColor } from '../../look/palette'
import {
  getRecordAtPath,
  listOrEmpty,
  parseColorString,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { reducedMotion } from '../../parts/scroll-row'
import css from './search-bar.module.css'
import { VoiceSearchButton } from './voice-search'

const PLACEHOLDER_INTERVAL_MS = 2_600

/** Returns the appearance settings of the search bar, which the home page and the search page share. */
export function useSearchBarLook() {
  const { design, texts, theme } = useApp()
  const look = recordOrEmpty(design.search)
  const homeLook = getRecordAtPath(theme, 'screens', 'home', 'search')
  const background = parseColorString(homeLook.backgroundColor) ?? parseColorString(look.backgroundColor)
  return {
    homeLook,
    placeholder: parseText(homeLook.placeholder) || texts('search.searchProducts'),
    voice: recordOrEmpty(look.voiceIcon),
    isGlass: look.style === 'glass',
    style: {
      height: parseNumber(look.height),
      borderRadius: parseNumber(look.radius),
      borderColor: parseColorString(look.borderColor),
      backgroundColor: background,
      color: ensureReadableColor(parseColorString(homeLook.textColor) ?? parseColorString(look.textColor), background),
    } as CSSProperties,
  }
}

/** The search bar of the home page, which opens the search page when tapped. */
export function SearchBar() {
  const { go, texts } = useApp()
  const { homeLook, isGlass, placeholder, style, voice } = useSearchBarLook()
  const placeholderText = usePlaceholder(homeLook, placeholder)
  const hasVoice = voice.enabled === true
  return (
    <div className={css.place} style={{ backgroundColor: parseColorString(homeLook.containerBackgroundColor) }}>
      <span className={css.bar} data-glass={isGlass || undefined} style={style}>
        <button type="button" aria-label={texts('common.search')} onClick={() => go({ page: 'search', query: '' })}>
          <Icon name="search-outline" size={19} />
          {/* The key restarts the animation for each new text. */}
          <span key={placeholderText}>{placeholderText}</span>
        </button>
        {hasVoice && voice.placement !== 'beside' && <VoiceSearchButton />}
      </span>
      {hasVoice && voice.placement === 'beside' && (
        <span className={css.beside} style={{ ...style, width: style.height, borderRadius: '50%' }}>
          <VoiceSearchButton />
        </span>
      )}
    </div>
  )
}

/** Returns the placeholder of the search bar, which may rotate through the design's texts or the category names. */
function usePlaceholder(homeLook: JsonRecord, defaultText: string): string {
  const { catalogue, texts } = useApp()
  const mode = parseText(homeLook.placeholderMode)
  let rotatingTexts: string[] = []
  // Also accepts similar values, such as "rotate", which an assistant may have saved instead of "rotating".
  if (mode.startsWith('rotat')) {
    rotatingTexts = listOrEmpty(homeLook.placeholders).map(parseText).filter(Boolean)
  } else if (mode === 'categories') {
    rotatingTexts = (catalogue?.categories ?? []).map(({ name }) => texts('search.in', { category: name }))
  }
  const [step, setStep] = useState(0)
  const count = rotatingTexts.length
  useEffect(() => {
    if (count < 2 || reducedMotion()) return
    const timer = setInterval(() => setStep((previous) => previous + 1), PLACEHOLDER_INTERVAL_MS)
    return () => clearInterval(timer)
  }, [count])
  return rotatingTexts[step % Math.max(count, 1)] ?? defaultText
}
