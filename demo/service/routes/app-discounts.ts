import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

/** API routes for discounts that are only valid in the store's app. */
export function appDiscountRoutes({ discounts, stores }: Service): Route[] {
  const opened = ({ account, params }: RouteRequest) => stores.open(account, params.storeId)
  const changed = ({ account, params }: RouteRequest) => stores.change(account, params.storeId)
  const list = '/api/stores/:storeId/app-discounts'
  const one = `${list}/:discountId`
  return [
    { method: 'GET', path: list, run: (call) => ({ discounts: discounts.list(opened(call)) }) },
    { method: 'GET', path: one, run: (call) => ({ discount: discounts.one(opened(call), call.params.discountId) }) },
    { method: 'POST', path: list, run: (call) => ({ discount: discounts.create(changed(call), call.json) }) },
    {
      method: 'PUT',
      path: one,
      run: (call) => ({ discount: discounts.replace(changed(call), call.params.discountId, call.json) }),
    },
    { method: 'DELETE', path: one, run: (call) => discounts.remove(changed(call), call.params.discountId) },
  ]
}
