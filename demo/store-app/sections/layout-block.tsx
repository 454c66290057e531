import type { CSSProperties, ReactNode } from 'react'
import { LAYOUT_BOX, LAYOUT_TEXT, LAYOUT_TILE } from '#shared/looks/section-layout'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import { gradientStyle } from '../look/backdrop'
import { choiceOf, colorOf, mediaOf, numberOf, recordOr, recordsIn, sizeOf, textOf } from '../look/saved-values'
import { rem, textStyle } from '../look/typography'
import { useSurface } from '../look/use-surface'
import { AnimatedText } from '../parts/animated-text'
import { Button } from '../parts/button'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { ScrollRow } from '../parts/scroll-row'
import { targetOf } from '../places'
import css from './layout-block.module.css'
import type { SectionProps } from './section-context'
import { shadowOf } from './section-css'

const MAX_DEPTH = 8
const PLACES = { start: 'flex-start', center: 'center', end: 'flex-end', stretch: 'stretch', between: 'space-between' }
/** Screens that a tile can't open, so that an accidental tap never starts a payment. */
const BLOCKED_TILE_TARGETS = /checkout|payment|pay$|order(confirm|success)/i

/** A custom section: a tree of boxes, texts, pictures and buttons. */
export function LayoutBlock({ data }: SectionProps) {
  return <LayoutNode node={recordOr(data.root)} depth={1} />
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
      return <Icon name={textOf(node.name)} size={numberOf(node.size, 8, 200) ?? 22} color={colorOf(node.color)} />
    case 'Spacer':
      return <span style={{ flex: node.size ? 'none' : undefined, ...createSpacerStyle(node) }} />
    case 'Divider':
      return <hr className={css.divider} style={{ borderColor: colorOf(node.color) }} />
    default:
      return null
  }
}

function createSpacerStyle(node: JsonRecord): CSSProperties {
  const size = numberOf(node.size ?? node.height, 0, 400) ?? 12
  return { width: numberOf(node.width, 0, 400) ?? size, height: size }
}

function Container({ node, depth }: { node: JsonRecord; depth: number }) {
  const surface = useSurface()
  const isRow = node.direction === 'row'
  const image = recordOr(node.backgroundImage)
  const source = mediaOf(image.uri)
  const fill = gradientStyle(node.gradient)
  const style: CSSProperties = {
    ...boxStyle(node),
    flexDirection: isRow ? 'row' : 'column',
    flexWrap: node.wrap === true ? 'wrap' : undefined,
    alignItems: PLACES[choiceOf(node.align, LAYOUT_BOX.align.values) ?? 'stretch'],
    justifyContent: PLACES[choiceOf(node.justify, LAYOUT_BOX.justify.values) ?? 'start'],
    gap: numberOf(node.gap, 0, 80),
    padding: numberOf(node.padding, 0, 80),
    minHeight: sizeOf(node.minHeight, LAYOUT_BOX.minHeight),
    ...fill,
    ...surface(colorOf(node.backgroundColor) ?? fill.backgroundColor),
  }
  const children = recordsIn(node.children).map((child, index) => (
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
      {source && (
        <>
          <Picture src={source} fit={image.fit === 'contain' ? 'contain' : 'cover'} className={css.under} />
          <span
            className={css.under}
            style={{ backgroundColor: colorOf(image.overlayColor), ...gradientStyle(image.overlay) }}
          />
        </>
      )}
      {children}
    </Tile>
  )
}

function Text({ node }: { node: JsonRecord }) {
  const lines = sizeOf(node.lines, LAYOUT_TEXT.lines)
  const role = choiceOf(node.role, ['heading', 'price', 'label', 'button'])
  const style: CSSProperties = {
    ...textStyle(node),
    opacity: sizeOf(node.opacity, LAYOUT_BOX.opacity),
    fontStyle: node.italic === true ? 'italic' : undefined,
    ...(lines && { display: '-webkit-box', overflow: 'hidden', WebkitBoxOrient: 'vertical', WebkitLineClamp: lines }),
  }
  return (
    <Tile node={node} className={`${css.text} ${role ? `type-${role}` : ''}`} style={style}>
      <AnimatedText text={textOf(node.text)} animation={node.animation} />
    </Tile>
  )
}

function Image({ node }: { node: JsonRecord }) {
  const overlay =
    typeof node.overlay === 'string' ? { backgroundColor: colorOf(node.overlay) } : gradientStyle(node.overlay)
  const height = numberOf(node.height, 8, 1_200)
  const style: CSSProperties = {
    ...boxStyle(node),
    height: sizeOf(node.aspectRatio, LAYOUT_BOX.aspectRatio) ? undefined : (height ?? 140),
  }
  return (
    <Tile node={node} className={css.image as string} style={style}>
      <Picture src={mediaOf(node.uri)} fit={node.fit === 'contain' ? 'contain' : 'cover'} className={css.under} />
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
      style={{ fontSize: rem(numberOf(node.size, 10, 24)) }}
      onClick={() => go(targetOf(node.action))}
    >
      {textOf(node.label)}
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
  const action = recordOr(node.action)
  const isLocked = action.type === 'screen' && BLOCKED_TILE_TARGETS.test(textOf(action.target ?? action.id))
  const target = isLocked ? null : targetOf(action)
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
      aria-label={textOf(action.name) || undefined}
      data-press={choiceOf(node.pressEffect, LAYOUT_TILE.pressEffect.values) ?? 'scale'}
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
function boxStyle(node: JsonRecord): CSSProperties {
  const rotate = sizeOf(node.rotate, LAYOUT_BOX.rotate)
  const flex = sizeOf(node.flex, LAYOUT_BOX.flex)
  const percent = /^(\d{1,3}(\.\d+)?)%$/.exec(textOf(node.width))?.[1]
  return {
    width: percent ? `${Math.min(Number(percent), 100)}%` : numberOf(node.width, 8, 1_200),
    flex: flex ? `${flex} 1 0` : undefined,
    aspectRatio: sizeOf(node.aspectRatio, LAYOUT_BOX.aspectRatio),
    marginTop: sizeOf(node.marginTop, LAYOUT_BOX.marginTop),
    marginLeft: sizeOf(node.marginLeft, LAYOUT_BOX.marginLeft),
    rotate: rotate ? `${rotate}deg` : undefined,
    opacity: sizeOf(node.opacity, LAYOUT_BOX.opacity),
    borderRadius: numberOf(node.radius, 0, 200),
    borderWidth: numberOf(node.borderWidth, 0, 12) ?? 0,
    borderStyle: 'solid',
    borderColor: colorOf(node.borderColor) ?? 'var(--border)',
    boxShadow: shadowOf(node.shadow),
  }
}
