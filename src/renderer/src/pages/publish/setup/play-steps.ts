import { asText, filledText, isRecord, type JsonRecord, listOr } from '#shared/records'
import type { PlayJourney } from '../publish-data'

/** A setup step for Google Play, as reported by the service. */
export interface PlayStep {
  id: string
  title: string
  /** Reported by Google, or confirmed by the merchant where Google can't tell. */
  status: 'done' | 'blocked' | 'open'
  owner: string | null
  /** False where only the merchant knows whether it is done. */
  isVerifiable: boolean
  isConfirmed: boolean
  detail: string | null
  parts: { label: string; isDone: boolean }[]
  /** The page where the merchant does the step. */
  url: string | null
  /** The Google account that is connected. */
  account: string | null
}

export function parsePlaySteps({ steps }: PlayJourney): PlayStep[] {
  return steps.map(parsePlayStep)
}

function parsePlayStep(step: JsonRecord): PlayStep {
  const { detail } = step
  return {
    id: asText(step.id),
    title: asText(step.title),
    status: step.status === 'done' || step.status === 'blocked' ? step.status : 'open',
    owner: filledText(step.owner),
    isVerifiable: step.verifiable !== false,
    isConfirmed: step.confirmedByMerchant === true,
    detail: filledText(isRecord(detail) ? detail.title : detail) ?? filledText(step.note),
    parts: listOr(step.items).map((part) =>
      isRecord(part)
        ? { label: filledText(part.label) ?? asText(part.title), isDone: part.done === true }
        : { label: asText(part), isDone: false },
    ),
    url: filledText(step.url),
    account: filledText(step.account),
  }
}
