import { useState } from 'react'
import { filterRecords, parseChoice, parseColorString, parseNumber, parseText } from '../look/saved-values'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import css from './faq-block.module.css'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'

export function FAQBlock({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const items = filterRecords(data.items).filter(({ question }) => parseText(question))
  const [openIndexes, setOpenIndexes] = useState<number[]>(() => [parseNumber(data.defaultOpenIndex, -1, 20) ?? -1])
  const toggle = (index: number) => {
    if (openIndexes.includes(index)) setOpenIndexes(openIndexes.filter((openIndex) => openIndex !== index))
    else setOpenIndexes(data.allowMultipleOpen === true ? [...openIndexes, index] : [index])
  }
  if (items.length === 0) return null
  const [openIcon, closeIcon] = data.icon === 'plus' ? ['add', 'remove'] : ['chevron-down', 'chevron-up']
  return (
    <div className={css.section}>
      <SectionTitle
        text={data.title}
        style={{
          color: parseColorString(data.titleColor),
          fontSize: toRem(parseNumber(data.titleFontSize, 12, 40)),
          textAlign: parseChoice(data.titleAlign, ['left', 'center', 'right']),
        }}
      />
      <div className={css.items} style={{ gap: parseNumber(data.gap, 0, 40) }}>
        {items.map((item, index) => (
          <div
            key={index}
            className={css.item}
            style={{
              ...getSurfaceStyle(data.backgroundColor),
              borderColor: data.showBorder === false ? 'transparent' : parseColorString(data.borderColor),
              borderRadius: parseNumber(data.borderRadius, 0, 40),
            }}
          >
            <button
              type="button"
              aria-expanded={openIndexes.includes(index)}
              style={{
                color: parseColorString(data.questionColor),
                fontSize: toRem(parseNumber(data.questionFontSize, 10, 30)),
              }}
              onClick={() => toggle(index)}
            >
              {parseText(item.question)}
              <Icon
                name={openIndexes.includes(index) ? closeIcon : openIcon}
                size={18}
                color={parseColorString(data.iconColor) ?? 'var(--muted)'}
              />
            </button>
            <div className={css.answer} data-open={openIndexes.includes(index) || undefined}>
              <p
                style={{
                  color: parseColorString(data.answerColor),
                  fontSize: toRem(parseNumber(data.answerFontSize, 10, 30)),
                }}
              >
                {parseText(item.answer)}
              </p>
            </div>
          </div>
        ))}
      </div>
    </div>
  )
}
