/*
 * Serves the pages where a merchant views and changes a store's customer groups, cart reminders
 * and discounts. GET routes build their page anew from the service objects, so a page shows the
 * state at the time of the request. The POST routes share one path: parse the form, check the
 * right to change the store, apply one change, then send the browser back to the store's page.
 * Leaving out a form for a viewer only affects the display; the refusal itself comes from
 * `stores.change`.
 */
import { getOwn } from '#shared/records'
import { HttpError } from '../http-error'
import { CUSTOMER_GROUP_RULES, type CustomerGroupRule, createGroupFilter } from '../marketing/customers'
import { action, choice, field, form, link, pill, renderOverviewPage, row, section } from '../pages/overview'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'
import { getShop } from '../shops/catalogue'
import type { Store } from '../stores'
import { isSaved, parseForm, savedAt } from './forms'

const HOME = '/dashboard/push-notifications'

/** Web pages for marketing settings, which the application only displays and links to. */
export function marketingDashboardRoutes({ accounts, carts, customers, discounts, stores }: Service): Route[] {
  // The account is looked up per request, not once when the routes are created. `stores.change`
  // throws 404 for an unknown store and 403 for an account with no role or the role `VIEWER`, so a
  // `change` callback only gets a store that this account may edit.
  const getEditableStore = ({ params }: RouteRequest) => stores.change(accounts.latest(), params.storeId)
  // Links, form targets and the redirect are all built from this path, so it must keep matching
  // the `:storeId` routes below.
  const pathOf = ({ id }: Store) => `${HOME}/${id}`
  /** Creates the route of a form that changes a store. Afterwards, the browser returns to the store's page. */
  const createFormRoute = (subpath: string, change: (store: Store, values: Record<string, string>) => void): Route => ({
    method: 'POST',
    path: `${HOME}/:storeId/${subpath}`,
    run: (call) => {
      const values = parseForm(call)
      const store = getEditableStore(call)
      // An error thrown here skips the redirect, so a refused change is not reported as saved.
      change(store, values)
      return savedAt(pathOf(store))
    },
  })

  const groupSection = (store: Store, canChange: boolean) =>
    section('Customer groups', {
      text: 'A push can go to one of them alone.',
      rows: customers.groups(store).map((group) => {
        // Members are not stored with a group: its rule is applied to the store's customers on
        // each page view. A count of 1234 is shown as "1,234".
        const count = customers.of(store).filter(createGroupFilter(group)).length
        return row({
          title: group.name,
          text: CUSTOMER_GROUP_RULES[group.habit].text,
          side: [pill(`${count.toLocaleString('en')} customers`)],
        })
      }),
      form: canChange
        ? form(`${pathOf(store)}/groups`, 'Make the group', [
            field({ label: 'Name', name: 'name' }),
            choice(
              'Who is in it',
              'habit',
              Object.entries(CUSTOMER_GROUP_RULES).map(([habit, { text }]) => [habit, text]),
            ),
          ])
        : undefined,
    })

  const cartSection = (store: Store, canChange: boolean) => {
    const { isOn } = carts.reminders(store).value
    // The button sends no wanted state, because its route flips whatever is saved. In the cart
    // rows, a value of 12.5 in EUR becomes "12.50 EUR", and two mugs and one bowl become "2 × Mug,
    // Bowl".
    return section('Abandoned carts', {
      rows: [
        row({
          title: 'Reminders',
          text: 'Once a day, and at most two for the same cart.',
          side: [
            isOn ? pill('On', 'ok') : pill('Off'),
            canChange && action(isOn ? 'Turn off' : 'Turn on', `${pathOf(store)}/reminders`),
          ],
        }),
        ...carts.open(store).map(({ currency, items, value }) =>
          row({
            title: `${value.toFixed(2)} ${currency}`,
            text: items.map(({ name, quantity }) => (quantity > 1 ? `${quantity} × ${name}` : name)).join(', '),
          }),
        ),
      ],
    })
  }

  const discountSection = (store: Store, canChange: boolean) => {
    const { categories } = getShop(store)
    const storeDiscounts = discounts.list(store)
    const describeTarget = ({ targetIds, targetType }: (typeof storeDiscounts)[number]) => {
      if (targetType === 'STORE_WIDE') return 'Whole store'
      // Only the first target is compared with the categories. If it is no category, the targets
      // are counted as products: three product IDs give "3 products".
      const category = categories.find(({ id }) => id === targetIds[0])
      return category?.name ?? `${targetIds.length} products`
    }
    // Without discounts there would be nothing to choose, so the form is left out and the text is
    // shown instead. The empty category ID stands for the whole store, which is also what the
    // route passes on when the field is missing.
    return section('App-only discounts', {
      text: storeDiscounts.length === 0 && 'None yet. Make one in Tessaly-AI.',
      rows: storeDiscounts.map((discount) => row({ title: discount.name, text: describeTarget(discount) })),
      form:
        canChange && storeDiscounts.length > 0
          ? form(`${pathOf(store)}/discounts`, 'Save', [
              choice(
                'Discount',
                'id',
                storeDiscounts.map(({ id, name }) => [id, name]),
              ),
              choice('Works for', 'category', [
                ['', 'The whole store'],
                ...categories.map(({ id, name }) => [id, name] as const),
              ]),
            ])
          : undefined,
    })
  }

  return [
    {
      method: 'GET',
      path: HOME,
      run: () =>
        renderOverviewPage({
          title: 'Marketing',
          lead: 'Whom your pushes reach, when carts are remembered, and what discounts work for.',
          sections: [
            section('Your stores', {
              rows: stores
                .of(accounts.latest())
                .map((store) => row({ title: store.storeName, side: [link('Open', pathOf(store))] })),
            }),
          ],
        }),
    },
    {
      method: 'GET',
      path: `${HOME}/:storeId`,
      run: (call) => {
        // `open` rather than `change`, so that viewers can read the page. It throws if the account
        // has no role here, which means that any role other than `VIEWER` on the next line is
        // `OWNER` or `EDITOR`.
        const store = stores.open(accounts.latest(), call.params.storeId)
        const canChange = store.roles[accounts.latest().id] !== 'VIEWER'
        return renderOverviewPage({
          title: store.storeName,
          lead: canChange
            ? 'Pushes themselves are sent from Tessaly-AI.'
            : 'You can view this store but not change it.',
          isSaved: isSaved(call),
          sections: [
            groupSection(store, canChange),
            cartSection(store, canChange),
            discountSection(store, canChange),
            section('Email and SMS', { text: 'Klaviyo and other services connect here. The demo has none of them.' }),
          ],
        })
      },
    },
    createFormRoute('groups', (store, { name, habit = '' }) => {
      // The check of `habit` against the rules is what justifies the cast below. It also matters
      // later: the page reads `CUSTOMER_GROUP_RULES[group.habit].text` for every group, which
      // would throw for a habit without a rule.
      if (!name || !getOwn(CUSTOMER_GROUP_RULES, habit))
        throw new HttpError(400, 'Give the group a name.', 'NAME_REQUIRED')
      customers.addGroup(store, name, habit as CustomerGroupRule)
    }),
    createFormRoute('reminders', (store) => {
      const reminders = carts.reminders(store)
      // Flips the saved value, so sending the form twice restores the first state: off, on, off.
      // The change is made in memory and reaches the saved data with `save`.
      reminders.value.isOn = !reminders.value.isOn
      reminders.save()
    }),
    createFormRoute('discounts', (store, { id, category = '' }) => discounts.limit(store, id, category)),
  ]
}
