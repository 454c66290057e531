import { type CSSProperties, useEffect, useState } from 'react'
import { useApp } from '../../app-context'
import { keptReadable } from '../../look/palette'
import { colorOf, listOr, numberOf, recordAt, recordOr, textOf } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { prefersReducedMotion } from '../../parts/scroll-row'
import css from './search-bar.module.css'
import { VoiceButton } from './voice-search'

const PLACEHOLDER_INTERVAL_MS = 2_600

/** Returns the appearance settings of the search bar, which the home page and the search page share. */
export function useSearchLook() {
  const { design, texts, theme } = useApp()
  const [look, home] = [recordOr(design.search), recordAt(theme, 'screens', 'home', 'search')]
  const background = colorOf(home.backgroundColor) ?? colorOf(look.backgroundColor)
  return {
    home,
    placeholder: textOf(home.placeholder) || texts('search.searchProducts'),
    voice: recordOr(look.voiceIcon),
    isGlass: look.style === 'glass',
    style: {
      height: numberOf(look.height),
      borderRadius: numberOf(look.radius),
      borderColor: colorOf(look.borderColor),
      backgroundColor: background,
      color: keptReadable(colorOf(home.textColor) ?? colorOf(look.textColor), background),
    } as CSSProperties,
  }
}

/** The search bar of the home page, which opens the search page when tapped. */
export function SearchBar() {
  const { go, texts } = useApp()
  const { home, isGlass, placeholder, style, voice } = useSearchLook()
  const placeholderText = usePlaceholder(home, placeholder)
  const hasVoice = voice.enabled === true
  return (
    <div className={css.place} style={{ backgroundColor: colorOf(home.containerBackgroundColor) }}>
      <span className={css.bar} data-glass={isGlass || undefined} style={style}>
        <button type="button" aria-label={texts('common.search')} onClick={() => go({ page: 'search', query: '' })}>
          <Icon name="search-outline" size={19} />
          <span key={placeholderText}>{placeholderText}</span>
        </button>
        {hasVoice && voice.placement !== 'beside' && <VoiceButton />}
      </span>
      {hasVoice && voice.placement === 'beside' && (
        <span className={css.beside} style={{ ...style, width: style.height, borderRadius: '50%' }}>
          <VoiceButton />
        </span>
      )}
    </div>
  )
}

/** Returns the placeholder of the search bar, which may rotate through the design's texts or the category names. */
function usePlaceholder(search: Record<string, unknown>, own: string): string {
  const { catalogue, texts } = useApp()
  const mode = textOf(search.placeholderMode)
  const several = mode.startsWith('rotat')
    ? listOr(search.placeholders).map(textOf).filter(Boolean)
    : mode === 'categories'
      ? (catalogue?.categories ?? []).map(({ name }) => texts('search.in', { category: name }))
      : []
  const [step, setStep] = useState(0)
  const count = several.length
  useEffect(() => {
    if (count < 2 || prefersReducedMotion()) return
    const timer = setInterval(() => setStep((previous) => previous + 1), PLACEHOLDER_INTERVAL_MS)
    return () => clearInterval(timer)
  }, [count])
  return several[step % Math.max(count, 1)] ?? own
}
