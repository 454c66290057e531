import { existsSync } from 'node:fs'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { DeviceBezel } from '#shared/devices'
import {
  filterRecords,
  isRecord,
  type JsonRecord,
  nonEmptyStringOrNull,
  recordOrEmpty,
  tryParseJson,
} from '#shared/records'
import { readSimctlList } from './simctl'
import { run } from './tools'

// Loads the device frame that Apple's Simulator draws around the screen. Xcode has no API for this, but each device
// type refers to a PDF of the frame, with the widths of its borders, and a PDF of the screen's shape.

interface Size {
  width: number
  height: number
}

const RENDER_TIMEOUT_MS = 30_000
const SCALE = 3
const MAX_RATIO_DIFFERENCE = 0.005

/** Cached frames by device type. Simultaneous calls share a promise, because rendering takes a moment. */
const chromes = new Map<string, Promise<DeviceBezel | null>>()

/** Returns the device frame around a simulator's screen; null if Xcode has none or it can't be read. */
export async function iosChrome(udid: string): Promise<DeviceBezel | null> {
  const runtimes = Object.values(recordOrEmpty(recordOrEmpty(tryParseJson(await readSimctlList('devices'))).devices))
  const simulator = runtimes.flatMap(filterRecords).find((device) => device.udid === udid)
  const type = nonEmptyStringOrNull(simulator?.deviceTypeIdentifier)
  if (!type) return null
  const cached = chromes.get(type)
  if (cached) return cached
  const loading = load(type)
    .catch(() => null)
    .then((chrome) => {
      // Don't cache a failure: Xcode may still be downloading the device type.
      if (!chrome) chromes.delete(type)
      return chrome
    })
  chromes.set(type, loading)
  return loading
}

/** Loads the frame of a device type. For a foldable, `others` contains the frames of its other displays. */
async function load(typeId: string): Promise<DeviceBezel | null> {
  const types = filterRecords(recordOrEmpty(tryParseJson(await readSimctlList('devicetypes'))).devicetypes)
  const bundle = nonEmptyStringOrNull(types.find(({ identifier }) => identifier === typeId)?.bundlePath)
  if (!bundle) return null
  const resources = join(bundle, 'Contents', 'Resources')
  const displays = framedDisplays(await plist(join(resources, 'capabilities.plist')))
  if (displays.length === 0) {
    // Devices with a single display name its frame in another file.
    const { chromeIdentifier, framebufferMask } = await plist(join(resources, 'profile.plist'))
    return frameFor(resources, chromeIdentifier, framebufferMask)
  }
  const [main, ...others] = await Promise.all(displays.map((display) => chromeOfDisplay(resources, display)))
  if (!main) return null
  const framed = others.filter((other) => other !== null)
  return { ...main, ...(framed.length > 0 && { others: framed }) }
}

/** Returns the displays that have a frame. A foldable has several. */
function framedDisplays(capabilities: JsonRecord): JsonRecord[] {
  return filterRecords(recordOrEmpty(capabilities.capabilities).displays).filter(
    ({ displayType, chromeIdentifier, framebufferMaskIdentifier }) =>
      displayType === 'integrated' && chromeIdentifier && framebufferMaskIdentifier,
  )
}

async function chromeOfDisplay(resources: string, display: JsonRecord): Promise<DeviceBezel | null> {
  const chrome = await frameFor(resources, display.chromeIdentifier, display.framebufferMaskIdentifier)
  const [width, height] = [Number(display.width), Number(display.height)]
  const pixels = width && height ? { pixels: { width, height } } : {}
  const [screenID, rotation] = [Number(display.screenID ?? 0), Number(display.nativeRotation ?? 0)]
  return chrome && { ...chrome, screenID, ...pixels, rotation }
}

/**
 * Loads the images of a display's frame (`chromeId`) and of its screen's shape (`maskId`). Null if a file is missing or
 * the two don't match.
 */
