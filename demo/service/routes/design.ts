import { isRecord } from '../../../src/shared/records'
import { Refusal } from '../refusal'
import type { Route } from '../router'
import type { Service } from '../service'

export function designRoutes({ stores, themes }: Service): Route[] {
  return [
    {
      method: 'GET',
      path: '/api/stores/:storeId/theme',
      run: ({ account, params }) => ({ ...themes.current(stores.open(account, params.storeId)) }),
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/theme',
      run: ({ account, params, json }) => {
        const store = stores.change(account, params.storeId)
        if (!isRecord(json.theme)) throw new Refusal(400, 'theme must be an object.', 'INVALID_THEME')
        const { version, savedAt } = themes.save(store, json.theme)
        return { version, savedAt }
      },
    },
  ]
}
