import { message, type TranslatableMessage, type UiText } from '#i18n/translate'
import type { HardwareAction } from '#shared/devices'

export interface HardwareMenuItem {
  label: UiText
  action: HardwareAction
  /** Confirmation for an action without a visible effect on the screen. */
  done?: TranslatableMessage
}

/** The hardware actions of a simulator, in menu order. */
export const HARDWARE_MENU_GROUPS: readonly {
  title: TranslatableMessage
  onlyFoldable?: true
  items: readonly HardwareMenuItem[]
}[] = [
  {
    title: message('Hinge'),
    onlyFoldable: true,
    items: [
      { label: message('Closed'), action: 'fold' },
      { label: message('Partially open'), action: 'halfOpen' },
      { label: message('Open flat'), action: 'unfold' },
    ],
  },
  {
    title: message('Buttons'),
    items: [
      { label: message('Volume up'), action: 'volumeUp' },
      { label: message('Volume down'), action: 'volumeDown' },
      { label: message('Siri'), action: 'siri' },
      { label: message('Shake'), action: 'shake', done: message('Shaken') },
      { label: message('Screenshot'), action: 'screenshot', done: message('Saved to Downloads') },
    ],
  },
  {
    title: message('Touch ID'),
    items: [
      { label: message('Enrolled on or off'), action: 'touchIdEnroll', done: message('Touch ID enrolment switched') },
      { label: message('Matching finger'), action: 'touchIdMatch' },
      { label: message('Non-matching finger'), action: 'touchIdNoMatch' },
    ],
  },
  {
    title: message('Settings'),
    items: [
      { label: message('Light or dark'), action: 'appearance' },
      { label: message('Increase contrast'), action: 'contrast' },
      { label: message('Larger text'), action: 'textBigger' },
      { label: message('Smaller text'), action: 'textSmaller' },
    ],
  },
  {
    title: message('Location'),
    items: [
      { label: 'Mumbai', action: 'locationMumbai', done: message('Location set') },
      { label: 'Apple Park', action: 'locationApplePark', done: message('Location set') },
      { label: 'London', action: 'locationLondon', done: message('Location set') },
      { label: message('No location'), action: 'locationClear', done: message('Location cleared') },
    ],
  },
]
