import { type JsonRecord, nonEmptyStringOrNull, recordOrEmpty, unwrapData } from '#shared/records'
import { settings } from '../base/settings'
import { tessly } from '../service/client'
import { getStoreApiPath } from './access'

const COULD_NOT_READ = 'could not read'

/** Loads a store's settings for email, WhatsApp, Expo, maintenance mode and "Notify me", and lists what is missing. */
export async function readStoreSettings(storeId: string) {
  const basePath = getStoreApiPath(storeId)
  // Return null for a setting that can't be loaded, because the others are still useful.
  const read = (path: string): Promise<JsonRecord | null> =>
    tessly.get(path).then(
      (response) => recordOrEmpty(unwrapData(response)),
      () => null,
    )
  const [emailConfig, whatsappStatus, expoStatus, store, notifyMe] = await Promise.all([
    read(`${basePath}/email-config`),
    read(`${basePath}/whatsapp-status`),
    read(`${basePath}/expo-status`),
    read(basePath),
    read(`/push-notifications/${encodeURIComponent(storeId)}/notify-me`),
  ])
  const email = emailConfig && parseEmailConfig(emailConfig)
  const expo = expoStatus && {
    connected: expoStatus.connected === true,
    account: nonEmptyStringOrNull(recordOrEmpty(expoStatus.expo).accountName),
  }

  const todo: string[] = []
  if (email && !email.ownServerConnected) {
    todo.push(
      `No email server of the merchant's own is connected: shoppers' sign-in codes and other emails go out from Tessaly's shared sender (${email.from ?? settings.TSL_SENDER_EMAIL}). A store that wants its own sender name should connect its SMTP server in Store settings.`,
    )
  }
  if (expo && !expo.connected) {
    todo.push(
      'No Expo account is connected, so the app cannot be built until one is (Store settings, Expo build account).',
    )
  }

  return {
    email: email ?? COULD_NOT_READ,
    whatsapp: whatsappStatus ? { connected: whatsappStatus.configured === true } : COULD_NOT_READ,
    expo: expo ?? COULD_NOT_READ,
    maintenance: { on: recordOrEmpty(store?.store).maintenanceMode === true },
    notifyMe: { on: notifyMe?.enabled === true },
    todo,
  }
}

function parseEmailConfig({ mode, smtp, managed }: JsonRecord) {
  const { configured, from } = recordOrEmpty(smtp)
  const ownServerConnected = mode === 'CUSTOM_SMTP' && configured === true
  return {
    mode: nonEmptyStringOrNull(mode) ?? 'MANAGED',
    ownServerConnected,
    from: nonEmptyStringOrNull(ownServerConnected ? from : recordOrEmpty(managed).fromEmail),
  }
}
