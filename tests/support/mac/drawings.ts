import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { type Display, SIMULATOR_MODELS, type Simulator, type XcodeState } from './xcode'

/** Renders the screen of a fake simulator: its settings as text, and a dot at the last touch. */
export async function renderSimulatorScreen({ deviceTypeIdentifier, name, settings }: Simulator) {
  const { degrees = 180 } = JSON.parse(settings.hinge ?? '{}')
  const displays = getDisplays(deviceTypeIdentifier)
  const { width, height, rotation } = (degrees === 0 ? displays[0] : displays.at(-1)) as Display
  const [background, textColor] = settings.appearance === 'dark' ? ['#16181d', '#eeeeee'] : ['#f4f1ea', '#222222']
  const lines = [name, ...Object.entries(settings).map(([setting, value]) => `${setting.split('.').at(-1)}: ${value}`)]
  const texts = lines.map((line, index) => `<text x="30" y="${110 + index * 26}">${asMarkup(line.slice(0, 44))}</text>`)
  const touch = JSON.parse(settings.touch ?? settings.tap ?? '{"x":-1,"y":-1}')
  // Screenshots of an unfolded phone are rotated.
  const transform = rotation === 270 ? `translate(0 ${height}) rotate(-90)` : ''
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <rect width="100%" height="100%" fill="${background}"/>
    <g transform="${transform}" fill="${textColor}" font-family="sans-serif" font-size="17">${texts.join('')}</g>
    <circle cx="${touch.x * width}" cy="${touch.y * height}" r="14" fill="#d0342c"/>
  </svg>`
  const { default: sharp } = await import('sharp')
  return sharp(Buffer.from(picture)).jpeg().toBuffer({ resolveWithObject: true })
}

/** Converts a page created by `createPdf` to a PNG. */
export async function convertPageToPng(pdf: string, width: number): Promise<Buffer> {
  const { default: sharp } = await import('sharp')
  const drawing = Buffer.from(pdf.slice(pdf.indexOf('<svg')))
  return sharp(drawing, { density: 216 }).resize({ width }).png().toBuffer()
}

/** Writes the files that Xcode uses to draw a simulator: a frame around each display, and a mask with its shape. */
export function writeDeviceFrames(folder: string, { devicetypes }: XcodeState): void {
  for (const { identifier, name, bundlePath } of devicetypes) {
    const displays = getDisplays(identifier).map((display, index) => {
      const [frame, mask] = [`${name.replaceAll(' ', '-')}-${index}`, `mask-${index}`]
      const chrome = join(folder, 'Developer/Library/DeviceKit/Chrome', `${frame}.devicechrome`)
      const sizing = { leftWidth: EDGE, topHeight: EDGE, rightWidth: EDGE, bottomHeight: EDGE }
      writeResource(chrome, 'chrome.json', JSON.stringify({ images: { sizing } }))
      writeResource(
        chrome,
        'PhoneComposite.pdf',
        createPdf(display.width + 2 * EDGE, display.height + 2 * EDGE, '#3b3f46'),
      )
      writeResource(bundlePath, `${mask}.pdf`, createPdf(display.width, display.height, '#000000'))
      return {
        displayType: 'integrated',
        chromeIdentifier: `com.apple.dt.devicekit.chrome.${frame}`,
        framebufferMaskIdentifier: mask,
        screenID: index,
        width: display.width * 3,
        height: display.height * 3,
        nativeRotation: display.rotation,
      }
    })
    writeResource(bundlePath, 'capabilities.plist', JSON.stringify({ capabilities: { displays } }))
  }
}

const EDGE = 18

function writeResource(bundle: string, name: string, content: string): void {
  const folder = join(bundle, 'Contents', 'Resources')
  mkdirSync(folder, { recursive: true })
  writeFileSync(join(folder, name), content)
}

function createPdf(width: number, height: number, fill: string): string {
  const shape = `<rect width="100%" height="100%" rx="56" fill="${fill}"/>`
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${shape}</svg>`
  return `/MediaBox [0 0 ${width} ${height}]\n${drawing}`
}

const getDisplays = (type: string): readonly Display[] =>
  SIMULATOR_MODELS[(type.split('.').at(-1) ?? '').replaceAll('-', ' ')] ?? []

const asMarkup = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
