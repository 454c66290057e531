import { type Account, getFullName } from '../accounts'
import { html } from './html'
import { renderSitePage } from './layout'

interface SignIn {
  account: Account
  others: Account[]
  /** Port on which the application receives the submitted form. `state` is sent along unchanged. */
  port: number
  state: string
  token: string
}

/**
 * The sign-in page. Its form posts directly to the application on this computer. If the code is wrong, the merchant
 * sees the application's error and comes back to this page to correct it.
 */
export function renderSignInPage({ account, others, port, state, token }: SignIn) {
  const accountLinks = others.map((other, index) => {
    const query = new URLSearchParams({ port: String(port), state, code: '1', account: other.id })
    return html`${index > 0 && ' · '}<a href="/desktop-auth?${query.toString()}">Continue as ${getFullName(other)}</a>`
  })
  return renderSitePage({
    title: 'Sign in to Tessaly-AI',
    styles: STYLES,
    script: SCRIPT,
    body: html`<form class="card" method="post" action="http://127.0.0.1:${port}/callback" data-state="${state}">
<h1>Sign in to Tessaly-AI</h1>
<p class="lead">You are about to open your stores in the app on this computer.</p>
<div class="account">
  <span class="initials" aria-hidden="true">${initialsOf(account)}</span>
  <span><strong>${getFullName(account)}</strong><br><span class="quiet">${account.email}</span></span>
</div>
<p class="problem" id="problem" role="alert" hidden>That code was not right. Check the 6 digits in the Tessaly-AI window and try again.</p>
<label for="code">Code from the Tessaly-AI window</label>
<input id="code" name="code" inputmode="numeric" autocomplete="one-time-code" pattern="\\s*([0-9][\\s\\-]*){6}" maxlength="12"
  title="The 6 digits that the Tessaly-AI window shows" placeholder="000000" required autofocus>
<p class="quiet hint">The code proves that the window in front of you is yours. Never enter one that somebody sent you.</p>
<input type="hidden" name="token" value="${token}">
<input type="hidden" name="state" value="${state}">
<button class="button wide">Sign in</button>
<p class="switch quiet">Not you? ${accountLinks}</p>
</form>`,
  })
}

export const renderSignedInPage = () =>
  renderSitePage({
    title: 'You’re signed in',
    body: html`<section class="card"><h1>You’re signed in</h1>
<p class="lead">You can close this tab and go back to Tessaly-AI.</p></section>`,
  })

export const renderSignInLostPage = () =>
  renderSitePage({
    title: 'Sign-in link incomplete',
    status: 400,
    body: html`<section class="card"><h1>This sign-in link is incomplete</h1>
<p class="lead">Press “Sign in” in the Tessaly-AI window again, and this page opens with everything it needs.</p></section>`,
  })

const initialsOf = ({ firstName, lastName }: Account) => `${firstName[0]}${lastName[0]}`

// Shows an error when the merchant comes back to this page after submitting a code: a correct code leads to another
// page.
const SCRIPT = `
const form = document.querySelector('form'), code = form.elements.code, sentKey = 'sent ' + form.dataset.state
form.addEventListener('submit', () => sessionStorage.setItem(sentKey, '1'))
addEventListener('pageshow', (event) => {
  if (event.persisted) return location.reload()
  if (!sessionStorage.getItem(sentKey)) return
  sessionStorage.removeItem(sentKey)
  document.querySelector('#problem').hidden = false
  code.value = ''
  code.setAttribute('aria-invalid', 'true')
  code.focus()
})
code.addEventListener('input', () => code.removeAttribute('aria-invalid'))
`

const STYLES = `
.account { display: flex; align-items: center; gap: 14px; margin: 24px 0; padding: 14px 16px; border: 1px solid var(--line); border-radius: 14px; line-height: 1.4 }
.initials { display: grid; place-items: center; width: 42px; height: 42px; border-radius: 50%; background: color-mix(in srgb, var(--brand) 14%, var(--surface)); color: var(--brand-text); font-weight: 600; letter-spacing: 0.02em }
.quiet { color: var(--muted); font-size: 13.5px }
.problem { margin: 0 0 18px; padding: 12px 14px; border-radius: 12px; background: var(--err-soft); color: var(--err); font-size: 14px }
label { display: block; margin-bottom: 8px; font-weight: 560 }
#code {
  width: 100%; height: 64px; padding: 0 0 0 0.34em; border: 1.5px solid var(--line); border-radius: 14px; background: var(--field); color: var(--fg);
  font: 600 30px/1 Inter, system-ui, sans-serif; font-variant-numeric: tabular-nums; letter-spacing: 0.34em; text-align: center;
}
#code::placeholder { color: var(--muted); opacity: 0.35 }
#code:focus::placeholder { opacity: 0 }
#code:focus { border-color: var(--brand); outline: 4px solid color-mix(in srgb, var(--brand) 18%, transparent); outline-offset: 0 }
#code[aria-invalid] { border-color: var(--err) }
.hint { margin: 10px 0 22px }
.wide { width: 100% }
.switch { margin-top: 18px; text-align: center }
`
