import { type CSSProperties, type ReactNode, useState } from 'react'
import type { JsonRecord } from '../../../../src/shared/records'
import { colorOf, recordOf, textOf } from '../../look/settings'
import { Icon } from '../../parts/icon'
import css from './content.module.css'

export interface ContentPart {
  id: string
  title: string
  icon?: string
  body: ReactNode
}

interface ContentProps {
  parts: ContentPart[]
  look: JsonRecord
  titleStyle: CSSProperties
  bodyStyle: CSSProperties
}

/** What there is to read about a product: all open, folded, or behind tabs. */
export function Content({ parts, look, titleStyle, bodyStyle }: ContentProps) {
  const [chosen, setChosen] = useState(parts[0]?.id)
  const accordion = recordOf(look.accordion)
  const tabs = recordOf(look.tabs)
  const isFolded = look.mode === 'accordion'
  if (look.mode === 'tabs') {
    return (
      <div className={css.content}>
        <div className={css.tabs} role="tablist" data-style={textOf(tabs.style) || 'underline'}>
          {parts.map(({ id, title }) => (
            <button
              key={id}
              type="button"
              role="tab"
              aria-selected={id === chosen}
              style={{ color: colorOf(id === chosen ? tabs.activeColor : tabs.color) }}
              onClick={() => setChosen(id)}
            >
              {title}
            </button>
          ))}
        </div>
        <div className={css.body} style={bodyStyle}>
          {parts.find(({ id }) => id === chosen)?.body}
        </div>
      </div>
    )
  }
  if (!isFolded) {
    return (
      <div className={css.content}>
        {parts.map(({ id, title, body }) => (
          <section key={id} className={css.open}>
            <h3 className="type-heading" style={titleStyle}>
              {title}
            </h3>
            <div className={css.body} style={bodyStyle}>
              {body}
            </div>
          </section>
        ))}
      </div>
    )
  }
  const { openByDefault } = accordion
  const isOpen = (id: string, index: number) =>
    openByDefault === 'all' ||
    (Array.isArray(openByDefault) ? openByDefault.includes(id) : openByDefault !== 'none' && index === 0)
  return (
    <div className={css.content}>
      {parts.map(({ id, title, icon, body }, index) => (
        <details
          key={id}
          open={isOpen(id, index)}
          name={accordion.single === true ? 'content' : undefined}
          className={css.fold}
        >
          <summary className="type-heading" style={{ ...titleStyle, color: colorOf(accordion.headerColor) }}>
            {icon && <Icon name={icon} size={19} />}
            <span>{title}</span>
            <Icon name={accordion.icon === 'plus' ? 'add' : 'chevron-down'} size={18} />
          </summary>
          <div className={css.body} style={bodyStyle}>
            {body}
          </div>
        </details>
      ))}
    </div>
  )
}
