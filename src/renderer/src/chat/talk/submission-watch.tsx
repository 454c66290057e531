import { useEffect, useEffectEvent } from 'react'
import { t } from '#i18n/translate'
import { storeName } from '../../platform-names'
import { useCurrentStoreId } from '../../stores/store-context'
import { useChat } from './chat-context'
import { type ReleaseResultItem, watchReleases } from './release-results'

/** Announces finished updates and submissions of the current store, in the chat and on the desktop. Renders nothing. */
export function SubmissionWatch() {
  const [storeId] = useCurrentStoreId()
  const { note } = useChat()
  const announce = useEffectEvent((resultStoreId: string, result: ReleaseResultItem) => {
    note(resultStoreId, result)
    showNotification(result)
  })
  useEffect(() => {
    if (storeId) return watchReleases(storeId, (result) => announce(storeId, result))
  }, [storeId])
  return null
}

function showNotification(result: ReleaseResultItem): void {
  const { title, body } = result.kind === 'ota' ? describeUpdate(result) : describeSubmission(result)
  try {
    const icon = document.querySelector<HTMLLinkElement>('link[rel=icon]')?.href
    const notification = new Notification(title, { body, silent: result.ok, icon })
    notification.onclick = () => window.focus()
  } catch {
    // The system doesn't allow notifications; the chat shows the result anyway.
  }
}

function describeUpdate({ ok, reason }: ReleaseResultItem) {
  return ok
    ? { title: t('Update published'), body: t('Customers get it the next time they open the app.') }
    : { title: t('The update failed'), body: reason || t('Open Tessaly-AI to see why and fix it.') }
}

function describeSubmission({ ok, platform, version, reason }: Extract<ReleaseResultItem, { kind: 'submission' }>) {
  const store = storeName(platform)
  if (ok) {
    return {
      title: t('Sent to {store}', { store }),
      body: t('Build {version} is on its way. Apple and Google take a little while to process it.', { version }),
    }
  }
  return {
    title: t('Sending to {store} failed', { store }),
    body: reason || t('Open Tessaly-AI to see why and fix it.'),
  }
}
