import {
  BRIDGE_METHODS,
  type CoreEventChannel,
  type CoreEvents,
  type CoreRequests,
  type RequestChannel,
} from '#shared/bridge'
import { describeError } from './describe-error'

/** The window that sent a request, with functions that send events back. */
interface Caller {
  readonly closed: boolean
  push(channel: string, payload: unknown): void
  offer(channel: string, payload: unknown): boolean
}

type Args<Channel extends RequestChannel> = Parameters<CoreRequests[Channel]>
type Response<Channel extends RequestChannel> = ReturnType<CoreRequests[Channel]>
/** One parser for each argument of a request. The page is untrusted, so a parser has to handle any value. */
export type ArgumentParsers<Channel extends RequestChannel> = ParsersOf<Args<Channel>>
type ParsersOf<Arguments extends readonly unknown[]> = {
  [Index in keyof Arguments]-?: (value: unknown) => Arguments[Index]
}

interface Handler<Channel extends RequestChannel = RequestChannel> {
  channel: Channel
  respond: (caller: Caller, args: unknown[]) => unknown
}

/** Defines the handler of a request from the window. Each argument has its own parser. */
export function handle<Channel extends RequestChannel>(
  channel: Channel,
  parsers: ArgumentParsers<Channel>,
  handler: (...args: Args<Channel>) => Response<Channel> | Promise<Response<Channel>>,
): Handler<Channel> {
  return createHandlerWithCaller(channel, parsers, (_caller, ...args) => handler(...args))
}

/** Like `handle`, for requests that also send events back to the calling window. */
export function createHandlerWithCaller<Channel extends RequestChannel>(
  channel: Channel,
  parsers: ArgumentParsers<Channel>,
  handler: (caller: Caller, ...args: Args<Channel>) => Response<Channel> | Promise<Response<Channel>>,
): Handler<Channel> {
  return { channel, respond: (caller, args) => handler(caller, ...parseArguments<Channel>(parsers, args)) }
}

export function parseArguments<Channel extends RequestChannel>(
  parsers: ArgumentParsers<Channel>,
  args: readonly unknown[],
): Args<Channel> {
  return parsers.map((parse, index) => parse(args[index])) as Args<Channel>
}

type Handlers = ReadonlyMap<string, Handler>
let resolveHandlers: (handlers: Handlers) => void
const handlersReady = new Promise<Handlers>((resolve) => {
  resolveHandlers = resolve
})

let resolveFirstRequest: () => void
/** Resolves on the page's first request, which proves that its scripts are running. */
export const firstRequestReceived = new Promise<void>((resolve) => {
  resolveFirstRequest = resolve
})

/**
 * Registers the handlers for all requests, and processes the requests that have already arrived: the window opens
 * before this call. A missing handler is a compile error.
 */
export function registerHandlers<Handled extends RequestChannel>(
  handlers: readonly Handler<Handled>[] &
    ([RequestChannel] extends [Handled] ? unknown : { missing: Exclude<RequestChannel, Handled> }),
): void {
  resolveHandlers(new Map(handlers.map((handler) => [handler.channel, handler])))
}

/** Processes a request from a window. Remembers a change until it is made, for `waitForPendingChanges`. */
export function handleRequest(caller: Caller, channel: string, args: unknown[]): Promise<unknown> {
  resolveFirstRequest()
  const response = runHandler(caller, channel, args)
  // `api:call` also reads data: its first argument is the HTTP method.
  if (CHANGE_CHANNELS.has(channel) && args[0] !== 'GET') {
    pendingChanges.add(response)
    const removePending = () => void pendingChanges.delete(response)
    response.then(removePending, removePending)
  }
  return response
}

async function runHandler(caller: Caller, channel: string, args: unknown[]): Promise<unknown> {
  const handler = (await handlersReady).get(channel)
  if (!handler) throw new Error(`Unknown request: ${channel}`)
  try {
    return await handler.respond(caller, args)
  } catch (error) {
    throw new Error(describeError(error), { cause: error })
  }
}

/** Requests that change data on the server, except changes to designs, which have their own queue. */
const CHANGE_CHANNELS: ReadonlySet<string> = new Set([
  ...(['api', 'appDetails', 'media', 'snapshots', 'storeCache', 'stores'] as const).flatMap((group) =>
    BRIDGE_METHODS[group].once.map((name) => `${group}:${name}`),
  ),
  'screenshots:addToMedia' satisfies RequestChannel,
])

const pendingChanges = new Set<Promise<unknown>>()

/** Waits until all pending changes have succeeded or failed. Merchants may close the window right after a click. */
export async function waitForPendingChanges(): Promise<void> {
  await Promise.allSettled(pendingChanges)
}

/** Sends an event to a window, unless the window is closed. */
export function sendEventTo<Channel extends CoreEventChannel>(
  target: Caller | undefined,
  channel: Channel,
  payload: CoreEvents[Channel],
): void {
  if (target && !target.closed) target.push(channel, payload)
}

/** Sends an event that is soon outdated, such as a video frame. Returns false if the window is too busy or closed. */
export function trySendEventTo<Channel extends CoreEventChannel>(
  target: Caller,
  channel: Channel,
  payload: CoreEvents[Channel],
): boolean {
  return !target.closed && target.offer(channel, payload)
}
