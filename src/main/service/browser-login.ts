import { randomBytes, randomInt, timingSafeEqual } from 'node:crypto'
import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'

const LOGIN_TIMEOUT_MS = 600_000
/** Maximum length of the callback's body, in characters. */
const MAX_BODY = 16_384
const MAX_WRONG_CODES = 4

export interface BrowserLogin {
  /** URL of the sign-in page, for the merchant's browser. */
  pageUrl: string
  /** Six digits that only our window shows. The merchant types them into the sign-in page. */
  code: string
  /** Resolves to the merchant's token, or to null if the sign-in fails, times out or is cancelled. */
  token: Promise<string | null>
  cancel(): void
}

/** Starts a local server, to which the sign-in page sends the merchant's token. */
export async function startBrowserLogin(webUrl: string): Promise<BrowserLogin> {
  const state = randomBytes(24).toString('base64url')
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  // Imported on demand, because the fonts are large, and merchants who are signed in don't need them.
  const { SIGN_IN_FONT_CSS } = await import('./sign-in-fonts')
  const renderPage = createPageRenderer(SIGN_IN_FONT_CSS)

  const server = createServer()
  let isOver = false
  let resolveToken: (token: string | null) => void
  const token = new Promise<string | null>((resolve) => {
    resolveToken = resolve
  })
  // Ends the sign-in. Later calls have no effect, because a promise settles only once.
  const finish = (receivedToken: string | null) => {
    isOver = true
    server.close()
    resolveToken(receivedToken)
  }

  let wrongCodeCount = 0
  server.on('request', (request, response) => {
    const respond = (status: number, html = '') => {
      response.writeHead(status, { 'Content-Type': 'text/html; charset=utf-8', Connection: 'close' }).end(html)
    }
    if (request.method !== 'POST' || request.url !== '/callback') return respond(404)
    readForm(request, (form) => {
      const receivedToken = form.get('token')
      // The secret `state` prevents other websites from signing the merchant in with a token of their own.
      if (isOver || !isEqual(form.get('state') ?? '', state) || !receivedToken) {
        return respond(400, renderPage('Sign-in link expired', 'Start the sign-in again from the Tessaly-AI app.'))
      }
      // The code proves that the person who signs in can see our window.
      if (!isEqual((form.get('code') ?? '').replace(/[^0-9]/g, ''), code)) {
        wrongCodeCount++
        if (wrongCodeCount <= MAX_WRONG_CODES) {
          const retryText = 'Go back, check the 6 digits shown in the Tessaly-AI window, and try again.'
          return respond(400, renderPage('That code is not right', retryText))
        }
        const cancelledText = 'Too many wrong codes. Start the sign-in again from the Tessaly-AI app.'
        respond(400, renderPage('Sign-in cancelled', cancelledText))
        return finish(null)
      }
      respond(200, renderPage('You’re signed in', 'You can close this tab and go back to Tessaly-AI.'))
      finish(receivedToken)
    })
  })

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(0, '127.0.0.1', resolve)
  })

  const timer = setTimeout(() => finish(null), LOGIN_TIMEOUT_MS)
  void token.then(() => clearTimeout(timer))

  const { port } = server.address() as AddressInfo
  const pageUrl = `${webUrl.replace(/\/$/, '')}/desktop-auth?port=${port}&state=${encodeURIComponent(state)}&code=1`
  return { pageUrl, code, token, cancel: () => finish(null) }
}

/** Reads the form data of a request. Closes the connection if there is too much. */
function readForm(request: IncomingMessage, onForm: (form: URLSearchParams) => void): void {
  let body = ''
  request.setEncoding('utf8')
  request.on('data', (chunk: string) => {
    body += chunk
    if (body.length > MAX_BODY) request.destroy()
  })
  request.on('end', () => onForm(new URLSearchParams(body)))
}

/** Compares in constant time, to prevent timing attacks. */
function isEqual(actual: string, expected: string): boolean {
  const [a, b] = [Buffer.from(actual), Buffer.from(expected)]
  return a.length === b.length && timingSafeEqual(a, b)
}

const LOGO = `<svg viewBox="3 3 26 26" fill="currentColor" aria-hidden="true"><path d="M6 3h5.2v7.6a4.1 4.1 0 0 1-8.2 \
0V6a3 3 0 0 1 3-3ZM20.8 3H26a3 3 0 0 1 3 3v4.6a4.1 4.1 0 0 1-8.2 0ZM12.4 3h7.2v23a3 3 0 0 1-3 3h-1.2a3 3 0 0 1-3-3Z"/></svg>`

/** Returns a function that renders result pages in the style of the service's website. */
const createPageRenderer = (fonts: string) => (title: string, text: string) =>
  `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="color-scheme" content="light dark">
<title>${title}</title>
<style>
  ${fonts}
  :root { --page: #f7f6f4; --surface: #fff; --fg: #171717; --muted: #666; --line: #e4e2de }
  @media (prefers-color-scheme: dark) {
    :root { --page: #141414; --surface: #1f1f1f; --fg: #f5f5f5; --muted: #b4b4b4; --line: #333 }
  }
  body {
    display: grid; place-items: center; min-height: 100vh; margin: 0; background: var(--page); color: var(--fg);
    font: 400 15px/1.55 Inter, system-ui, sans-serif;
  }
  main {
    box-sizing: border-box; width: min(440px, 100% - 40px); padding: 36px; border: 1px solid var(--line);
    border-radius: 20px; background: var(--surface); text-align: center;
  }
  h1 { margin: 0 0 8px; font: 560 28px/1.2 Fraunces, Georgia, serif; letter-spacing: -0.015em }
  p { margin: 0; color: var(--muted) }
  svg { width: 32px; margin-bottom: 16px }
</style>
<main>
${LOGO}
<h1>${title}</h1>
<p>${text}</p>
</main>
</html>
`
