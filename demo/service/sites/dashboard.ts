/*
 * Serves the merchant's dashboard: a list of stores, and a page for each app with sections for
 * identifiers, the Expo account, signing and push notifications. The page is put together from
 * section functions that read the current accounts, and its forms post to routes below the app's
 * own path. Those routes check the input, save and redirect back with a mark that the page shows
 * as saved. Identifiers follow one rule on both sides: getIdentifierFields tells the form and the
 * route alike what is fixed and which pattern holds.
 */
import type { App } from '../apps'
import { HttpError } from '../http-error'
import { type Html, html } from '../pages/html'
import { action, field, form, link, pill, renderOverviewPage, row, section } from '../pages/overview'
import type { PlatformAccounts } from '../releases/platform-accounts'
import { getSigningError } from '../releases/signing'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'
import { getStoreHost, type Store } from '../stores'
import { isSaved, parseForm, redirectTo, rejectCrossSiteForm, savedAt } from './forms'

/** Tessaly's web dashboard, where merchants create a store's app and change settings that are only needed once. */
export function dashboardRoutes(service: Service): Route[] {
  const { accounts, accountsOf, apple, apps, expoOf, now, stores } = service
  // Routes that change an existing app fetch it here through apps.change, while the page that only
  // shows it uses apps.open. A new route that writes belongs on this side.
  const getEditableApp = ({ params }: RouteRequest) => apps.change(accounts.latest(), params.appId)
  const pathOf = (app: App) => `/dashboard/builds/${app.id}`

  // The link to connect a store is left out for viewers and for stores that are connected already.
  // The last button depends on whether the store has an app: it opens that app or creates one.
  const storeRow = (store: Store) => {
    const app = apps.ofStore(store.id)
    const isViewer = store.roles[accounts.latest().id] === 'VIEWER'
    const isConnected = store.status === 'CONNECTED'
    return row({
      picture: app?.images.appIcon,
      title: store.storeName,
      text: getStoreHost(store),
      side: [
        isConnected ? pill('Connected', 'ok') : pill('Not connected', 'warn'),
        !isConnected && !isViewer && link('Connect the store', `/connect/${store.id}`),
        app
          ? link('Open app settings', pathOf(app))
          : action('Create the app', '/dashboard/apps', { storeId: store.id }),
      ],
    })
  }

  const renderOverview = () =>
    renderOverviewPage({
      title: 'Your stores and their apps',
      lead: 'A store needs a connection, so that its app can show its products. The app itself is designed in Tessaly-AI.',
      sections: [
        section(`Stores of ${accounts.latest().firstName}`, {
          text:
            stores.of(accounts.latest()).length === 0 && 'None yet. Add your store in Tessaly-AI, and it appears here.',
          rows: stores.of(accounts.latest()).map(storeRow),
        }),
      ],
    })

  const identifierSection = (app: App): Html => {
    const { android, iphone } = getIdentifierFields(app, accountsOf(app).value)
    // New means that neither identifier is set. An app with only one of them is not new, because
    // the other may have been left empty on purpose.
    const isNew = !android.value && !iphone.value
    const suggestion = suggestIdentifier(stores.find(app.storeId))
    // A fixed field is read-only and has no name, so browsers don't send it. The suggestion is
    // filled in only for a new app. Later it is just the placeholder: with an Android name saved
    // and no iPhone identifier, the iPhone field stays empty, and saving the form does not add one
    // by accident.
    const fields = Object.entries({ android, iphone }).map(([name, { isFixed, label, pattern, value }]) =>
      isFixed
        ? html`<label><span>${label}</span><input value="${value}" readonly></label>`
        : field({
            label,
            name,
            pattern,
            value: value ?? (isNew ? suggestion : ''),
            placeholder: suggestion,
            isOptional: true,
          }),
    )
    return section('Identifiers', {
      text: isNew
        ? 'The stores tell apps apart by them. These two are a suggestion. Leave one empty if your app is for the other phone only.'
        : 'The stores tell apps apart by them. Once a store knows your app, its identifier stays for good.',
      form:
        android.isFixed && iphone.isFixed
          ? html`<div class="fields">${fields}</div>`
          : form(`${pathOf(app)}/identifiers`, 'Save identifiers', fields),
    })
  }

  const expoSection = (app: App): Html => {
    // The Expo account belongs to the store and not to the app, hence the storeId. Once there is
    // one, the section names it and offers no form.
    const { account } = expoOf(app.storeId).value
    return section('Expo account', {
      text: account
        ? `Your app is built on the account @${account.accountName}, project ${account.projectSlug}.`
        : html`Your app is built on your own Expo account. <a href="/expo">Get an access token at Expo</a>, and connect it here or in Tessaly-AI under Store settings.`,
      form: account
        ? undefined
        : form(`${pathOf(app)}/expo`, 'Connect Expo', [
            field({ label: 'Account name', name: 'accountName' }),
            field({ label: 'Project name', name: 'projectSlug', value: 'my-app', pattern: '[a-z0-9\\-]+' }),
            field({ label: 'Access token', name: 'token', type: 'password' }),
          ]),
    })
  }

  const signingSection = (app: App): Html => {
    // getSigningError returns null when there is nothing to complain about. It gets the current
    // time, so the answer can change without anybody editing the account.
    const isReady = getSigningError(accountsOf(app).value.apple, now()) === null
    return section('iPhone signing', {
      rows: [
        row({
          title: 'Certificate and profile',
          text: 'Tessaly makes both with your App Store Connect key. In Tessaly-AI, “App health” on the Build tab does it.',
          side: [isReady ? pill('In place', 'ok') : pill('Needed for iPhone builds', 'warn')],
        }),
      ],
    })
  }

  // The order matters: a push key that is in place hides the question of signing in. Only with
  // neither a key nor a sign-in does the button appear.
  const pushKeyStatus = (app: App): Html => {
    if (accountsOf(app).value.apple.pushKey) return pill('Push key in place', 'ok')
    if (apple.ofApp(app).value.isSignedIn) return pill('Signed in', 'ok')
    return action('Sign in to Apple', `${pathOf(app)}/apple`)
  }

  const pushKeySection = (app: App): Html => {
    const text = 'Apple makes a new push key only while you are signed in there. Then set it up in Tessaly-AI.'
    return section('Push notifications on the iPhone', {
      rows: [row({ title: 'Your Apple account', text, side: [pushKeyStatus(app)] })],
    })
  }

  // Depends on no app, so it is built once together with the routes, unlike the sections above.
  const appStoresSection = section('App stores', {
    text: 'Add your App Store Connect key and connect Google Play in Tessaly-AI, on the Publish tab.',
  })

  return [
    ...['/dashboard', '/dashboard/stores', '/dashboard/builds'].map(
      (path): Route => ({ method: 'GET', path, run: renderOverview }),
    ),
    {
      method: 'POST',
      path: '/dashboard/apps',
      // The store's ID comes from the button in storeRow. The app must be created before the
      // redirect, since its ID is part of the path.
      run: (call) => {
        const store = stores.change(accounts.latest(), parseForm(call).storeId)
        return redirectTo(pathOf(apps.create(store)))
      },
    },
    {
      method: 'GET',
      path: '/dashboard/builds/:appId',
      run: (call) => {
        const app = apps.open(accounts.latest(), call.params.appId)
        const store = stores.find(app.storeId)
        // A viewer gets the page without any sections, and so without the forms in them. The store
        // may not be found, which then counts as not being a viewer.
        const isViewer = store?.roles[accounts.latest().id] === 'VIEWER'
        return renderOverviewPage({
          title: app.appName || `The app of ${store?.storeName}`,
          lead: isViewer
            ? 'You can view this store but not change it.'
            : 'Its name, its icon and all else that customers see is set in Tessaly-AI.',
          isSaved: isSaved(call),
          sections: isViewer
            ? []
            : [identifierSection(app), expoSection(app), signingSection(app), pushKeySection(app), appStoresSection],
        })
      },
    },
    {
      method: 'POST',
      path: '/dashboard/builds/:appId/identifiers',
      run: (call) => {
        const app = getEditableApp(call)
        const values = parseForm(call)
        const { android, iphone } = getIdentifierFields(app, accountsOf(app).value)
        // A fixed identifier is taken from the app, whatever the form contains. The route can't
        // rely on the read-only field, because a request need not come from that form.
        const androidPackageName = android.isFixed ? android.value : parseIdentifier(values.android, android.pattern)
        const iosBundleIdentifier = iphone.isFixed ? iphone.value : parseIdentifier(values.iphone, iphone.pattern)
        // One empty field is fine and is stored as null, for an app on one platform only. Both
        // empty would leave an app that no store can tell apart.
        if (!androidPackageName && !iosBundleIdentifier) {
          throw new HttpError(400, 'An app needs at least one of the two identifiers.', 'IDENTIFIER_MISSING')
        }
        apps.update(app, { androidPackageName, iosBundleIdentifier })
        return savedAt(pathOf(app))
      },
    },
    {
      method: 'POST',
      path: '/dashboard/builds/:appId/expo',
      run: (call) => {
        const app = getEditableApp(call)
        const { accountName, projectSlug, token } = parseForm(call)
        if (!accountName || !projectSlug || !token) throw new HttpError(400, 'Fill in all three fields.', 'INCOMPLETE')
        const account = expoOf(app.storeId)
        account.value.account = { accountName: accountName.replace(/^@/, ''), projectSlug }
        account.save()
        return savedAt(pathOf(app))
      },
    },
    {
      method: 'POST',
      path: '/dashboard/builds/:appId/apple',
      run: (call) => {
        // No field is read here, so parseForm and its check don't run. The check is called
        // directly, before the sign-in is stored.
        rejectCrossSiteForm(call)
        const app = getEditableApp(call)
        const account = apple.ofApp(app)
        account.value.isSignedIn = true
        account.save()
        return savedAt(pathOf(app))
      },
    },
  ]
}

