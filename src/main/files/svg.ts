import { createRequire } from 'node:module'
import { runProgramWithBinaryOutput } from '../base/programs'
import { createNamedQueues } from '../base/queues'

/**
 * Minimum length of a rendered SVG's longer side, in pixels. Most SVGs declare the size of a small icon, but are sharp
 * at any size.
 */
const MIN_EDGE = 1_600
/** Maximum length of a rendered SVG's longer side, in pixels, which is also the maximum for uploads. */
const MAX_EDGE = 2_400
/** Memory limit of the child process in bytes, nearly twice what the largest SVG with a dozen filters needs. */
const MAX_MEMORY = 600_000_000
/**
 * Maximum number of SVGs processed in parallel. Parallel processing speeds up the Media library, which may show fifty
 * icons: starting a process for an icon takes longer than rendering the icon.
 */
const MAX_PARALLEL = 3

/**
 * Runs in a child process, which kills itself if it uses too much memory, because rendering can't be interrupted. The
 * density sets the size: an SVG has its declared size at 72 dpi, and sharp accepts up to 100,000 dpi.
 */
const RENDER_SCRIPT = `
const [, decoder, output, minEdge, maxEdge, maxPixels, maxMemory] = process.argv
setInterval(() => process.memoryUsage.rss() > maxMemory && process.kill(process.pid, 'SIGKILL'), 50).unref()
const sharp = require(decoder)
require('node:stream/consumers').buffer(process.stdin).then(async (source) => {
  const { width, height } = await sharp(source, { limitInputPixels: false }).metadata()
  if (output === 'size') return process.stdout.write(JSON.stringify({ width, height }))
  if (width * height > maxPixels) throw new Error('Too large')
  const edge = Math.max(width, height)
  const density = Math.min((72 * Math.min(Math.max(edge, minEdge), maxEdge)) / edge, 72_000)
  process.stdout.write(await sharp(source, { density }).png({ compressionLevel: 1 }).toBuffer())
})`

/**
 * Whether data is an SVG: compressed, or text that begins with a tag. Doesn't look for `<svg`, because drawing programs
 * may write pages of comments before it.
 */
export const mayBeSvg = (source: Uint8Array): boolean =>
  (source[0] === 0x1f && source[1] === 0x8b) ||
  /^(?:\u00ef\u00bb\u00bf)?\s*(?:<|$)/.test(Buffer.from(source.subarray(0, 1_000)).toString('latin1'))

/** Renders an SVG as PNG. Throws if the SVG declares more than `maxPixels`, or needs too much time or memory. */
export const renderSvg = (source: Uint8Array, maxPixels: number): Promise<Uint8Array> =>
  runScript(source, 'draw', maxPixels)

/** Returns the size that an SVG declares, in pixels. */
export const getSvgSize = async (source: Uint8Array): Promise<{ width: number; height: number }> =>
  JSON.parse((await runScript(source, 'size')).toString())

const queueRendering = createNamedQueues()
let renderCount = 0

/** Runs the script in a child process, since an SVG of 500 bytes can take hours to render, or use up all memory. */
function runScript(source: Uint8Array, output: 'draw' | 'size', maxPixels = 0): Promise<Buffer> {
  const sharpPath = createRequire(import.meta.url).resolve('sharp')
  const args = ['-e', RENDER_SCRIPT, sharpPath, output, MIN_EDGE, MAX_EDGE, maxPixels, MAX_MEMORY].map(String)
  renderCount += 1
  return queueRendering(String(renderCount % MAX_PARALLEL), async () => {
    const { code, stdout } = await runProgramWithBinaryOutput(process.execPath, args, { input: source })
    if (code !== 0) throw new Error('The drawing is broken, or takes too much time or memory.')
    return stdout
  })
}
