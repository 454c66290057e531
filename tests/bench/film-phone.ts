import { chmodSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'

export const VIDEO_FRAMES_PER_SECOND = 30

/**
 * Creates a fake Android SDK, whose only phone plays a video in a loop. Each frame is preceded by the time when it was
 * sent, in a NAL unit that decoders skip: 00 00 00 01 06 and the milliseconds as digits.
 */
export function createVideoPhone() {
  const folder = mkdtempSync(join(tmpdir(), 'film-phone-'))
  const videoPath = join(folder, 'film.json')
  const program = `#!${process.execPath}
const command = process.argv.slice(2).join(' ')
const outputs = {
  '-list-avds': 'Film',
  devices: 'List of devices attached\\nemulator-5554\\tdevice',
  'avd name': 'Film',
  boot_completed: '1',
  'wm size': 'Physical size: 1080x2400',
}
const knownCommand = Object.keys(outputs).find((end) => command.endsWith(end))
if (knownCommand) console.log(outputs[knownCommand])
else if (command.includes('screenrecord')) {
  const frames = JSON.parse(require('node:fs').readFileSync(${JSON.stringify(videoPath)}, 'utf8'))
  let count = 0
  setInterval(() => {
    const timestamp = Buffer.from('\\0\\0\\0\\x01\\x06' + (performance.timeOrigin + performance.now()))
    process.stdout.write(Buffer.concat([timestamp, Buffer.from(frames[count++ % frames.length], 'base64')]))
  }, ${1_000 / VIDEO_FRAMES_PER_SECOND})
}`
  for (const path of ['platform-tools/adb', 'emulator/emulator']) {
    mkdirSync(dirname(join(folder, path)), { recursive: true })
    writeFileSync(join(folder, path), program)
    chmodSync(join(folder, path), 0o755)
  }
  return {
    environment: { ANDROID_HOME: folder },
    /** Sets the frames of the video, as H.264 with start codes in base64. The first one must be a key frame. */
    play: (frames: string[]) => writeFileSync(videoPath, JSON.stringify(frames)),
    remove: () => rmSync(folder, { recursive: true, force: true }),
  }
}
