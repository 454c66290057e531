import { randomUUID } from 'node:crypto'
import { parseEmailAddress } from '../email-address'
import { HttpError } from '../http-error'
import { getTeamEmails } from '../releases/apple-accounts'
import type { TesterGroup } from '../releases/platform-accounts'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

/** API routes for testers and tester groups in TestFlight. */
export function testingRoutes({ accountsOf, apple, apps, origin }: Service): Route[] {
  const getEditableAccounts = ({ account, params }: RouteRequest) => accountsOf(apps.change(account, params.appId))
  const findGroup = (groups: TesterGroup[], id: unknown) => {
    const group = groups.find((entry) => entry.id === id)
    if (group) return group
    throw new HttpError(404, 'This group no longer exists.', 'GROUP_NOT_FOUND')
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/testflight',
      run: ({ account, params, query }) => {
        const { apple, groups, testers } = accountsOf(apps.open(account, params.appId)).value
        const buildGroups = groups.filter(({ buildIds }) => buildIds.includes(query.get('buildId') ?? ''))
        return {
          configured: apple.keyId !== null,
          groups: groups.map(({ buildIds, ...group }) => group),
          testers,
          buildGroups: buildGroups.map(({ id }) => ({ id })),
        }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/testflight/groups',
      run: (call) => {
        const accounts = getEditableAccounts(call)
        const name = String(call.json.name ?? '').trim()
        if (!name || name.length > 100)
          throw new HttpError(400, 'A group name has 1 to 100 characters.', 'INVALID_NAME')
        if (accounts.value.groups.some((group) => group.name.toLowerCase() === name.toLowerCase())) {
          throw new HttpError(
            409,
            `There is already a group called “${name}”. Give this one another name.`,
            'NAME_TAKEN',
          )
        }
        const isInternal = call.json.isInternalGroup === true
        const id = randomUUID()
        const publicLink = isInternal ? null : `${origin}/testflight/join/${id.slice(0, 8)}`
        accounts.value.groups.push({ id, name, isInternal, publicLink, buildIds: [] })
        accounts.save()
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/testflight/builds',
      run: (call) => {
        const accounts = getEditableAccounts(call)
        findGroup(accounts.value.groups, call.json.groupId).buildIds.push(String(call.json.buildId))
        accounts.save()
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/testflight/builds/:buildId/export-compliance',
      run: (call) => {
        const accounts = getEditableAccounts(call)
        accounts.value.apple.answeredBuilds.push(call.params.buildId ?? '')
        accounts.save()
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/testflight/testers',
      run: (call) => {
        const accounts = getEditableAccounts(call)
        const { groups, testers } = accounts.value
        const group = findGroup(groups, call.json.groupId)
        const email = parseEmailAddress(call.json.email)
        if (
          group.isInternal &&
          !getTeamEmails(apple.of(call.account).value, call.account).includes(email.toLowerCase())
        ) {
          throw new HttpError(
            422,
            `Apple refused it: ${email} is not in your App Store Connect team. Invite them there first, under Users and Access, or choose an external group.`,
            'NOT_ON_TEAM',
          )
        }
        const existing = testers.find((tester) => tester.email.toLowerCase() === email.toLowerCase())
        if (existing) existing.groupIds = [...new Set([...existing.groupIds, group.id])]
        else {
          testers.push({
            id: randomUUID(),
            email,
            firstName: String(call.json.firstName ?? ''),
            lastName: String(call.json.lastName ?? ''),
            state: 'INVITED',
            groupIds: [group.id],
          })
        }
        accounts.save()
      },
    },
    {
      method: 'DELETE',
      path: '/api/apps/:appId/testflight/testers/:testerId',
      run: (call) => {
        const accounts = getEditableAccounts(call)
        const tester = accounts.value.testers.find(({ id }) => id === call.params.testerId)
        if (!tester) throw new HttpError(404, 'This tester is already gone.', 'TESTER_NOT_FOUND')
        // As in the real TestFlight, a tester who is removed from their last group stays in the list.
        const groupId = call.query.get('groupId')
        tester.groupIds = groupId ? tester.groupIds.filter((id) => id !== groupId) : []
        accounts.save()
      },
    },
  ]
}
