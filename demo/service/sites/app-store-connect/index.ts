import { action, overviewPage, pill, row, section } from '../../pages/overview'
import type { Route } from '../../router'
import type { Service } from '../../service'
import { formOf, redirectTo } from '../forms'
import { appleAccessRoutes } from './access'
import { appleAppRoutes } from './apps'
import { HOME, SITE } from './site'

/** The demo's App Store Connect, where merchants create their app and keys, accept agreements and see reviews. */
export function appStoreConnectRoutes(service: Service): Route[] {
  const mine = () => service.apple.of(service.accounts.latest())

  return [
    { method: 'GET', path: HOME, run: () => redirectTo(SITE.home) },
    ...appleAppRoutes(service),
    ...appleAccessRoutes(service),
    {
      method: 'GET',
      path: `${HOME}/business`,
      run: () => {
        const { isAgreementDue } = mine().value
        const side = isAgreementDue
          ? [pill('New terms', 'warn'), action('Accept', `${HOME}/business`)]
          : [pill('Active', 'ok')]
        return overviewPage({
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
      path: `${HOME}/business`,
      run: (call) => {
        formOf(call)
        const account = mine()
        account.value.isAgreementDue = false
        account.save()
        return redirectTo(`${HOME}/business`)
      },
    },
  ]
}
