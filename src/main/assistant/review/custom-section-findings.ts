import { contrast, parseColor } from '#shared/colors'
import { isFiniteNumber } from '#shared/designer/values'
import { isRecord, type JsonRecord, listOrEmpty, toComparableText } from '#shared/records'
import { truncateText } from '#shared/truncate-text'
import { formatContrastRatio, photoTint } from '#theme/looks/rules/colors'
import {
  createErrorFinding,
  createWarningFinding,
  type FindingLocation,
  type ReviewFinding,
} from '#theme/looks/rules/finding'

/**
 * Finds unreadable text in a custom section. `surface` is the colour behind the node. If it is unknown (null), such as
 * on a photo, the node's own text is not checked.
 */
export function walkLayout(
  node: unknown,
  surface: string | null,
  location: FindingLocation,
  path = 'root',
): ReviewFinding[] {
  if (!isRecord(node)) return []
  const innerColor = getColorBehindChildren(node, surface)
  const findings: ReviewFinding[] = []
  if (isPhotoTile(node) && hasTextOnPhoto(node) && innerColor === null) {
    findings.push(createTextOnPhotoFinding(location, path))
  }
  if (surface !== null) findings.push(...textFindings(node, surface, location, path))
  findings.push(...buttonFindings(node, location))
  for (const [index, child] of listOrEmpty(node.children).entries()) {
    const childPath = `${path}/${toComparableText(node.type)}[${index}]`
    findings.push(...walkLayout(child, innerColor, location, childPath))
  }
  return findings
}

/** Returns the colour behind the children of a container. `surface` is the colour behind the container. */
function getColorBehindChildren(box: JsonRecord, surface: string | null): string | null {
  const { type, backgroundImage, gradient, backgroundColor } = box
  if (type !== 'Container') return surface
  if (isRecord(backgroundImage)) return photoTint(backgroundImage)
  // A gradient has no single colour to measure.
  if (isRecord(gradient)) return null
  return (parseColor(backgroundColor)?.alpha ?? 0) > 0.6 ? (backgroundColor as string) : surface
}

const isPhotoTile = ({ type, backgroundImage }: JsonRecord) => type === 'Container' && isRecord(backgroundImage)

/** Whether there is text directly on the photo, or in a box without a background colour. */
function hasTextOnPhoto({ children }: JsonRecord): boolean {
  const isText = (node: unknown) => isRecord(node) && node.type === 'Text'
  return listOrEmpty(children).some(
    (child) =>
      isText(child) ||
      (isRecord(child) &&
        child.type === 'Container' &&
        parseColor(child.backgroundColor) === null &&
        listOrEmpty(child.children).some(isText)),
  )
}

function createTextOnPhotoFinding(location: FindingLocation, path: string): ReviewFinding {
  return createWarningFinding(
    location,
    `Text sits straight on a photo (${path}) with no overlay, so it can disappear on a light part of the picture.`,
    'Give the tile backgroundImage.overlay {colors: ["rgba(0,0,0,0)", "rgba(0,0,0,0.6)"], angle: 180} (a dark fade under the words) or put the words on a caption bar with a backgroundColor.',
  )
}

function textFindings(node: JsonRecord, surface: string, location: FindingLocation, path: string): ReviewFinding[] {
  const { type, text, color, size } = node
  const minRatio = isFiniteNumber(size) && size >= 20 ? 3 : 4.5
  const ratio = type === 'Text' ? contrast(color, surface) : null
  if (ratio === null || ratio >= minRatio) return []
  return [
    createErrorFinding(
      location,
      `Text "${truncateText(toComparableText(text), 30)}" (${path}) is ${color} on ${surface}: contrast ${formatContrastRatio(ratio)} to 1, needs ${minRatio}.`,
      `Remove the colour from that text (it then takes the theme text colour) or set a light or dark colour that reads on ${surface}.`,
    ),
  ]
}

function buttonFindings({ type, label, color, textColor }: JsonRecord, location: FindingLocation): ReviewFinding[] {
  const ratio = type === 'Button' ? contrast(textColor, color) : null
  if (ratio === null || ratio >= 4.5) return []
  return [
    createErrorFinding(
      location,
      `Button "${toComparableText(label)}" label ${textColor} on ${color}: contrast ${formatContrastRatio(ratio)} to 1.`,
      'Use a label colour that reads on the button colour (white on deep colours, near-black on gold or light colours).',
    ),
  ]
}
