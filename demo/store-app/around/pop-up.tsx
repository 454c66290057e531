import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import { targetOf } from '../app-routes'
import { findFirstText, getRecordAtPath, parseMediaUrl, recordOrEmpty, toEpochMs } from '../look/saved-values'
import { lowerCaseForSentence } from '../look/texts'
import { useSurfaceStyle } from '../look/use-surface'
import { Button } from '../parts/button'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { useCountdown } from '../parts/use-time-left'
import css from './pop-up.module.css'

/** The sale pop-up. Designs save its settings under several names, such as `text` and `message`, so each is tried. */
export function SalePopUp({ onClose }: { onClose: () => void }) {
  const { go, language, texts, theme } = useApp()
  const getSurfaceStyle = useSurfaceStyle()
  const banner = getRecordAtPath(theme, 'screens', 'saleBanner')
  const picture = [banner.imageUrl, banner.image, banner.src, banner.backgroundImage].map(parseMediaUrl).find(Boolean)
  const title = findFirstText(banner.title, banner.heading)
  const text = findFirstText(banner.subtitle, banner.text, banner.message, banner.description)
  const target = targetOf(banner) ?? targetOf(recordOrEmpty(banner.action))
  const timeLeft = useCountdown(parseSaleEnd(banner))
  const openTarget = () => {
    onClose()
    go(target)
  }
  return (
    <div className={css.shade} onPointerDown={(event) => event.target === event.currentTarget && onClose()}>
      <div
        className={css.popUp}
        role="dialog"
        aria-modal="true"
        aria-label={title || texts('banner.offer')}
        style={getSurfaceStyle(banner.backgroundColor, banner.textColor)}
      >
        {picture && <Picture src={picture} className={css.picture} alt={title} />}
        <div className={css.words}>
          {title && <h2 className="type-heading">{title}</h2>}
          {text && <p>{text}</p>}
          {!timeLeft.isOver && (
            <p className={css.clock}>
              {timeLeft.days > 0 &&
                `${timeLeft.days} ${lowerCaseForSentence(texts('blocks.countdown.days'), language)} `}
              {[timeLeft.hours, timeLeft.minutes, timeLeft.seconds]
                .map((amount) => String(amount).padStart(2, '0'))
                .join(':')}
            </p>
          )}
          <Button
            look={{ backgroundColor: banner.buttonColor, textColor: banner.buttonTextColor }}
            onClick={openTarget}
          >
            {findFirstText(banner.ctaText, banner.buttonText, banner.cta, texts('blocks.shopNow'))}
          </Button>
        </div>
        <button type="button" className={css.close} aria-label={texts('common.close')} onClick={onClose}>
          <Icon name="close" size={20} />
        </button>
      </div>
    </div>
  )
}

/** Returns the end of the sale as a timestamp, after which the pop-up no longer opens; undefined if there is none. */
export const parseSaleEnd = ({ endsAt, endAt, endDate }: JsonRecord) => toEpochMs(endsAt ?? endAt ?? endDate)
