/*
 * Puts all routes of the demo's App Store Connect into one list and adds the start address and the
 * agreement page. The flag isAgreementDue on the Apple account drives that page: the demo's
 * control page sets it, and accepting the terms here clears it.
 */
import { action, pill, renderOverviewPage, row, section } from '../../pages/overview'
import type { Route } from '../../router'
import type { Service } from '../../service'
import { redirectTo, rejectCrossSiteForm } from '../forms'
import { appleAccessRoutes } from './access'
import { appleAppRoutes } from './apps'
import { APP_STORE_CONNECT_PATH, SITE } from './site'

/** The demo's App Store Connect, where merchants create their app and keys, accept agreements and see reviews. */
export function appStoreConnectRoutes(service: Service): Route[] {
  // Called anew in each route, so that it follows a change of the latest account.
  const getAppleAccount = () => service.apple.of(service.accounts.latest())

  return [
    { method: 'GET', path: APP_STORE_CONNECT_PATH, run: () => redirectTo(SITE.home) },
    ...appleAppRoutes(service),
    ...appleAccessRoutes(service),
    {
      method: 'GET',
      path: `${APP_STORE_CONNECT_PATH}/business`,
      run: () => {
        const { isAgreementDue } = getAppleAccount().value
        // The Accept button is there only while an agreement is due. Otherwise the row shows that
        // it is active and offers nothing to press.
        const side = isAgreementDue
          ? [pill('New terms', 'warn'), action('Accept', `${APP_STORE_CONNECT_PATH}/business`)]
          : [pill('Active', 'ok')]
        return renderOverviewPage({
          site: SITE,
          title: 'Business',
          lead: 'Apple takes builds only while its agreements are accepted.',
          sections: [
            section('Agreements', {
              rows: [
                row({
                  title: 'Apple Developer Program License Agreement',
                  text: 'Only the account holder can accept it.',
                  side,
                }),
              ],
            }),
          ],
        })
      },
    },
    {
      method: 'POST',
      path: `${APP_STORE_CONNECT_PATH}/business`,
      run: (call) => {
        // The Accept button sends no fields that are read here, so the check for other websites,
        // otherwise part of parseForm, is called directly.
        rejectCrossSiteForm(call)
        const account = getAppleAccount()
        account.value.isAgreementDue = false
        account.save()
        return redirectTo(`${APP_STORE_CONNECT_PATH}/business`)
      },
    },
  ]
}
