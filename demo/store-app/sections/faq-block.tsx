import { useState } from 'react'
import { choiceOf, colorOf, numberOf, recordsIn, textOf } from '../look/saved-values'
import { rem } from '../look/typography'
import { useSurface } from '../look/use-surface'
import { Icon } from '../parts/icon'
import css from './faq-block.module.css'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'

export function FAQBlock({ data }: SectionProps) {
  const surface = useSurface()
  const items = recordsIn(data.items).filter(({ question }) => textOf(question))
  const [open, setOpen] = useState<number[]>(() => [numberOf(data.defaultOpenIndex, -1, 20) ?? -1])
  const toggle = (index: number) => {
    const others = data.allowMultipleOpen === true ? open.filter((openIndex) => openIndex !== index) : []
    setOpen(open.includes(index) ? others : [...others, index])
  }
  if (items.length === 0) return null
  const icons = data.icon === 'plus' ? ['add', 'remove'] : ['chevron-down', 'chevron-up']
  return (
    <div className={css.section}>
      <SectionTitle
        text={data.title}
        style={{
          color: colorOf(data.titleColor),
          fontSize: rem(numberOf(data.titleFontSize, 12, 40)),
          textAlign: choiceOf(data.titleAlign, ['left', 'center', 'right']),
        }}
      />
      <div className={css.items} style={{ gap: numberOf(data.gap, 0, 40) }}>
        {items.map((item, index) => (
          <div
            key={index}
            className={css.item}
            style={{
              ...surface(data.backgroundColor),
              borderColor: data.showBorder === false ? 'transparent' : colorOf(data.borderColor),
              borderRadius: numberOf(data.borderRadius, 0, 40),
            }}
          >
            <button
              type="button"
              aria-expanded={open.includes(index)}
              style={{ color: colorOf(data.questionColor), fontSize: rem(numberOf(data.questionFontSize, 10, 30)) }}
              onClick={() => toggle(index)}
            >
              {textOf(item.question)}
              <Icon
                name={icons[open.includes(index) ? 1 : 0] as string}
                size={18}
                color={colorOf(data.iconColor) ?? 'var(--muted)'}
              />
            </button>
            <div className={css.answer} data-open={open.includes(index) || undefined}>
              <p style={{ color: colorOf(data.answerColor), fontSize: rem(numberOf(data.answerFontSize, 10, 30)) }}>
                {textOf(item.answer)}
              </p>
            </div>
          </div>
        ))}
      </div>
    </div>
  )
}
