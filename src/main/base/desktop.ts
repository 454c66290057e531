import type { DesktopShell } from '../../shell/desktop'

let current: DesktopShell | null = null

/** Call once at start-up, before any module of the core uses `desktop`. */
export function setDesktop(desktop: DesktopShell): void {
  current = desktop
}

export function desktop(): DesktopShell {
  if (!current) throw new Error('desktop() was called before setDesktop().')
  return current
}