async function frameFor(resources: string, chromeId: unknown, maskId: unknown): Promise<DeviceBezel | null> {
  const maskFile = join(resources, `${maskId}.pdf`)
  if (!nonEmptyStringOrNull(maskId) || !existsSync(maskFile)) return null
  const folder = await findChromeFolder(chromeId)
  if (!folder) return null
  const description = recordOrEmpty(JSON.parse(await readFile(join(folder, 'chrome.json'), 'utf8')))
  const { composite } = recordOrEmpty(description.images)
  const frameFile = join(folder, `${nonEmptyStringOrNull(composite) ?? 'PhoneComposite'}.pdf`)
  if (!existsSync(frameFile)) return null

  const [size, maskSize] = await Promise.all([pdfSize(frameFile), pdfSize(maskFile)])
  const screen = size && maskSize && screenRect(description, size, maskSize)
  if (!screen) return null
  const [frame, mask] = await Promise.all([render(frameFile, size.width), render(maskFile, screen.width)])
  return frame && mask ? { ...size, screen, frame, mask } : null
}

/** Returns the screen's position within the frame; null if the frame and the screen's mask don't match. */
export function screenRect(description: JsonRecord, frame: Size, mask: Size): DeviceBezel['screen'] | null {
  const { sizing } = recordOrEmpty(description.images)
  if (!isRecord(sizing)) return null
  const { leftWidth = 0, topHeight = 0, rightWidth = 0, bottomHeight = 0 } = sizing
  const [x, y] = [Number(leftWidth), Number(topHeight)]
  const width = frame.width - x - Number(rightWidth)
  const height = frame.height - y - Number(bottomHeight)
  // Some masks are drawn at twice the size, so only the aspect ratio has to match.
  const isMatching =
    width > 0 && height > 0 && Math.abs(mask.width / mask.height - width / height) <= MAX_RATIO_DIFFERENCE
  return isMatching ? { x, y, width, height } : null
}

/** Returns the folder with the PDF of a frame. */
async function findChromeFolder(identifier: unknown): Promise<string | undefined> {
  const name = chromeName(identifier)
  if (!name) return undefined
  return (await chromeDirs())
    .map((parent) => join(parent, `${name}.devicechrome`, 'Contents', 'Resources'))
    .find((folder) => existsSync(join(folder, 'chrome.json')))
}

/** Returns the end of a frame's identifier: "phone15" for `com.apple.dt.devicekit.chrome.phone15`. */
const chromeName = (identifier: unknown): string | undefined => /\.chrome\.([\w-]+)$/.exec(String(identifier))?.[1]

/** Returns the folders that can contain frames. */
async function chromeDirs(): Promise<string[]> {
  const { code, stdout } = await run('xcode-select', ['-p'])
  const xcodeDirs = code === 0 && stdout.trim() ? [join(stdout.trim(), 'Library', 'DeviceKit', 'Chrome')] : []
  return ['/Library/Developer/DeviceKit/Chrome', ...xcodeDirs]
}

/** Parses a property list with `plutil`. Returns an empty object on failure, as on any system but macOS. */
async function plist(file: string): Promise<JsonRecord> {
  const { code, stdout } = await run('plutil', ['-convert', 'json', '-o', '-', file])
  return code === 0 ? recordOrEmpty(tryParseJson(stdout)) : {}
}

/** Returns the page size of a PDF in points. Apple's PDFs contain their `MediaBox` as plain text. */
async function pdfSize(file: string): Promise<Size | null> {
  const mediaBox = /MediaBox\s*\[\s*([\d.-]+)\s+([\d.-]+)\s+([\d.-]+)\s+([\d.-]+)\s*\]/
  const [, left = 0, bottom = 0, right = 0, top = 0] = (mediaBox.exec(await readFile(file, 'latin1')) ?? []).map(Number)
  const size = { width: Math.round(right - left), height: Math.round(top - bottom) }
  return size.width > 0 && size.height > 0 ? size : null
}

/** Renders a PDF as a PNG data URL. Uses `sips`, which keeps transparency. */
async function render(file: string, width: number): Promise<string | null> {
  const folder = await mkdtemp(join(tmpdir(), 'tessly-chrome-'))
  try {
    const pngFile = join(folder, 'out.png')
    const args = ['-s', 'format', 'png', '--resampleWidth', String(Math.round(width * SCALE)), file, '--out', pngFile]
    const { code } = await run('sips', args, { timeoutMs: RENDER_TIMEOUT_MS })
    if (code !== 0 || !existsSync(pngFile)) return null
    return `data:image/png;base64,${await readFile(pngFile, 'base64')}`
  } finally {
    await rm(folder, { recursive: true, force: true })
  }
}
