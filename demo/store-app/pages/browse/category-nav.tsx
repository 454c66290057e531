/*
 * Draws a selector for the store's categories from loosely typed design settings. The hook merges
 * the app-wide settings with those of the current page and returns null if there is nothing to
 * show; the component takes the merged record, checks its values and passes them to the stylesheet
 * as variables and data attributes. The caller owns the selection, and an undefined id stands for
 * the "All" entry.
 */
import type { CSSProperties } from 'react'
import type { JsonRecord } from '../../../../src/shared/records'
import { useApp, usePlace } from '../../app-context'
import { readableOn } from '../../look/palette'
import { choiceOf, colorOf, numberOf, recordAt, recordOf } from '../../look/settings'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import css from './category-nav.module.css'

const STYLES = ['tabs', 'pills', 'rounded-image', 'cards', 'grid', 'list'] as const
const WITH_PICTURES = new Set(['rounded-image', 'cards', 'grid', 'list'])
/**
 * Styles that are not listed here fall back to "filled".
 */
const INDICATORS: Record<string, string> = { tabs: 'underline', 'rounded-image': 'outline', grid: 'outline' }

/** A page's category selector: the design of the whole app with the page's own over it. */
export function useCategoryNav(): JsonRecord | null {
  const { design } = useApp()
  const { page } = usePlace()
  const all = recordOf(design.categoryNav)
  const own = recordAt(design, 'pages', page, 'categoryNav')
  // Colours are merged separately because a plain spread would replace the whole record. If the
  // app sets text and border and the page sets text alone, the result has the page's text colour
  // and the app's border.
  const nav: JsonRecord = { ...all, ...own, colors: { ...recordOf(all.colors), ...recordOf(own.colors) } }
  // Without any settings in either place there is no selector, so callers must handle null.
  return nav.enabled === false || Object.keys({ ...all, ...own }).length === 0 ? null : nav
}

interface CategoryNavProps {
  nav: JsonRecord
  chosen: string | undefined
  onChoose: (id: string | undefined) => void
}

/** Moves between the store's categories. */
export function CategoryNav({ nav, chosen, onChoose }: CategoryNavProps) {
  const { catalogue, texts } = useApp()
  const style = choiceOf(nav.style, STYLES) ?? 'pills'
  // The design's own choice comes first, then the default of the style: "tabs" gives "underline",
  // "pills" gives "filled".
  const indicator = choiceOf(nav.indicator, ['underline', 'filled', 'outline']) ?? INDICATORS[style] ?? 'filled'
  const hasPictures = typeof nav.showImages === 'boolean' ? nav.showImages : WITH_PICTURES.has(style)
  const colors = recordOf(nav.colors)
  const fill = colorOf(colors.selectedBackground)
  // Undefined entries are left out by React, so the stylesheet's own values apply to them.
  const variables = {
    '--gap': `${numberOf(nav.gap, 0, 32) ?? (style === 'tabs' ? 20 : 10)}px`,
    '--columns': Math.round(numberOf(nav.columns, 2, 5) ?? 4),
    '--nav-fill': fill,
    '--nav-on-fill': colorOf(colors.selectedText) ?? (fill && readableOn(fill)),
    '--nav-mark': colorOf(colors.indicator),
    '--nav-border': colorOf(colors.border),
    '--nav-picture': colorOf(colors.imageBackground),
    backgroundColor: colorOf(colors.background),
    color: colorOf(colors.text),
  } as CSSProperties
  // The "All" entry does not depend on the catalogue, so it shows while the categories are still
  // loading.
  const entries = [
    ...(nav.showAll === false ? [] : [{ id: undefined, name: texts('common.all'), picture: undefined }]),
    ...(catalogue?.categories ?? []).map(({ id, name, image }) => ({ id, name, picture: image.src })),
  ]
  return (
    <nav
      className={css.nav}
      aria-label="Categories"
      style={variables}
      data-style={style}
      data-mark={indicator}
      data-size={choiceOf(nav.size, ['small', 'large'])}
      data-shape={
        choiceOf(nav.shape, ['circle', 'rounded', 'squircle']) ??
        (style === 'rounded-image' || style === 'pills' ? 'circle' : 'rounded')
      }
      data-sticky={nav.sticky !== false || undefined}
    >
      {entries.map(({ id, name, picture }) => (
        <button
          key={id ?? 'all'}
          type="button"
          aria-current={id === chosen ? 'true' : undefined}
          aria-label={name}
          ref={(button) => {
            // This inline ref is a new function on every render, so React calls it again each time
            // and the row follows a changed selection. React also calls it with null, which the
            // function below accepts.
            if (id === chosen) centre(button)
          }}
          onClick={() => onChoose(id)}
        >
          {hasPictures &&
            (picture ? (
              <Picture src={picture} className={css.picture} />
            ) : (
              <i className={css.picture}>
                <Icon name="apps-outline" size={22} />
              </i>
            ))}
          {nav.showLabels !== false && <span>{name}</span>}
        </button>
      ))}
    </nav>
  )
}

/** Brings the chosen one into view without moving the page. */
function centre(button: HTMLElement | null): void {
  // Scrolls the row alone. For a button 80 wide at offset 300 in a row 360 wide, left becomes 300
  // - (360 - 80) / 2 = 160, which puts the button's middle at 180, half the row.
  const row = button?.parentElement
  if (button && row) row.scrollTo?.({ left: button.offsetLeft - (row.clientWidth - button.offsetWidth) / 2 })
}
