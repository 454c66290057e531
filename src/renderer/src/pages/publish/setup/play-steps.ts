import { isRecord, type JsonRecord, listOrEmpty, nonEmptyStringOrNull, toComparableText } from '#shared/records'
import type { GooglePlaySetup } from '../publish-data'

/** A setup step for Google Play, as reported by the service. */
export interface PlaySetupStep {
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

export function parsePlaySetupSteps({ steps }: GooglePlaySetup): PlaySetupStep[] {
  return steps.map(parsePlayStep)
}

function parsePlayStep(step: JsonRecord): PlaySetupStep {
  const { detail } = step
  return {
    id: toComparableText(step.id),
    title: toComparableText(step.title),
    status: step.status === 'done' || step.status === 'blocked' ? step.status : 'open',
    owner: nonEmptyStringOrNull(step.owner),
    isVerifiable: step.verifiable !== false,
    isConfirmed: step.confirmedByMerchant === true,
    detail: nonEmptyStringOrNull(isRecord(detail) ? detail.title : detail) ?? nonEmptyStringOrNull(step.note),
    parts: listOrEmpty(step.items).map((part) =>
      isRecord(part)
        ? { label: nonEmptyStringOrNull(part.label) ?? toComparableText(part.title), isDone: part.done === true }
        : { label: toComparableText(part), isDone: false },
    ),
    url: nonEmptyStringOrNull(step.url),
    account: nonEmptyStringOrNull(step.account),
  }
}
