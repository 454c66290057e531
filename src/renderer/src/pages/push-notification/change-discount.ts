import { failure, type Result } from '#shared/result'
import { t } from '../../i18n/translate'
import { settleStart, startListed } from '../../reading'
import { appDiscounts, type Discount, listDiscounts } from './marketing-data'

/** All that the merchant decides about a discount: the service takes nothing less, and forgets what is left out. */
type DiscountRule = Omit<Discount, 'id' | 'scheduleState' | 'syncStatus'>

/** The whole rule as it stands, with another status. */
function discountBody(discount: Discount, status: string): DiscountRule {
  const { id, scheduleState, syncStatus, ...rule } = discount
  const { targetType, startsAt, endsAt } = rule
  return {
    ...rule,
    status,
    targetType: targetType ?? 'STORE_WIDE',
    startsAt: startsAt?.slice(0, 10) ?? null,
    endsAt: endsAt?.slice(0, 10) ?? null,
  }
}

/** Pauses a discount or lets it go on. */
export const setDiscountStatus = (storeId: string, id: string, status: 'ACTIVE' | 'PAUSED') =>
  change(storeId, async () => {
    // The rule on the page may be an old one by now, and would undo what was changed since.
    const discount = await find(storeId, id)
    if (!discount) return failure(t('This discount is not there any more.'))
    const asked = window.tessly.api.put(pathOf(storeId, id), discountBody(discount, status))
    return settleStart(asked, async () => {
      const now = await find(storeId, id)
      return now?.status === status ? now : null
    })
  })

export const deleteDiscount = (storeId: string, id: string) =>
  change(storeId, () =>
    settleStart(window.tessly.api.del(pathOf(storeId, id)), async () => ((await find(storeId, id)) ? null : { id })),
  )

export const createDiscount = (storeId: string, rule: Partial<DiscountRule>) =>
  change(storeId, () =>
    startListed(`/stores/${storeId}/app-discounts`, rule, {
      list: () => listDiscounts(storeId),
      pick: (added) => added.find(({ name, value }) => name === rule.name && value === rule.value),
    }),
  )

async function change(storeId: string, make: () => Promise<Result<unknown>>): Promise<Result<unknown>> {
  // Without a look at what is there nothing is sent.
  const answer = await make().catch((reason: Error) => failure(reason.message))
  if (answer.ok) void appDiscounts.refresh(storeId)
  return answer
}

const find = async (storeId: string, id: string) =>
  (await listDiscounts(storeId)).find((discount) => discount.id === id)

const pathOf = (storeId: string, id: string) => `/stores/${storeId}/app-discounts/${id}`
