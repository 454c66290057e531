import { spawn, spawnSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

/**
 * Starts a screen with a window manager and a keychain, which a Linux server may lack. The keychain is always a new
 * one, so that tests don't access the developer's. With `own`, the screen is new even if there already is one. Returns
 * a function that stops everything.
 */
export async function startScreen({ own = false } = {}) {
  const children = []
  const folder = mkdtempSync(join(tmpdir(), 'tessaly-screen-'))
  const stop = () => {
    for (const child of children.splice(0).reverse()) child.kill()
    rmSync(folder, { recursive: true, force: true })
  }
  process.once('exit', stop)
  if (process.platform !== 'linux') return stop

  const start = (program, args, options = {}) => {
    const child = spawn(program, args, { stdio: ['pipe', 'pipe', 'ignore'], ...options })
    children.push(child)
    return child
  }
  const hasScreen = process.env.DISPLAY || process.env.WAYLAND_DISPLAY
  if (own || !hasScreen) {
    const display = await startDisplay(start)
    if (display) {
      process.env.DISPLAY = display
      delete process.env.WAYLAND_DISPLAY
    } else if (!hasScreen) {
      stop()
      throw new Error('No display found. Install xvfb and openbox, or run this in a desktop session.')
    }
  }

  const busAddress = await waitForOutput(
    start('dbus-daemon', ['--session', '--nofork', '--nopidfile', '--print-address']),
  )
  if (!busAddress) return stop
  process.env.DBUS_SESSION_BUS_ADDRESS = busAddress
  const keychain = start('gnome-keyring-daemon', ['--foreground', '--unlock', '--components=secrets'], {
    env: { ...process.env, XDG_DATA_HOME: folder, XDG_RUNTIME_DIR: folder },
  })
  keychain.stdin.end('\n')
  await waitForBusName(keychain, 'org.freedesktop.secrets')
  return stop
}

/** Starts a virtual display with a window manager. Returns its name; null if one of the programs can't be started. */
async function startDisplay(start) {
  const xvfb = start('Xvfb', ['-displayfd', '1', '-screen', '0', '1600x1000x24', '-nolisten', 'tcp'])
  const displayNumber = await waitForOutput(xvfb)
  if (!displayNumber) return null
  const display = `:${displayNumber}`
  const env = { ...process.env, DISPLAY: display }
  const windowManager = start('openbox', ['--startup', 'echo ready'], { env })
  // Wait for the window manager: a window that opens earlier gets no focus.
  const isReady = await waitForOutput(windowManager, 'ready')
  return isReady ? display : null
}

/**
 * Resolves with a program's output once it contains `word`, by default after the first line. Resolves with an empty
 * string if the program is missing or exits first.
 */
function waitForOutput(child, word = '\n') {
  return new Promise((resolve) => {
    let text = ''
    child.once('error', () => resolve(''))
    child.once('exit', () => resolve(''))
    child.stdout.on('data', (data) => {
      text += data
      if (text.includes(word)) resolve(text.trim())
    })
  })
}

/**
 * Waits until a program has registered its name on the bus: an earlier request to this name would start another
 * instance.
 */
async function waitForBusName(child, name) {
  let isRunning = true
  for (const event of ['error', 'exit']) {
    child.once(event, () => {
      isRunning = false
    })
  }
  const query = ['--dest=org.freedesktop.DBus', '/org/freedesktop/DBus', 'org.freedesktop.DBus.NameHasOwner']
  const queryOwner = () => spawnSync('dbus-send', ['--session', '--print-reply', ...query, `string:${name}`])
  while (isRunning && /false/.test(queryOwner().stdout)) await wait(20)
}
