import type { JsonRecord } from '#shared/records'
import { failure, type Result } from '#shared/result'
import { t } from '../../i18n/translate'
import { answerOf, createWorks, settleStart, startListed } from '../../reading'
import { appDiscounts, listDiscountRules } from './push-notification-data'

/** The changes of a store's discounts by their ids, and why the last one failed. */
export const useDiscountWorks = createWorks<string>()

/** What the merchant decides about a new discount. */
interface NewRule {
  name: string
  valueType: 'PERCENTAGE' | 'FIXED_AMOUNT'
  value: number
  startsAt: string | null
  endsAt: string | null
}

/**
 * The whole rule with another status: the service takes nothing less, and forgets what is left out. All of it goes back
 * as it came, also what this page can't read.
 */
function discountBody(rule: JsonRecord, status: string): JsonRecord {
  const dayOf = (time: unknown) => (typeof time === 'string' && time ? time.slice(0, 10) : null)
  return {
    name: rule.name,
    valueType: rule.valueType,
    value: rule.value,
    targetType: rule.targetType ?? 'STORE_WIDE',
    targetIds: rule.targetIds ?? [],
    status,
    minSubtotal: rule.minSubtotal ?? null,
    minQuantity: rule.minQuantity ?? null,
    bogoBuyQty: rule.bogoBuyQty ?? null,
    bogoGetQty: rule.bogoGetQty ?? null,
    usageLimitPerCustomer: rule.usageLimitPerCustomer ?? null,
    appFirstOrderOnly: rule.appFirstOrderOnly === true,
    appReturningOnly: rule.appReturningOnly === true,
    startsAt: dayOf(rule.startsAt),
    endsAt: dayOf(rule.endsAt),
  }
}

/** Pauses a discount or lets it go on. */
export const setDiscountStatus = (storeId: string, id: string, status: 'ACTIVE' | 'PAUSED') =>
  change(storeId, async () => {
    // The rule on the page may be an old one by now, and would undo what was changed since.
    const rule = await findRule(storeId, id)
    if (!rule) return failure(t('This discount is not there any more.'))
    const asked = window.tessly.api.put(pathOf(storeId, id), discountBody(rule, status))
    async function find() {
      const now = await findRule(storeId, id)
      return now?.status === status ? now : null
    }
    // With the status that it has, only its code is brought to the store anew.
    return settleStart(asked, rule.status === status ? null : find)
  })

export const deleteDiscount = (storeId: string, id: string) =>
  change(storeId, () =>
    settleStart(window.tessly.api.del(pathOf(storeId, id)), async () =>
      (await findRule(storeId, id)) ? null : { id },
    ),
  )

/** Makes a discount on everything in the shop. */
export const createDiscount = (storeId: string, rule: NewRule) =>
  change(storeId, () => {
    const body = { ...rule, targetType: 'STORE_WIDE', targetIds: [], status: 'ACTIVE' }
    return startListed(`/stores/${storeId}/app-discounts`, body, {
      list: () => listDiscountRules(storeId),
      pick: (added) => added.find((made) => made.rule.name === rule.name && Number(made.rule.value) === rule.value),
    })
  })

/** Without a look at what is there nothing is sent. */
function change(storeId: string, make: () => Promise<Result<unknown>>): Promise<Result<unknown>> {
  const answered = make().then((answer) => {
    // After a refusal too: somebody else may have deleted the discount.
    void appDiscounts.refresh(storeId)
    return answer
  })
  return answerOf(answered)
}

const findRule = async (storeId: string, id: string) =>
  (await listDiscountRules(storeId)).find((discount) => discount.id === id)?.rule

const pathOf = (storeId: string, id: string) => `/stores/${storeId}/app-discounts/${id}`
