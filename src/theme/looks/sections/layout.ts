import { DesignError } from '#shared/design-error'
import { inRange, isColor, isHttpsAddress, isNumber, isOneOf } from '#shared/designer/values'
import { isRecord, type JsonRecord, recordOr } from '#shared/records'
import { choiceProblem, type Problem, rangeProblem } from '../rules/problems'
import { LIMITS } from '../rules/tables'

/** What a custom section is built of. */
export const LAYOUT_TYPES: readonly string[] = ['Container', 'Text', 'Image', 'Button', 'Spacer', 'Divider', 'Icon']

/** What a tap can open. */
export const ACTION_TYPES: readonly string[] = ['screen', 'product', 'category', 'link']

/** The screens that a whole tile may never open, so that a picture tapped by accident never starts a payment. */
const TILE_BLOCKED_SCREEN = /checkout|payment|pay$|order(?:confirm|success)/i

/**
 * Refuses a custom section that the store app would not draw as written. Callers hand over the root with depth 1. Of a
 * box's children only the first 20 are tested.
 */
export function checkLayout(node: unknown, depth: number, path: string): void {
  const problem = nodeProblem(node, depth, path)
  if (problem !== null) throw new DesignError(problem)
}

function nodeProblem(node: unknown, depth: number, path: string): Problem {
  if (!isRecord(node)) return `${path} must be an object.`
  if (depth > LIMITS.maxLayoutDepth) return `A layout can be at most ${LIMITS.maxLayoutDepth} levels deep (at ${path}).`
  const { type } = node
  switch (type) {
    case 'Container':
      return containerProblem(node, depth, path) ?? tileProblem(node, path)
    case 'Text':
      return textProblem(node, path) ?? tileProblem(node, path)
    case 'Image':
      return imageProblem(node, path) ?? tileProblem(node, path)
    case 'Button':
      return buttonProblem(node.action, path)
    default:
      if (isOneOf(type, LAYOUT_TYPES)) return null
      return `${path}.type "${type}" is not allowed. Types: ${LAYOUT_TYPES.join(', ')} (no Video).`
  }
}

function containerProblem(node: JsonRecord, depth: number, path: string): Problem {
  return (
    choiceProblem(node, 'align', ['start', 'center', 'end', 'stretch'], path) ??
    choiceProblem(node, 'justify', ['start', 'center', 'end', 'between'], path) ??
    rangeProblem(node, 'opacity', 0, 1, path) ??
    rangeProblem(node, 'minHeight', 0, 600, path) ??
    boxGradientProblem(node.gradient, path) ??
    childrenProblem(node.children, depth, path) ??
    proportionProblem(node, path) ??
    backgroundImageProblem(node.backgroundImage, path) ??
    // Colours and angle passed above, so only the places can be at fault here.
    (node.gradient === undefined || isGradient(node.gradient)
      ? null
      : `${path}.gradient.locations must rise from 0 to 1, one per colour.`) ??
    boxPlaceProblem(node, path)
  )
}

function boxGradientProblem(gradient: unknown, path: string): Problem {
  if (gradient === undefined) return null
  if (!isRecord(gradient) || !hasGradientColors(gradient)) {
    return `${path}.gradient must be { colors: [2 to 4 colours], angle: 0-360 }.`
  }
  return rangeProblem(gradient, 'angle', 0, 360, `${path}.gradient`)
}

function childrenProblem(children: unknown, depth: number, path: string): Problem {
  if (!Array.isArray(children)) return null
  for (const [index, child] of children.slice(0, 20).entries()) {
    const problem = nodeProblem(child, depth + 1, `${path}.children[${index}]`)
    if (problem !== null) return problem
  }
  return null
}

function backgroundImageProblem(picture: unknown, path: string): Problem {
  if (picture === undefined) return null
  if (!isRecord(picture) || !isHttpsAddress(picture.uri)) {
    return `${path}.backgroundImage must be { uri: https, fit: cover|contain, overlayColor, overlay: gradient }.`
  }
  const { overlayColor, overlay } = picture
  const problem = choiceProblem(picture, 'fit', ['cover', 'contain'], `${path}.backgroundImage`)
  if (problem !== null) return problem
  if (overlayColor !== undefined && !isColor(overlayColor)) {
    return `${path}.backgroundImage.overlayColor must be a colour.`
  }
  if (overlay !== undefined && !isGradient(overlay)) {
    return `${path}.backgroundImage.overlay must be a gradient { colors: [2 to 4 colours], angle }.`
  }
  return null
}

