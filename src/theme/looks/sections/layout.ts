import { DesignError } from '#shared/design-error'
import { isColor, isFiniteNumber, isHttpsUrl, isInRange, isOneOf } from '#shared/designer/values'
import {
  LAYOUT_BOX_IMAGE_RULE,
  LAYOUT_BOX_RULES,
  LAYOUT_GRADIENT_RULE,
  LAYOUT_IMAGE_RULE,
  LAYOUT_PRESS_RULES,
  LAYOUT_TEXT_RULES,
} from '#shared/looks/section-layout'
import { isRecord, type JsonRecord, listOrEmpty, recordOrEmpty } from '#shared/records'
import { findValidationError, findValueProblem, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { LIMITS } from '../rules/limits'

/** Types of nodes in a custom section. */
export const LAYOUT_TYPES: readonly string[] = ['Container', 'Text', 'Image', 'Button', 'Spacer', 'Divider', 'Icon']

/** Types of targets that a tap in a custom section can open. */
export const ACTION_TYPES: readonly string[] = ['screen', 'product', 'category', 'link']

/** Matches screens that a tap on a tile may not open, so that an accidental tap never starts a payment. */
const TILE_BLOCKED_SCREEN = /checkout|payment|pay$|order(?:confirm|success)/i

/** The number of children of a container that are checked. */
const MAX_CHECKED_CHILDREN = 20

/** Throws for a custom section that the store app can't render as specified. `depth` is 1 for the root node. */
export function checkLayout(node: unknown, depth: number, path: string): void {
  const problem = nodeProblem(node, depth, path)
  if (problem !== null) throw new DesignError(problem)
}

function nodeProblem(node: unknown, depth: number, path: string): ValidationMessage {
  if (!isRecord(node)) return `${path} must be an object.`
  if (depth > LIMITS.maxLayoutDepth) return `A layout can be at most ${LIMITS.maxLayoutDepth} levels deep (at ${path}).`
  const { type } = node
  switch (type) {
    case 'Container':
      return containerProblem(node, depth, path) ?? tileProblem(node, path)
    case 'Text':
      return findValidationError(LAYOUT_TEXT_RULES, node, path, { messages: MESSAGES }) ?? tileProblem(node, path)
    case 'Image':
      return findValueProblem(LAYOUT_IMAGE_RULE, node, path, MESSAGES) ?? tileProblem(node, path)
    case 'Button':
      return buttonProblem(node.action, path)
    default:
      if (isOneOf(type, LAYOUT_TYPES)) return null
      return `${path}.type "${type}" is not allowed. Types: ${LAYOUT_TYPES.join(', ')} (no Video).`
  }
}

const MESSAGES: ValidationMessages = {
  enum: '{at} must be {either}.',
  settings: {
    rotate: '{at} must be between {min} and {max} degrees.',
    overlayColor: '{at} must be a colour.',
  },
  validators: {
    'backgroundImage.overlay': (overlay, path, { problems }) => {
      if (!checkGradientOk(overlay)) problems.push(`${path} must be a gradient { colors: [2 to 4 colours], angle }.`)
    },
    overlay: (overlay, path, { problems }) => {
      if (isColor(overlay) || checkGradientOk(overlay)) return
      problems.push(
        `${path} must be a colour such as rgba(0,0,0,0.35) or a gradient { colors: [2 to 4 colours], angle }.`,
      )
    },
  },
}

function containerProblem(node: JsonRecord, depth: number, path: string): ValidationMessage {
  const { gradient, backgroundImage, width, scroll, direction } = node
  const problemWith = (...keys: (keyof typeof LAYOUT_BOX_RULES)[]) =>
    findValidationError(LAYOUT_BOX_RULES, node, path, { keys, messages: MESSAGES })
  const problem =
    problemWith('align', 'justify', 'opacity', 'minHeight') ??
    (gradient === undefined ? null : boxGradientProblem(gradient, `${path}.gradient`)) ??
    childrenProblem(node.children, depth, path) ??
    problemWith('aspectRatio', 'flex') ??
    (backgroundImage === undefined ? null : boxPictureProblem(backgroundImage, `${path}.backgroundImage`))
  if (problem !== null) return problem
  // Colours and angle were checked above, so only the locations can be wrong here.
  if (gradient !== undefined && !checkGradientOk(gradient)) {
    return `${path}.gradient.locations must rise from 0 to 1, one per colour.`
  }
  if (width !== undefined && !isBoxWidth(width)) {
    return `${path}.width must be 8-1200 points or a percentage such as "48%".`
  }
  const isScrollingRow = scroll === true && direction === 'row'
  if (scroll !== undefined && !isScrollingRow) {
    return `${path}.scroll is only for a row (direction row): a horizontal strip of tiles.`
  }
  return problemWith('marginTop', 'marginLeft', 'rotate')
}

const boxGradientProblem = (gradient: unknown, path: string): ValidationMessage =>
  findValueProblem(LAYOUT_GRADIENT_RULE, gradient, path, {
    color: `${path} must be { colors: [2 to 4 colours], angle: 0-360 }.`,
  })

function childrenProblem(children: unknown, depth: number, path: string): ValidationMessage {
  if (!Array.isArray(children)) return null
  for (const [index, child] of children.slice(0, MAX_CHECKED_CHILDREN).entries()) {
    const problem = nodeProblem(child, depth + 1, `${path}.children[${index}]`)
    if (problem !== null) return problem
  }
  return null
}

const boxPictureProblem = (picture: unknown, path: string): ValidationMessage =>
  findValueProblem(LAYOUT_BOX_IMAGE_RULE, picture, path, {
    ...MESSAGES,
    https: `${path} must be { uri: https, fit: cover|contain, overlayColor, overlay: gradient }.`,
  })

/**
 * Validates the action of a button. Unlike a tile, a button may open any screen, since its label says where it leads.
 * The format of its action is stricter.
 */
function buttonProblem(action: unknown, path: string): ValidationMessage {
  const { type, target } = recordOrEmpty(action)
  if (!isOneOf(type, ACTION_TYPES) || typeof target !== 'string' || target === '') {
    return `${path}.action needs a type (screen, product, category, link) and a target.`
  }
  return type === 'link' && !isHttpsUrl(target) ? `${path}.action.target must be an https link.` : null
}

function tileProblem(node: JsonRecord, path: string): ValidationMessage {
  const { action, pressEffect } = node
  if (action !== undefined) checkTileAction(action, `${path}.action`)
  const problem = findValidationError(LAYOUT_PRESS_RULES, node, path, { messages: MESSAGES })
  if (problem !== null) return problem
  return pressEffect !== undefined && action === undefined
    ? `${path}.pressEffect needs an action (a tile with nothing to open should not look tappable).`
    : null
}

/** Throws for an invalid action of a whole tile: it must have a target, and must never open checkout or payment. */
function checkTileAction(action: unknown, path: string): void {
  const { type: requestedType, target: requestedTarget, id, name } = recordOrEmpty(action)
  const type = requestedType === 'url' ? 'link' : requestedType
  const target = requestedTarget === undefined ? id : requestedTarget
  if (!isOneOf(type, ACTION_TYPES) || !(isFiniteNumber(target) || (typeof target === 'string' && target !== ''))) {
    throw new DesignError(
      `${path} must be { type: category|product|screen|link, target } (category and product targets are ids from get_catalog).`,
    )
  }
  if (type === 'link' && !isHttpsUrl(target)) throw new DesignError(`${path}.target must be an https link.`)
  if (type === 'screen' && !isTileScreen(target)) {
    throw new DesignError(
      `${path}: a tile cannot open "${target}" (checkout and payment are never opened from a tile; use a screen name such as Wishlist or Categories).`,
    )
  }
  if (name !== undefined && !(typeof name === 'string' && name.length <= 80)) {
    throw new DesignError(`${path}.name must be the category name (up to 80 characters).`)
  }
}

function isTileScreen(target: unknown): boolean {
  return typeof target === 'string' && /^[a-z]\w{0,40}$/i.test(target) && !TILE_BLOCKED_SCREEN.test(target)
}

function isBoxWidth(width: unknown): boolean {
  if (typeof width !== 'string') return isInRange(width, 8, 1200)
  return /^\d{1,3}(?:\.\d+)?%$/.test(width) && Number.parseFloat(width) <= 100
}

/** Whether a gradient has 2 to 4 colours, and ascending `locations` if it has any. Equal locations make a hard edge. */
function checkGradientOk(gradient: unknown): boolean {
  if (findValueProblem(LAYOUT_GRADIENT_RULE, gradient, '', {}) !== null) return false
  const { colors, locations } = recordOrEmpty(gradient)
  return (
    locations === undefined ||
    (Array.isArray(locations) &&
      locations.length === listOrEmpty(colors).length &&
      locations.every((location, index) => isInRange(location, index === 0 ? 0 : locations[index - 1], 1)))
  )
}
