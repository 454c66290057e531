import { useEffect, useSyncExternalStore } from 'react'
import { createListenerRegistry } from '../listeners'

/** The running tasks of a card, and the result of the latest task. */
interface Tasks<Outcome> {
  /** Names of the running tasks. */
  busy: readonly string[]
  outcome: Outcome | null
  /** Number of the task that produced `outcome`. */
  outcomeTaskNumber: number
}

/** The tasks of each hook, keyed by id. */
const allTasks: Map<string, unknown>[] = []
const listeners = createListenerRegistry()

/**
 * Creates a hook for a card's tasks, which continue after the card is unmounted, and while the merchant signs in again
 * after an expired session. A result that arrives meanwhile is shown when the merchant comes back; results that were
 * already shown are dropped.
 */
export function createTasksHook<Outcome>() {
  const idle: Tasks<Outcome> = { busy: [], outcome: null, outcomeTaskNumber: 0 }
  const tasksById = new Map<string, Tasks<Outcome>>()
  allTasks.push(tasksById)
  let taskCount = 0

  const getTasks = (id: string) => tasksById.get(id) ?? idle

  function change(id: string, getChanges: (state: Tasks<Outcome>) => Partial<Tasks<Outcome>>) {
    const state = getTasks(id)
    tasksById.set(id, { ...state, ...getChanges(state) })
    listeners.notify()
  }
  const setOutcome = (id: string, outcome: Outcome | null) => {
    // Counts as a task, so that an earlier task that is still running doesn't replace this result.
    taskCount += 1
    change(id, () => ({ outcome, outcomeTaskNumber: taskCount }))
  }

  return function useTasks(id: string) {
    const { busy, outcome } = useSyncExternalStore(listeners.subscribe, () => getTasks(id))
    useEffect(() => () => setOutcome(id, null), [id])
    return {
      busy,
      outcome,
      setOutcome: (outcome: Outcome | null) => setOutcome(id, outcome),
      /** Runs `work`, which returns the result to show. */
      async run<Result extends Outcome | null>(name: string, work: () => Promise<Result>): Promise<Result> {
        taskCount += 1
        const taskNumber = taskCount
        change(id, ({ busy }) => ({ busy: [...busy, name], outcome: null }))
        const result = await work()
        change(id, (state) => {
          const busy = state.busy.filter((running) => running !== name)
          // Keep the result of a task that was started later but finished first. If the outcome was only cleared since,
          // as when the card is unmounted, show this result.
          const hasNewerOutcome = state.outcome !== null && state.outcomeTaskNumber > taskNumber
          return result === null || hasNewerOutcome
            ? { busy }
            : { busy, outcome: result, outcomeTaskNumber: taskNumber }
        })
        return result
      },
    }
  }
}

/** Deletes all tasks and results. Call when the merchant signs out. */
export function clearTasks(): void {
  for (const tasksById of allTasks) tasksById.clear()
  listeners.notify()
}
