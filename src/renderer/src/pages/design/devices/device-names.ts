import { t } from '#i18n/translate'
import type { DevicePlatform } from '#shared/devices'

export const getDeviceName = (target: DevicePlatform): string =>
  target === 'ios' ? t('iOS Simulator') : t('Android Emulator')

/** Returns the name of the device for use within a sentence, such as "Stop the simulator?". */
export const getDeviceNoun = (target: DevicePlatform): string => (target === 'ios' ? t('simulator') : t('emulator'))
