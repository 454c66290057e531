import { type CSSProperties, useEffect, useState } from 'react'
import { useApp } from '../../app-context'
import { ensureReadableColor } from '../../look/palette'
import { findFirstColor, findFirstText, getRecordAtPath, parseChoice, recordOrEmpty } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { BottomSheet } from '../../parts/sheet'
import { sortProducts } from '../../shop/catalogue'
import css from './voice-search.module.css'

interface VoiceSearchButtonProps {
  /** Receives the query on the search page. Elsewhere, the button opens that page instead. */
  onSearch?: (query: string) => void
}

/** The microphone button of the search bar. Opens the voice search if the design has one, else the search page. */
export function VoiceSearchButton({ onSearch }: VoiceSearchButtonProps) {
  const { design, go, texts } = useApp()
  const [isOpen, setOpen] = useState(false)
  const voice = getRecordAtPath(design, 'search', 'voiceIcon')
  const startSearch = () => {
    if (hasVoiceSheet(getRecordAtPath(design, 'search').voiceSheet)) setOpen(true)
    else if (!onSearch) go({ page: 'search' })
  }
  return (
    <>
      <button
        type="button"
        className={css.voice}
        data-still={voice.animated === false || undefined}
        aria-label={texts('search.byVoice')}
        onClick={startSearch}
      >
        <Icon name="mic-outline" size={20} />
      </button>
      {isOpen && (
        <VoiceSheet
          onClose={() => setOpen(false)}
          onSearch={(query) => {
            setOpen(false)
            if (onSearch) onSearch(query)
            else go({ page: 'search', query })
          }}
        />
      )}
    </>
  )
}

/** Whether a design has a voice search sheet, which is saved as `true` or as an object with settings. */
function hasVoiceSheet(saved: unknown): boolean {
  if (saved === true) return true
  const settings = recordOrEmpty(saved)
  return Object.keys(settings).length > 0 && settings.enabled !== false
}

const LETTER_MS = 70
const PAUSE_MS = 1_600

interface VoiceSheetProps {
  onClose: () => void
  onSearch: (query: string) => void
}

/** The voice search sheet. The preview has no speech recognition, so example searches are typed out instead. */
function VoiceSheet({ onClose, onSearch }: VoiceSheetProps) {
  const { catalogue, design, texts } = useApp()
  const look = getRecordAtPath(design, 'search', 'voiceSheet')
  const suggestions = sortProducts(catalogue?.products ?? [], 'popularity', 'desc')
    .slice(0, 4)
    .map(({ name }) => name.toLowerCase())
  const typedText = useTypedSearches(suggestions)
  const surfaceColor = findFirstColor(look.backgroundColor, look.background)
  const accent = findFirstColor(look.accentColor, look.orbColor, look.color)
  const style = {
    '--orb': accent,
    backgroundColor: surfaceColor,
    color: ensureReadableColor(findFirstColor(look.textColor), surfaceColor, 4.5),
  } as CSSProperties
  return (
    <BottomSheet title={findFirstText(look.title, texts('voice.title'))} onClose={onClose}>
      <div className={css.sheet} style={style}>
        <span className={css.orb} data-style={parseChoice(look.animation ?? look.style, ['bars', 'pulse']) ?? 'orb'}>
          <Icon name="mic" size={38} />
        </span>
        <p className={css.heard} aria-live="polite">
          {typedText || '…'}
        </p>
        <p className={css.hint}>{findFirstText(look.hint, look.subtitle, texts('voice.hint'))}</p>
        <div className={css.ideas}>
          {suggestions.slice(0, 3).map((suggestion) => (
            <button key={suggestion} type="button" onClick={() => onSearch(suggestion)}>
              {suggestion}
            </button>
          ))}
        </div>
      </div>
    </BottomSheet>
  )
}

/** Returns example searches one after the other, letter by letter, as if somebody said them. */
function useTypedSearches(suggestions: readonly string[]): string {
  const [{ index, letterCount }, setProgress] = useState({ index: 0, letterCount: 0 })
  const search = suggestions[index % Math.max(suggestions.length, 1)] ?? ''
  useEffect(() => {
    const isDone = letterCount >= search.length
    const next = isDone ? { index: index + 1, letterCount: 0 } : { index, letterCount: letterCount + 1 }
    const timer = setTimeout(() => setProgress(next), isDone ? PAUSE_MS : LETTER_MS)
    return () => clearTimeout(timer)
  }, [index, letterCount, search])
  return search.slice(0, letterCount)
}
