import { z } from 'zod'
import { DesignError } from '#shared/design-error'
import { removePrivateKeys } from '../../base/scrub'
import { settings } from '../../base/settings'
import { isUnknownOutcomeError } from '../../service/api-error'
import { tessly } from '../../service/client'
import { session } from '../../service/sign-in'
import { type RedesignScope, redesignGates } from '../gates/redesign-gates'
import type { RequestedColorMode } from '../gates/redesign-request'
import { decideSend, SEND_REPORT_QUESTION } from '../gates/support-consent'
import { agentTool, storeTool } from './agent-tool'

/** Store id and subject of all reports sent since start-up, so that none is sent twice. */
const reported = new Set<string>()

const NOT_SENT_REASONS = {
  draft: 'NOT SENT. This is only a draft.',
  unanswered: 'NOT SENT. The merchant has not answered yet.',
  'not-agreed': 'NOT SENT. The merchant did not agree.',
}

const UNCERTAIN_REPORT_MESSAGE =
  'Tessaly did not confirm whether the report arrived. Tell the merchant so, and send it again only if they ask for it.'

/** Tools that depend on the merchant's own words, since the assistant can't consent for them. */
export const consentTools = [
  agentTool({
    name: 'record_scope_answer',
    description:
      "Record the merchant's answer to the scope and offer question of a festival, sale or theme redesign (all pages or just the home tab; an offer banner or none). Call it ONLY after the merchant answered, with their own words from their latest message in merchantWords (or when their request itself already said the pages). Until it is recorded, the broad design tools (theme, festive header, drop banner, posters, page backgrounds, cards, new banners) refuse to run. offer: 'none', or {text: the merchant's exact offer words, until: the end date they gave, action: what it opens}; never invent one.",
    input: {
      scope: z.enum(['all', 'home']),
      offer: z.union([
        z.literal('none'),
        z.strictObject({
          text: z.string().min(1).max(140),
          until: z.string().max(60).optional(),
          action: z.string().max(120).optional(),
        }),
      ]),
      merchantWords: z
        .string()
        .min(1)
        .max(300)
        .describe("The merchant's words from their latest message that answer the question, copied exactly"),
      mode: z
        .enum(['dark', 'light', 'keep'])
        .optional()
        .describe(
          'The colour mode the merchant chose: dark, light, or keep their current colours (only from their words)',
        ),
    },
    run: (answer, { gateKey }) => {
      if (gateKey === undefined) return { ok: true, note: 'Nothing to record here.' }
      const recorded = redesignGates.recordAnswer(gateKey, answer)
      if (!recorded.ok) throw new DesignError(recorded.error)
      return { ok: true, ...recorded.scope, ...describeScope(recorded.scope) }
    },
  }),
  storeTool({
    name: 'report_to_tessaly',
    description: `Send a problem report to the Tessaly team (${settings.TSL_SUPPORT_EMAIL}) ONLY after the merchant says yes: the first call returns a draft and sends nothing; show it and ask 'Send this to the Tessaly team?'; send by calling again after their yes. Use it for something that broke on Tessaly's side and the merchant cannot fix: a build that fails because of the build system or its configuration (for example 'eas.json is not valid', a missing or empty setting, a failed workflow before the app's own code runs), a server error (5xx) from Tessaly, or a bug. Do NOT use it for things the merchant or you can fix (missing credentials, certificates, an app name or icon, no builds left). Send it by yourself as soon as you know it is Tessaly's side, then tell the merchant the team has the details with the build id and to wait a while: do not ask them to do anything. Include the build id, platform, version, the exact error text and what you checked. Once per problem.`,
    input: {
      subject: z.string().min(5).max(120),
      details: z
        .string()
        .min(20)
        .max(4000)
        .describe(
          'What failed, the build id, platform and version, the exact error text, and what you already checked',
        ),
    },
    run: async (store, { subject, details }, { signal }) => {
      const merchant = await session()
      if (!merchant?.email) throw new Error('The merchant is not signed in.')
      const key = `${store.id}:${subject.toLowerCase()}`
      if (reported.has(key)) return { ok: true, note: 'Already reported; the team has it.' }
      // A stopped run sends nothing. Check this before `decideSend`, which uses up the merchant's approval.
      signal?.throwIfAborted()
      const decision = decideSend(key)
      const fullSubject = `[Tessaly-AI] ${subject}`
      const message = removePrivateKeys(details)
      if (!decision.send) {
        return {
          ok: false,
          sent: false,
          draft: { to: 'Tessaly support', subject: fullSubject, message },
          note: `${NOT_SENT_REASONS[decision.reason]} Show the merchant this subject and message in plain words and ask exactly: "${SEND_REPORT_QUESTION}". When they reply yes in their next message, call report_to_tessaly again with the same subject. If they say no, do not send and do not ask again.`,
        }
      }
      await postReport({
        name: merchant.name || merchant.email,
        email: merchant.email,
        subject: fullSubject,
        message: `${message}\n\nStore: ${store.name} (${store.id})\nSource: Tessaly-AI assistant (sent with the merchant's approval)`,
      })
      reported.add(key)
      return {
        ok: true,
        sent: true,
        next: 'Tell the merchant the Tessaly team has the details and to wait for a while; they will email them.',
      }
    },
  }),
]

async function postReport(report: { name: string; email: string; subject: string; message: string }): Promise<void> {
  try {
    await tessly.post('/contact', report)
  } catch (error) {
    // The service has no list of reports, so an unclear outcome can't be checked.
    throw isUnknownOutcomeError(error) ? new DesignError(UNCERTAIN_REPORT_MESSAGE) : error
  }
}

/** Returns instructions for the redesign. The tool's result also contains the scope itself, with the offer's words. */
function describeScope({ scope, offer, mode, request }: RedesignScope) {
  return {
    ...(request && {
      design_for: `The merchant asked for: "${request}". Design exactly that festival or theme, even when the store's current look (its header, banners, earlier chats) names another one: replace the old one.`,
    }),
    summary:
      scope === 'home'
        ? 'Scope: the home tab only (leave the other pages as they are).'
        : 'Scope: every page and every banner.',
    ...(mode && { colours: describeColours(mode) }),
    next:
      offer === 'none'
        ? 'No offer: leave the drop banner off (turn an old one off).'
        : 'Build the drop banner in exactly these words.',
  }
}

function describeColours(mode: RequestedColorMode): string {
  return mode === 'keep'
    ? 'Colours: keep the current palette and mode (no set_app_theme): bring the festival in with the header, banners, posters, block effects and accents.'
    : `Colours: a ${mode} palette for this festival (set_app_theme with a ${mode} palette).`
}
