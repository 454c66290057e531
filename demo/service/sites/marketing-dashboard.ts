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
  const changeable = ({ params }: RouteRequest) => stores.change(accounts.latest(), params.storeId)
  const pathOf = ({ id }: Store) => `${HOME}/${id}`
  const changeRoute = (what: string, change: (store: Store, sent: Record<string, string>) => void): Route => ({
    method: 'POST',
    path: `${HOME}/:storeId/${what}`,
    run: (call) => {
      const sent = parseForm(call)
      const store = changeable(call)
      change(store, sent)
      return savedAt(pathOf(store))
    },
  })

  const groups = (store: Store, canChange: boolean) =>
    section('Customer groups', {
      text: 'A push can go to one of them alone.',
      rows: customers.groups(store).map((group) => {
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

  const openCarts = (store: Store, canChange: boolean) => {
    const { isOn } = carts.reminders(store).value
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

  const offers = (store: Store, canChange: boolean) => {
    const { categories } = getShop(store)
    const list = discounts.list(store)
    const targetOf = ({ targetIds, targetType }: (typeof list)[number]) =>
      targetType === 'STORE_WIDE'
        ? 'Whole store'
        : (categories.find(({ id }) => id === targetIds[0])?.name ?? `${targetIds.length} products`)
    return section('App-only discounts', {
      text: list.length === 0 && 'None yet. Make one in Tessaly-AI.',
      rows: list.map((discount) => row({ title: discount.name, text: targetOf(discount) })),
      form:
        canChange && list.length > 0
          ? form(`${pathOf(store)}/discounts`, 'Save', [
              choice(
                'Discount',
                'id',
                list.map(({ id, name }) => [id, name]),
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
        const store = stores.open(accounts.latest(), call.params.storeId)
        const canChange = store.roles[accounts.latest().id] !== 'VIEWER'
        return renderOverviewPage({
          title: store.storeName,
          lead: canChange
            ? 'Pushes themselves are sent from Tessaly-AI.'
            : 'You can view this store but not change it.',
          isSaved: isSaved(call),
          sections: [
            groups(store, canChange),
            openCarts(store, canChange),
            offers(store, canChange),
            section('Email and SMS', { text: 'Klaviyo and other services connect here. The demo has none of them.' }),
          ],
        })
      },
    },
    changeRoute('groups', (store, { name, habit = '' }) => {
      if (!name || !getOwn(CUSTOMER_GROUP_RULES, habit))
        throw new HttpError(400, 'Give the group a name.', 'NAME_REQUIRED')
      customers.addGroup(store, name, habit as CustomerGroupRule)
    }),
    changeRoute('reminders', (store) => {
      const reminders = carts.reminders(store)
      reminders.value.isOn = !reminders.value.isOn
      reminders.save()
    }),
    changeRoute('discounts', (store, { id, category = '' }) => discounts.limit(store, id, category)),
  ]
}