function boxPlaceProblem(node: JsonRecord, path: string): Problem {
  const { width, scroll, direction, rotate } = node
  if (width !== undefined && !isBoxWidth(width)) {
    return `${path}.width must be 8-1200 points or a percentage such as "48%".`
  }
  if (scroll !== undefined && !(scroll === true && direction === 'row')) {
    return `${path}.scroll is only for a row (direction row): a horizontal strip of tiles.`
  }
  const problem = rangeProblem(node, 'marginTop', -120, 120, path) ?? rangeProblem(node, 'marginLeft', -120, 120, path)
  if (problem !== null) return problem
  return rotate === undefined || inRange(rotate, -15, 15) ? null : `${path}.rotate must be between -15 and 15 degrees.`
}

function textProblem(node: JsonRecord, path: string): Problem {
  return (
    rangeProblem(node, 'letterSpacing', -2, 12, path) ??
    choiceProblem(node, 'textTransform', ['none', 'uppercase', 'lowercase', 'capitalize'], path) ??
    rangeProblem(node, 'opacity', 0, 1, path) ??
    rangeProblem(node, 'lines', 1, 6, path)
  )
}

function imageProblem(node: JsonRecord, path: string): Problem {
  const { uri, overlay } = node
  if (!isHttpsAddress(uri)) return `${path}.uri must be an https URL.`
  const problem = choiceProblem(node, 'fit', ['cover', 'contain'], path)
  if (problem !== null) return problem
  if (overlay !== undefined && !isColor(overlay) && !isGradient(overlay)) {
    return `${path}.overlay must be a colour such as rgba(0,0,0,0.35) or a gradient { colors: [2 to 4 colours], angle }.`
  }
  return proportionProblem(node, path)
}

function proportionProblem(node: JsonRecord, path: string): Problem {
  return rangeProblem(node, 'aspectRatio', 0.25, 4, path) ?? rangeProblem(node, 'flex', 0, 12, path)
}

/** A button says what it does, so it may open any screen; its action is stricter in form than that of a tile. */
function buttonProblem(action: unknown, path: string): Problem {
  const { type, target } = recordOr(action)
  if (!isOneOf(type, ACTION_TYPES) || typeof target !== 'string' || target === '') {
    return `${path}.action needs a type (screen, product, category, link) and a target.`
  }
  return type === 'link' && !isHttpsAddress(target) ? `${path}.action.target must be an https link.` : null
}

function tileProblem(node: JsonRecord, path: string): Problem {
  const { action, pressEffect } = node
  const problem =
    (action === undefined ? null : tileActionProblem(action, `${path}.action`)) ??
    choiceProblem(node, 'pressEffect', ['none', 'scale', 'dim'], path)
  if (problem !== null) return problem
  return pressEffect !== undefined && action === undefined
    ? `${path}.pressEffect needs an action (a tile with nothing to open should not look tappable).`
    : null
}

/** A tap on a whole tile must open something, and must never start a payment. */
function tileActionProblem(action: unknown, path: string): Problem {
  const { type: given, id, target = id, name } = recordOr(action)
  const type = given === 'url' ? 'link' : given
  if (!isOneOf(type, ACTION_TYPES) || !(isNumber(target) || (typeof target === 'string' && target !== ''))) {
    return `${path} must be { type: category|product|screen|link, target } (category and product targets are ids from get_catalog).`
  }
  if (type === 'link' && !isHttpsAddress(target)) return `${path}.target must be an https link.`
  if (type === 'screen' && !isTileScreen(target)) {
    return `${path}: a tile cannot open "${target}" (checkout and payment are never opened from a tile; use a screen name such as Wishlist or Categories).`
  }
  if (name !== undefined && !(typeof name === 'string' && name.length <= 80)) {
    return `${path}.name must be the category name (up to 80 characters).`
  }
  return null
}

function isTileScreen(target: unknown): boolean {
  return typeof target === 'string' && /^[a-z]\w{0,40}$/i.test(target) && !TILE_BLOCKED_SCREEN.test(target)
}

function isBoxWidth(width: unknown): boolean {
  if (typeof width !== 'string') return inRange(width, 8, 1200)
  return /^\d{1,3}(?:\.\d+)?%$/.test(width) && Number.parseFloat(width) <= 100
}

function hasGradientColors(gradient: JsonRecord): gradient is JsonRecord & { colors: string[] } {
  const { colors } = gradient
  return Array.isArray(colors) && inRange(colors.length, 2, 4) && colors.every(isColor)
}

/** A gradient of 2 to 4 colours; its places, when given, rise from 0 to 1, and two equal ones make a hard edge. */
function isGradient(gradient: unknown): boolean {
  if (!isRecord(gradient) || !hasGradientColors(gradient)) return false
  const { colors, angle, locations } = gradient
  if (angle !== undefined && !inRange(angle, 0, 360)) return false
  if (locations === undefined) return true
  return (
    Array.isArray(locations) &&
    locations.length === colors.length &&
    locations.every((place, at) => inRange(place, at === 0 ? 0 : locations[at - 1], 1))
  )
}
