import type { Desktop } from '../../shell/desktop'

let current: Desktop | null = null

/** Start-up hands the desktop over once; every module of the core asks for it here. */
export function setDesktop(desktop: Desktop): void {
  current = desktop
}

export function desktop(): Desktop {
  if (!current) throw new Error('The desktop is not there yet.')
  return current
}
