import type { Fault, FaultSimulator } from '../faults'
import { HttpError } from '../http-error'
import type { FailureKind } from '../releases/failures'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

/** Routes that let tests control the running demo. They require a JSON body, so that no web page can call them. */
export function controlRoutes(faults: FaultSimulator, service: Service): Route[] {
  return [
    {
      method: 'POST',
      path: '/demo/misbehave',
      run: (call) => faults.misbehave(requireJson(call) as unknown as Fault),
    },
    {
      method: 'POST',
      path: '/demo/behave',
      run: (call) => {
        requireJson(call)
        faults.behave()
      },
    },
    {
      method: 'POST',
      path: '/demo/designer',
      run: (call) => {
        const { storeId, name } = requireJson(call)
        service.holdDesigner(String(storeId), typeof name === 'string' ? name : null)
      },
    },
    {
      method: 'POST',
      path: '/demo/fail-next',
      run: (call) => {
        const { kind, failure } = requireJson(call)
        service.failures.set(kind as FailureKind, String(failure ?? 'Something went wrong.'))
      },
    },
    {
      method: 'POST',
      path: '/demo/hurry',
      run: (call) => {
        requireJson(call)
        service.releases.hurry()
      },
    },
    {
      method: 'POST',
      path: '/demo/customers',
      run: (call) => {
        const { storeId, count } = requireJson(call)
        service.customers.setCount(String(storeId), Number(count))
      },
    },
    {
      method: 'GET',
      path: '/demo/received/:storeId',
      run: ({ params: { storeId = '' } }) => ({ customers: service.received.of(storeId) }),
    },
    {
      method: 'GET',
      path: '/demo/requests',
      run: ({ query }) => {
        const requests = faults.requests({
          method: query.get('method') ?? undefined,
          path: query.get('path') ?? undefined,
        })
        return { count: requests.length, requests }
      },
    },
  ]
}

function requireJson({ headers, json }: RouteRequest) {
  if (headers['content-type']?.startsWith('application/json')) return json
  throw new HttpError(415, 'Send JSON.', 'JSON_ONLY')
}
