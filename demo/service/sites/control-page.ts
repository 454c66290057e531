/*
 * Shows what the demo's user can trigger and carries it out. The buttons all post to one route
 * with the action in its path, which changes the shared services and redirects back. The page then
 * reads those services again, so a button gives way to a pill once its event is set. Only the
 * button that finishes running work stays.
 */
import { action, pill, renderOverviewPage, row, section } from '../pages/overview'
import type { FailureKind } from '../releases/failures'
import type { Route } from '../router'
import type { Service } from '../service'
import { parseForm, redirectTo } from './forms'

/**
 * The reason has two uses: the page shows it as the row's text, and failures.set gets it as the
 * reason of the failure to come. With satisfies, a new FailureKind without an entry here does not
 * compile.
 */
const FAILURES = {
  build: ['The next build fails', 'The app icon has a transparent background. It must be filled.'],
  submission: ['The next build that is sent does not arrive', 'The store did not answer for ten minutes.'],
  review: ['The next review ends with a refusal', 'The app shows an empty page after the cart.'],
  signing: ['The next iPhone signing can’t be set up', 'Apple did not answer in time.'],
  update: ['The next design update fails', 'Expo did not take the update.'],
} satisfies Record<FailureKind, [title: string, reason: string]>

/**
 * Is both the number that the button sets and the limit for showing the pill, so the two can't
 * drift apart. The text on the page repeats it by hand.
 */
const MANY_CUSTOMERS = 10_000

/** The demo's control page, where its user chooses what happens next, such as a failed build. */
export function controlPageRoutes({ accounts, apple, customers, failures, releases, stores }: Service): Route[] {
  const ownStores = () => stores.of(accounts.latest())
  // One store below the limit is enough to offer the button again, for example a store added
  // later. With no stores at all, every is true and the pill shows.
  const haveManyCustomers = () => ownStores().every((store) => customers.count(store) >= MANY_CUSTOMERS)
  return [
    {
      method: 'GET',
      path: '/demo',
      run: () =>
        renderOverviewPage({
          title: 'Steer the demo',
          lead: 'With a real store, all of this happens by itself. Here you choose what you want to see.',
          sections: [
            section('What takes its time', {
              rows: [
                row({
                  title: 'Builds, sends to a store and updates',
                  text: 'A build takes two minutes here, in place of twenty.',
                  side: [action('Finish them now', '/demo/next/hurry')],
                }),
              ],
            }),
            section('How large the stores are', {
              rows: [
                row({
                  title: 'Each store has 10,000 customers',
                  text: 'They have 3,000 at first.',
                  side: [
                    haveManyCustomers() ? pill('So it is', 'ok') : action('Let them come', '/demo/next/customers'),
                  ],
                }),
              ],
            }),
            section('What goes wrong', {
              rows: [
                ...Object.entries(FAILURES).map(([kind, [title, reason]]) =>
                  row({
                    title,
                    text: reason,
                    side: [
                      failures.isWaiting(kind as FailureKind)
                        ? pill('Will happen', 'warn')
                        : action('Let it happen', '/demo/next/failure', { kind }),
                    ],
                  }),
                ),
                row({
                  title: 'Apple has a new agreement',
                  text: 'It takes no builds until you accept it in App Store Connect.',
                  side: [
                    apple.of(accounts.latest()).value.isAgreementDue
                      ? pill('Waits for you', 'warn')
                      : action('Let it happen', '/demo/next/agreement'),
                  ],
                }),
              ],
            }),
          ],
        }),
    },
    {
      method: 'POST',
      path: '/demo/next/:action',
      // parseForm runs first and for each action, even one without fields, because it also rejects
      // forms from other websites before anything changes.
      run: (call) => {
        // Only the action `failure` has a kind.
        const { kind = '' } = parseForm(call)
        const requestedAction = call.params.action
        // An action that none of these checks knows changes nothing and still leads back to the
        // page.
        if (requestedAction === 'hurry') releases.hurry()
        if (requestedAction === 'customers') {
          for (const { id } of ownStores()) customers.setCount(id, MANY_CUSTOMERS)
        }
        if (requestedAction === 'agreement') {
          const account = apple.of(accounts.latest())
          account.value.isAgreementDue = true
          account.save()
        }
        // The kind decides here and not the action. Without one it is an empty string, which is no
        // key of FAILURES, so the other actions pass by.
        if (kind in FAILURES) {
          const [, reason] = FAILURES[kind as FailureKind]
          failures.set(kind as FailureKind, reason)
        }
        return redirectTo('/demo')
      },
    },
  ]
}