/**
 * Returns form fields for the app's identifiers, which can't be changed once the app exists in that platform's store.
 */
const getIdentifierFields = (app: App, { apple, google }: PlatformAccounts) => ({
  android: {
    label: 'Android package name',
    value: app.androidPackageName,
    isFixed: google.record !== null,
    pattern: '[A-Za-z][A-Za-z0-9_]*(\\.[A-Za-z][A-Za-z0-9_]*)+',
  },
  iphone: {
    label: 'iPhone bundle identifier',
    value: app.iosBundleIdentifier,
    isFixed: apple.record !== null,
    pattern: '[A-Za-z0-9\\-]+(\\.[A-Za-z0-9\\-]+)+',
  },
})

/**
 * Turns an empty field into null, which means that the app has no identifier for that platform.
 * Other text is returned unchanged or ends in a 400.
 */
function parseIdentifier(text: string | undefined, pattern: string): string | null {
  if (!text) return null
  // In an HTML form a pattern must match the whole value, but a RegExp is content with a part.
  // Without ^ and $, "com shop.app" would pass because of "shop.app".
  if (new RegExp(`^${pattern}$`).test(text)) return text
  throw new HttpError(400, `“${text}” is no identifier: it must look like com.yourshop.app.`, 'INVALID_IDENTIFIER')
}

/** Suggests an identifier from the URL of the store: "example.reedandclay.app" for "reed-and-clay.example". */
function suggestIdentifier(store: Store | undefined): string {
  const host = (store ? getStoreHost(store) : 'yourshop.com').replace(/^www\.|:\d+$/g, '')
  // NFD splits an umlaut into its letter and its dots. Only the letter is kept.
  const labels = host.normalize('NFD').split('.')
  // Removes digits at the start of a label and everything but a to z and digits, as the Android
  // pattern allows no hyphen and no digit in first place. "24-reed.example" gives "reed" and
  // "example", and then "example.reed.app".
  const validLabels = labels.map((label) => label.replace(/[^a-z\d]|^\d+/g, ''))
  // Labels that consisted only of digits are empty now, and are left out.
  return [...validLabels.filter(Boolean).reverse(), 'app'].join('.')
}
