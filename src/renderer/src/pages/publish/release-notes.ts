import { createDrafts } from '../../reading'
import { isAtSubmission, type Submission } from '../../release'

/** What goes to a platform with the next build. `sentWith`: the build that they were last sent with. */
const useDraft = createDrafts({ text: '', sentWith: '', track: 'internal' })

/** They stay until their build has arrived: the next try takes them along, to the same track. */
export function useReleaseNotes(id: string, sent: readonly Submission[]) {
  const [{ text, sentWith, track }, setDraft] = useDraft(id)
  // The newest comes first.
  const lastTry = sent.find(({ buildId }) => buildId === sentWith)
  const hasArrived = lastTry !== undefined && isAtSubmission(lastTry.status, 'sent')
  return {
    text: hasArrived ? '' : text,
    track,
    type: (typed: string) => setDraft({ text: typed, sentWith: '', track }),
    pickTrack: (picked: string) => setDraft((now) => ({ ...now, track: picked })),
    keepFor: (buildId: string, taken: string) => setDraft({ text: taken, sentWith: buildId, track }),
  }
}
