import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/**
 * Gives a Linux computer what a merchant's has: a screen with a window manager, and a keychain. The keychain is always
 * one of our own, so that no test touches the developer's. With `own` the screen is a new one even where there is one.
 * Gives back the way to end all of it.
 */
export async function startScreen({ own = false } = {}) {
  const children = []
  const folder = mkdtempSync(join(tmpdir(), 'tessaly-screen-'))
  const end = () => {
    for (const child of children.splice(0).reverse()) child.kill()
    rmSync(folder, { recursive: true, force: true })
  }
  process.once('exit', end)
  if (process.platform !== 'linux') return end

  const start = (program, args, options = {}) => {
    const child = spawn(program, args, { stdio: ['pipe', 'pipe', 'ignore'], ...options })
    children.push(child)
    return child
  }
  const hasScreen = process.env.DISPLAY || process.env.WAYLAND_DISPLAY
  if (own || !hasScreen) {
    const number = await firstLine(
      start('Xvfb', ['-displayfd', '1', '-screen', '0', '1600x1000x24', '-nolisten', 'tcp']),
    )
    const manager = number && (await runs(start('openbox', [], { env: { ...process.env, DISPLAY: `:${number}` } })))
    if (manager) {
      process.env.DISPLAY = `:${number}`
      delete process.env.WAYLAND_DISPLAY
    } else if (!hasScreen) {
      end()
      throw new Error('There is no screen here. Install xvfb and openbox, or run this on a desktop.')
    }
  }

  const bus = await firstLine(start('dbus-daemon', ['--session', '--nofork', '--nopidfile', '--print-address']))
  if (!bus) return end
  process.env.DBUS_SESSION_BUS_ADDRESS = bus
  const keychain = start('gnome-keyring-daemon', ['--foreground', '--unlock', '--components=secrets'], {
    env: { ...process.env, XDG_DATA_HOME: folder, XDG_RUNTIME_DIR: folder },
  })
  keychain.stdin.end('\n')
  await runs(keychain)
  return end
}

/** The first line that a program prints; nothing when it is not there or ends. */
function firstLine(child) {
  return new Promise((resolve) => {
    child.once('error', () => resolve(''))
    child.once('exit', () => resolve(''))
    child.stdout.once('data', (data) => resolve(String(data).trim()))
  })
}

/** Whether a program that says nothing is still there after a moment. */
function runs(child) {
  return new Promise((resolve) => {
    child.once('error', () => resolve(false))
    child.once('exit', () => resolve(false))
    setTimeout(() => resolve(true), 300)
  })
}
