import { useEffect, useEffectEvent } from 'react'
import { t } from '../../i18n/translate'
import { storeName } from '../../platform-names'
import { refreshTesting, refreshWaitingChanges } from '../../status'
import { useCurrentStoreId } from '../../stores/store-context'
import { useChat } from './chat-context'
import { type ReleaseResultItem, watchReleases } from './release-results'

/** Reports finished updates and submissions of the current store, in the chat and on the desktop. Renders nothing. */
export function SubmissionWatch() {
  const [storeId] = useCurrentStoreId()
  const { note } = useChat()
  const announce = useEffectEvent((ofStore: string, end: ReleaseResultItem) => {
    note(ofStore, end)
    showNotification(end)
    // What customers and testers can get has changed, and with it the tabs of the sidebar.
    void (end.kind === 'ota' ? refreshWaitingChanges(ofStore) : refreshTesting(ofStore))
  })
  useEffect(() => {
    if (storeId) return watchReleases(storeId, (end) => announce(storeId, end))
  }, [storeId])
  return null
}

function showNotification(end: ReleaseResultItem): void {
  const { title, body } = end.kind === 'ota' ? updateNews(end) : sendNews(end)
  try {
    const icon = document.querySelector<HTMLLinkElement>('link[rel=icon]')?.href
    const notification = new Notification(title, { body, silent: end.ok, icon })
    notification.onclick = () => window.focus()
  } catch {
    // The system shows no notifications; the chat has the news anyway.
  }
}

function updateNews({ ok, reason }: ReleaseResultItem) {
  return ok
    ? { title: t('Update published'), body: t('Customers get it the next time they open the app.') }
    : { title: t('The update failed'), body: reason || t('Open Tessaly-AI to see why and fix it.') }
}

function sendNews({ ok, isRefused, platform, version, reason }: Extract<ReleaseResultItem, { kind: 'submission' }>) {
  const store = storeName(platform)
  return ok
    ? {
        title: t('Sent to {store}', { store }),
        body: t('Build {version} is on its way. Apple and Google take a little while to process it.', { version }),
      }
    : {
        title: isRefused ? t('{store} rejected your app', { store }) : t('Sending to {store} failed', { store }),
        body: reason || t('Open Tessaly-AI to see why and fix it.'),
      }
}
