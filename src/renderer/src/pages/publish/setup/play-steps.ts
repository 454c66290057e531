import { asText, filledText, isRecord, type JsonRecord, listOr } from '#shared/records'
import type { PlayJourney } from '../publish-data'

/** One step of the way to Google Play, as the service works it out. */
export interface PlayStep {
  id: string
  title: string
  /** Google's own answer, or the merchant's word where there is none. */
  status: 'done' | 'blocked' | 'open'
  owner: string | null
  /** False where only the merchant knows whether it is done. */
  isVerifiable: boolean
  isConfirmed: boolean
  detail: string | null
  parts: { label: string; isDone: boolean }[]
  /** Where the merchant does it. */
  url: string | null
  /** The Google account that is connected. */
  account: string | null
}

export function stepsIn({ steps }: PlayJourney): PlayStep[] {
  return steps.map(readStep)
}

function readStep(step: JsonRecord): PlayStep {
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
