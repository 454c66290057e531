import type { CSSProperties, ReactNode } from 'react'
import { LAYOUT_BOX_RULES, LAYOUT_PRESS_RULES, LAYOUT_TEXT_RULES } from '#shared/looks/section-layout'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import { targetOf } from '../app-routes'
import { createGradientStyle } from '../look/backdrop'
import {
  filterRecords,
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  parseNumberByRule,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { createTextStyle, toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { AnimatedText } from '../parts/animated-text'
import { Button } from '../parts/button'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { ScrollRow } from '../parts/scroll-row'
import css from './layout-block.module.css'
import type { SectionProps } from './section-context'
import { createBoxShadow } from './section-css'

const MAX_DEPTH = 8
const FLEX_VALUES = {
  start: 'flex-start',
  center: 'center',
  end: 'flex-end',
  stretch: 'stretch',
  between: 'space-between',
}
/** Screens that a tile can't open, so that an accidental tap never starts a payment. */
const BLOCKED_TILE_TARGETS = /checkout|payment|pay$|order(confirm|success)/i

/** A custom section: a tree of boxes, texts, pictures and buttons. */
export function LayoutBlock({ data }: SectionProps) {
  return <LayoutNode node={recordOrEmpty(data.root)} depth={1} />
}

function LayoutNode({ node, depth }: { node: JsonRecord; depth: number }) {
  if (depth > MAX_DEPTH) return null
  switch (node.type) {
    case 'Container':
      return <Container node={node} depth={depth} />
    case 'Text':
      return <Text node={node} />
    case 'Image':
      return <Image node={node} />
    case 'Button':
      return <ActionButton node={node} />
    case 'Icon':
      return (
        <Icon
          name={parseText(node.name)}
          size={parseNumber(node.size, 8, 200) ?? 22}
          color={parseColorString(node.color)}
        />
      )
    case 'Spacer':
      return <span style={{ flex: node.size ? 'none' : undefined, ...createSpacerStyle(node) }} />
    case 'Divider':
      return <hr className={css.divider} style={{ borderColor: parseColorString(node.color) }} />
    default:
      return null
  }
}

function createSpacerStyle(node: JsonRecord): CSSProperties {
  const size = parseNumber(node.size ?? node.height, 0, 400) ?? 12
  return { width: parseNumber(node.width, 0, 400) ?? size, height: size }
}

function Container({ node, depth }: { node: JsonRecord; depth: number }) {
  const getSurfaceStyle = useSurfaceStyle()
  const isRow = node.direction === 'row'
  const image = recordOrEmpty(node.backgroundImage)
  const imageUrl = parseMediaUrl(image.uri)
  const gradientStyle = createGradientStyle(node.gradient)
  const style: CSSProperties = {
    ...createBoxStyle(node),
    flexDirection: isRow ? 'row' : 'column',
    flexWrap: node.wrap === true ? 'wrap' : undefined,
    alignItems: FLEX_VALUES[parseChoice(node.align, LAYOUT_BOX_RULES.align.values) ?? 'stretch'],
    justifyContent: FLEX_VALUES[parseChoice(node.justify, LAYOUT_BOX_RULES.justify.values) ?? 'start'],
    gap: parseNumber(node.gap, 0, 80),
    padding: parseNumber(node.padding, 0, 80),
    minHeight: parseNumberByRule(node.minHeight, LAYOUT_BOX_RULES.minHeight),
    ...gradientStyle,
    ...getSurfaceStyle(parseColorString(node.backgroundColor) ?? gradientStyle.backgroundColor),
  }
  const children = filterRecords(node.children).map((child, index) => (
    <LayoutNode key={index} node={child} depth={depth + 1} />
  ))
  if (isRow && node.scroll === true) {
    return (
      <ScrollRow className={css.box} style={{ ...style, scrollPadding: style.padding }}>
        {children}
      </ScrollRow>
    )
  }
  return (
    <Tile node={node} className={css.box as string} style={style}>
      {imageUrl && (
        <>
          <Picture src={imageUrl} fit={image.fit === 'contain' ? 'contain' : 'cover'} className={css.under} />
          <span
            className={css.under}
            style={{ backgroundColor: parseColorString(image.overlayColor), ...createGradientStyle(image.overlay) }}
          />
        </>
      )}
      {children}
    </Tile>
  )
}

function Text({ node }: { node: JsonRecord }) {
  const lines = parseNumberByRule(node.lines, LAYOUT_TEXT_RULES.lines)
  const role = parseChoice(node.role, ['heading', 'price', 'label', 'button'])
  const style: CSSProperties = {
    ...createTextStyle(node),
    opacity: parseNumberByRule(node.opacity, LAYOUT_BOX_RULES.opacity),
    fontStyle: node.italic === true ? 'italic' : undefined,
    ...(lines && { display: '-webkit-box', overflow: 'hidden', WebkitBoxOrient: 'vertical', WebkitLineClamp: lines }),
  }
  return (
    <Tile node={node} className={`${css.text} ${role ? `type-${role}` : ''}`} style={style}>
      <AnimatedText text={parseText(node.text)} animation={node.animation} />
    </Tile>
  )
}

function Image({ node }: { node: JsonRecord }) {
  const overlay =
    typeof node.overlay === 'string'
      ? { backgroundColor: parseColorString(node.overlay) }
      : createGradientStyle(node.overlay)
  const height = parseNumber(node.height, 8, 1_200)
  const style: CSSProperties = {
    ...createBoxStyle(node),
    height: parseNumberByRule(node.aspectRatio, LAYOUT_BOX_RULES.aspectRatio) ? undefined : (height ?? 140),
  }
  return (
    <Tile node={node} className={css.image as string} style={style}>
      <Picture src={parseMediaUrl(node.uri)} fit={node.fit === 'contain' ? 'contain' : 'cover'} className={css.under} />
      {node.overlay !== undefined && <span className={css.under} style={overlay} />}
    </Tile>
  )
}

function ActionButton({ node }: { node: JsonRecord }) {
  const { go } = useApp()
  return (
    <Button
      className={css.action}
      look={{ backgroundColor: node.color, textColor: node.textColor, radius: node.radius }}
      style={{ fontSize: toRem(parseNumber(node.size, 10, 24)) }}
      onClick={() => go(targetOf(node.action))}
    >
      {parseText(node.label)}
    </Button>
  )
}

interface TileProps {
  node: JsonRecord
  className: string
  style: CSSProperties
  children: ReactNode
}

/** A box that opens its link when tapped or with the Enter key. Without a link, it is a plain box. */
function Tile({ node, className, style, children }: TileProps) {
  const { go } = useApp()
  const action = recordOrEmpty(node.action)
  const isBlocked = action.type === 'screen' && BLOCKED_TILE_TARGETS.test(parseText(action.target ?? action.id))
  const target = isBlocked ? null : targetOf(action)
  if (!target) {
    return (
      <div className={className} style={style}>
        {children}
      </div>
    )
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a tile may contain buttons, which a button element may not
    <div
      className={className}
      style={style}
      role="button"
      tabIndex={0}
      aria-label={parseText(action.name) || undefined}
      data-press={parseChoice(node.pressEffect, LAYOUT_PRESS_RULES.pressEffect.values) ?? 'scale'}
      onClick={(event) => {
        event.stopPropagation()
        go(target)
      }}
      onKeyDown={(event) => event.key === 'Enter' && event.target === event.currentTarget && go(target)}
    >
      {children}
    </div>
  )
}

/** Converts the size, position, border and shadow of a box or a picture to CSS. */
function createBoxStyle(node: JsonRecord): CSSProperties {
  const rotate = parseNumberByRule(node.rotate, LAYOUT_BOX_RULES.rotate)
  const flex = parseNumberByRule(node.flex, LAYOUT_BOX_RULES.flex)
  const percent = /^(\d{1,3}(\.\d+)?)%$/.exec(parseText(node.width))?.[1]
  return {
    width: percent ? `${Math.min(Number(percent), 100)}%` : parseNumber(node.width, 8, 1_200),
    flex: flex ? `${flex} 1 0` : undefined,
    aspectRatio: parseNumberByRule(node.aspectRatio, LAYOUT_BOX_RULES.aspectRatio),
    marginTop: parseNumberByRule(node.marginTop, LAYOUT_BOX_RULES.marginTop),
    marginLeft: parseNumberByRule(node.marginLeft, LAYOUT_BOX_RULES.marginLeft),
    rotate: rotate ? `${rotate}deg` : undefined,
    opacity: parseNumberByRule(node.opacity, LAYOUT_BOX_RULES.opacity),
    borderRadius: parseNumber(node.radius, 0, 200),
    borderWidth: parseNumber(node.borderWidth, 0, 12) ?? 0,
    borderStyle: 'solid',
    borderColor: parseColorString(node.borderColor) ?? 'var(--border)',
    boxShadow: createBoxShadow(node.shadow),
  }
}
