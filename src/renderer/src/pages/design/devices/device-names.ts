import { t } from '#i18n/translate'
import type { DeviceTarget } from '#shared/devices'

export const getDeviceName = (target: DeviceTarget): string =>
  target === 'ios' ? t('iOS Simulator') : t('Android Emulator')

/** Returns the name of the device for use within a sentence, such as "Stop the simulator?". */
export const getDeviceNoun = (target: DeviceTarget): string => (target === 'ios' ? t('simulator') : t('emulator'))
