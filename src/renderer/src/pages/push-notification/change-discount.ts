import type { JsonRecord } from '#shared/records'
import type { Result } from '#shared/result'
import { addListItemOnce, catchAsFailure, verifyChange } from '#window/data'
import { appDiscountsQuery, type Discount, fetchDiscounts } from './push-notification-data'

interface DiscountInput {
  name: string
  valueType: 'PERCENTAGE' | 'FIXED_AMOUNT'
  value: number
  startsAt: string | null
  endsAt: string | null
}

/**
 * Returns the whole discount with a new status, because the service clears every field that is left out. Values that
 * this page can't read are sent back unchanged. The start and end are sent without their time.
 */
function discountBody(discount: JsonRecord, status: string): JsonRecord {
  const toDateString = (time: unknown) => (typeof time === 'string' && time ? time.slice(0, 10) : null)
  return {
    name: discount.name,
    valueType: discount.valueType,
    value: discount.value,
    targetType: discount.targetType ?? 'STORE_WIDE',
    targetIds: discount.targetIds ?? [],
    status,
    minSubtotal: discount.minSubtotal ?? null,
    minQuantity: discount.minQuantity ?? null,
    bogoBuyQty: discount.bogoBuyQty ?? null,
    bogoGetQty: discount.bogoGetQty ?? null,
    usageLimitPerCustomer: discount.usageLimitPerCustomer ?? null,
    appFirstOrderOnly: discount.appFirstOrderOnly === true,
    appReturningOnly: discount.appReturningOnly === true,
    startsAt: toDateString(discount.startsAt),
    endsAt: toDateString(discount.endsAt),
  }
}

export const setDiscountStatus = (storeId: string, discount: Discount, status: 'ACTIVE' | 'PAUSED') =>
  runChange(storeId, () =>
    verifyChange(
      window.tessly.api.put(discountPath(storeId, discount.id), discountBody(discount.rule, status)),
      async () => {
        const current = await findDiscount(storeId, discount.id)
        return current?.status === status ? current : null
      },
    ),
  )

export const deleteDiscount = (storeId: string, { id }: Discount) =>
  runChange(storeId, () =>
    verifyChange(window.tessly.api.del(discountPath(storeId, id)), async () =>
      (await findDiscount(storeId, id)) ? null : { id },
    ),
  )

/** Creates a discount for all products of the store. */
export const createDiscount = (storeId: string, rule: DiscountInput) =>
  runChange(storeId, () => {
    const body = { ...rule, targetType: 'STORE_WIDE', targetIds: [], status: 'ACTIVE' }
    return addListItemOnce(`/stores/${storeId}/app-discounts`, body, {
      list: () => fetchDiscounts(storeId),
      shown: appDiscountsQuery.getCached(storeId),
      pick: (added) =>
        added.find((discount) => discount.rule.name === rule.name && Number(discount.rule.value) === rule.value),
    })
  })

/** Makes a change, then reloads the discounts. Thrown errors are returned as a failed result. */
function runChange(storeId: string, makeChange: () => Promise<Result<unknown>>): Promise<Result<unknown>> {
  const request = makeChange().then((result) => {
    if (result.ok) void appDiscountsQuery.refresh(storeId)
    return result
  })
  return catchAsFailure(request)
}

const findDiscount = async (storeId: string, id: string) =>
  (await fetchDiscounts(storeId)).find((discount) => discount.id === id)

const discountPath = (storeId: string, id: string) => `/stores/${storeId}/app-discounts/${id}`
