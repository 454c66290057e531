/*
 * Maps the requests to list, read, create, replace and delete a store's discounts to the discounts
 * service. Each handler first resolves the store from the signed-in account and the path, then
 * hands it on with the discount ID or JSON body.
 */
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

/** API routes for discounts that are only valid in the store's app. */
export function appDiscountRoutes({ discounts, stores }: Service): Route[] {
  const getStore = ({ account, params }: RouteRequest) => stores.open(account, params.storeId)
  // A route that modifies discounts must get its store here, because `getStore` asks `stores.open`
  // and not `stores.change`.
  const getEditableStore = ({ account, params }: RouteRequest) => stores.change(account, params.storeId)
  const listPath = '/api/stores/:storeId/app-discounts'
  const discountPath = `${listPath}/:discountId`
  return [
    { method: 'GET', path: listPath, run: (call) => ({ discounts: discounts.list(getStore(call)) }) },
    {
      method: 'GET',
      path: discountPath,
      run: (call) => ({ discount: discounts.one(getStore(call), call.params.discountId) }),
    },
    {
      method: 'POST',
      path: listPath,
      run: (call) => ({ discount: discounts.create(getEditableStore(call), call.json) }),
    },
    {
      method: 'PUT',
      path: discountPath,
      // The store is resolved before `replace` is called, so an exception from `stores.change`
      // leaves the discount untouched.
      run: (call) => ({ discount: discounts.replace(getEditableStore(call), call.params.discountId, call.json) }),
    },
    {
      method: 'DELETE',
      path: discountPath,
      run: (call) => discounts.remove(getEditableStore(call), call.params.discountId),
    },
  ]
}
