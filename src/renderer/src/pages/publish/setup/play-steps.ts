import { asText, filledText, isRecord, type JsonRecord, listOr } from '#shared/records'
import type { PlayJourney } from '../publish-data'

/** A setup step for Google Play, as reported by the service. */
export interface PlayStep {
  id: string
  title: string
  /** Reported by Google, or by the merchant for steps that Google can't verify. */
  status: 'done' | 'blocked' | 'open'
  owner: string | null
  /** False if only the merchant knows whether the step is done. */
  isVerifiable: boolean
  isConfirmed: boolean
  detail: string | null
  parts: { label: string; isDone: boolean }[]
  /** The web page where the merchant can do the step. */
  url: string | null
  /** The connected Google account. Only set for the `connect` step. */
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
