import type { StateFolder } from './state-folder'

/** A store's own mail server and WhatsApp connection. Passwords and tokens are accepted but never stored. */
interface Connections {
  smtp: { host: string; port: number; from: string; fromName: string } | null
  ownServer: boolean
  whatsapp: { sendUrl: string; templateLang: string } | null
}

export type GetConnections = ReturnType<typeof openConnections>

export function openConnections(folder: StateFolder) {
  return ({ id }: { id: string }) =>
    folder.saved<Connections>(`stores/${id}/connections`, () => ({ smtp: null, ownServer: false, whatsapp: null }))
}
