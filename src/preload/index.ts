import type { GuestViewEvent } from '#shared/guest-views'
import { interceptNewWindows } from '../shell/new-windows'
import { createTesslyApi } from './api'
import { connectToCore } from './connection'
import { createListenerRegistry } from './listeners'
import { startLocalStorageBackup } from './storage-backup'

const pushListeners = createListenerRegistry<unknown>()
const guestListeners = createListenerRegistry<GuestViewEvent>()
const { sendMessage, sendWithResponse } = connectToCore((message) => {
  if (message.type === 'push') pushListeners.call(message.channel, message.payload)
  else if (message.type === 'guest') guestListeners.call(message.name, message.event)
  else document.querySelector('link[rel=icon]')?.setAttribute('href', message.url)
})

window.tessly = createTesslyApi(
  // Send the arguments as an array-like object, since JSON turns undefined items of an array into null.
  (channel, args, ifLost) =>
    sendWithResponse((id) => ({ type: 'request', id, channel, args: { ...args, length: args.length } }), ifLost),
  pushListeners.add,
)
window.tesslyGuests = {
  run: (name, script) => sendWithResponse((id) => ({ type: 'guest', id, name, ask: 'run', script })),
  reload: async (name) => void (await sendWithResponse((id) => ({ type: 'guest', id, name, ask: 'reload' }))),
  capture: async (name) => String(await sendWithResponse((id) => ({ type: 'guest', id, name, ask: 'capture' }))),
  onEvent: guestListeners.add,
}

startLocalStorageBackup((items) => sendMessage({ type: 'stored', items }))

const darkScheme = matchMedia('(prefers-color-scheme: dark)')
const sendColorScheme = () => sendMessage({ type: 'colours', dark: darkScheme.matches })
darkScheme.addEventListener('change', sendColorScheme)
sendColorScheme()

let resizeTimer = 0
addEventListener('resize', () => {
  clearTimeout(resizeTimer)
  resizeTimer = window.setTimeout(() => sendMessage({ type: 'resized' }), 300)
})

// The window only ever shows this page. Report other URLs to the core, which may open them in another program.
interceptNewWindows((url) => sendMessage({ type: 'newWindow', url }))
window.navigation?.addEventListener('navigate', (event) => {
  // Allow downloads, which don't leave the page.
  if (event.downloadRequest !== null) return
  const { origin, pathname } = new URL(event.destination.url)
  if (origin + pathname === location.origin + location.pathname) return
  event.preventDefault()
  sendMessage({ type: 'leave', url: event.destination.url })
})
// Reject files that are dropped outside a drop zone: the browser would open them in place of the page.
for (const type of ['dragover', 'drop'] as const) {
  addEventListener(type, (event) => {
    if (event.defaultPrevented) return
    event.preventDefault()
    if (event.dataTransfer) event.dataTransfer.dropEffect = 'none'
  })
}
