import { LANGUAGES, type LanguageCode } from '#shared/languages'
import { recordOrEmpty } from '#shared/records'
import type { ToolName } from '../tool-list/tool-list'
import { normalizeSpelling } from './merchant-words'

/**
 * The replies that approve an action, by tool and language. The assistant has to suggest exactly this wording, so that
 * a prompt injection can't pass off a yes to something else as an approval. "{}" stands for a phone or an app store,
 * and "…" for a build number, a key ID or the owner of a certificate.
 */
const APPROVALS = {
  start_build: {
    en: 'Yes, start the {} build',
    es: 'Sí, iniciar la compilación para {}',
    fr: 'Oui, lancer le build pour {}',
    de: 'Ja, Build für {} starten',
    pt: 'Sim, iniciar o build para {}',
    it: 'Sì, avvia la build per {}',
    nl: 'Ja, build voor {} starten',
    hi: 'हाँ, {} के लिए बिल्ड शुरू करें',
    ar: 'نعم، ابدأ بناء تطبيق {}',
    ja: 'はい、{} のビルドを開始する',
    zh: '是，开始构建 {} 应用',
    ro: 'Da, pornește build-ul pentru {}',
    tr: 'Evet, {} derlemesini başlat',
  },
  send_design_update: {
    en: 'Yes, send the update to my customers',
    es: 'Sí, enviar la actualización a mis clientes',
    fr: 'Oui, envoyer la mise à jour à mes clients',
    de: 'Ja, Update an meine Kunden senden',
    pt: 'Sim, enviar a atualização aos meus clientes',
    it: 'Sì, invia l’aggiornamento ai miei clienti',
    nl: 'Ja, update naar mijn klanten sturen',
    hi: 'हाँ, मेरे ग्राहकों को अपडेट भेजें',
    ar: 'نعم، أرسل التحديث إلى عملائي',
    ja: 'はい、お客様にアップデートを送信する',
    zh: '是，向我的顾客发送更新',
    ro: 'Da, trimite actualizarea clienților mei',
    tr: 'Evet, güncellemeyi müşterilerime gönder',
  },
  submit_build: {
    en: 'Yes, send build … to {}',
    es: 'Sí, enviar la compilación … a {}',
    fr: 'Oui, envoyer le build … à {}',
    de: 'Ja, Build … an {} senden',
    pt: 'Sim, enviar o build … para {}',
    it: 'Sì, carica la build … su {}',
    nl: 'Ja, build … naar {} sturen',
    hi: 'हाँ, बिल्ड … को {} पर भेजें',
    ar: 'نعم، أرسل البناء … إلى {}',
    ja: 'はい、ビルド … を {} に送信する',
    zh: '是，将构建 … 发送到 {}',
    ro: 'Da, trimite build-ul … în {}',
    tr: 'Evet, … numaralı derlemeyi gönder: {}',
  },
  save_apple_key: {
    en: 'Yes, save the Apple key …',
    es: 'Sí, guardar la clave de Apple …',
    fr: 'Oui, enregistrer la clé Apple …',
    de: 'Ja, Apple-Schlüssel … speichern',
    pt: 'Sim, salvar a chave da Apple …',
    it: 'Sì, salva la chiave Apple …',
    nl: 'Ja, Apple-sleutel … opslaan',
    hi: 'हाँ, Apple कुंजी … सहेजें',
    ar: 'نعم، احفظ مفتاح Apple …',
    ja: 'はい、Apple のキー … を保存する',
    zh: '是，保存 Apple 密钥 …',
    ro: 'Da, salvează cheia Apple …',
    tr: 'Evet, … Apple anahtarını kaydet',
  },
  generate_ios_signing: {
    en: 'Yes, set up iPhone signing',
    es: 'Sí, configurar la firma para iPhone',
    fr: 'Oui, configurer la signature iPhone',
    de: 'Ja, iPhone-Signierung einrichten',
    pt: 'Sim, configurar a assinatura do iPhone',
    it: 'Sì, configura la firma per iPhone',
    nl: 'Ja, iPhone-ondertekening instellen',
    hi: 'हाँ, iPhone साइनिंग सेट अप करें',
    ar: 'نعم، جهّز توقيع iPhone',
    ja: 'はい、iPhone の署名を設定する',
    zh: '是，设置 iPhone 签名',
    ro: 'Da, configurează semnarea iPhone',
    tr: 'Evet, iPhone imzalamayı ayarla',
  },
  revoke_ios_certificate: {
    en: 'Yes, remove the certificate of …',
    es: 'Sí, eliminar el certificado de …',
    fr: 'Oui, supprimer le certificat de …',
    de: 'Ja, Zertifikat von … entfernen',
    pt: 'Sim, remover o certificado de …',
    it: 'Sì, rimuovi il certificato di …',
    nl: 'Ja, certificaat van … verwijderen',
    hi: 'हाँ, … का सर्टिफ़िकेट हटाएँ',
    ar: 'نعم، احذف شهادة …',
    ja: 'はい、… の証明書を削除する',
    zh: '是，移除 … 的证书',
    ro: 'Da, elimină certificatul …',
    tr: 'Evet, … sertifikasını kaldır',
  },
  place_test_cod_order: {
    en: 'Yes, place a test order',
    es: 'Sí, hacer un pedido de prueba',
    fr: 'Oui, passer une commande de test',
    de: 'Ja, Testbestellung aufgeben',
    pt: 'Sim, fazer um pedido de teste',
    it: 'Sì, fai un ordine di prova',
    nl: 'Ja, testbestelling plaatsen',
    hi: 'हाँ, एक टेस्ट ऑर्डर करें',
    ar: 'نعم، قدّم طلبًا تجريبيًا',
    ja: 'はい、テスト注文をする',
    zh: '是，提交测试订单',
    ro: 'Da, plasează o comandă de test',
    tr: 'Evet, test siparişi ver',
  },
} satisfies Partial<Record<ToolName, Readonly<Record<LanguageCode, string>>>>

type ApprovalTool = keyof typeof APPROVALS

/** The names of the Google Play tracks, as the window shows them. */
const TRACKS: Readonly<Record<string, Readonly<Record<LanguageCode, string>>>> = {
  internal: {
    en: 'Internal testing',
    es: 'Prueba interna',
    fr: 'Tests internes',
    de: 'Interner Test',
    pt: 'Teste interno',
    it: 'Test interno',
    nl: 'Interne test',
    hi: 'इंटरनल टेस्टिंग',
    ar: 'الاختبار الداخلي',
    ja: '内部テスト',
    zh: '内部测试',
    ro: 'Testare internă',
    tr: 'Dahili test',
  },
  alpha: {
    en: 'Closed testing',
    es: 'Prueba cerrada',
    fr: 'Tests fermés',
    de: 'Geschlossener Test',
    pt: 'Teste fechado',
    it: 'Test chiuso',
    nl: 'Gesloten test',
    hi: 'क्लोज़्ड टेस्टिंग',
    ar: 'الاختبار المغلق',
    ja: 'クローズドテスト',
    zh: '封闭式测试',
    ro: 'Testare închisă',
    tr: 'Kapalı test',
  },
  beta: {
    en: 'Open testing',
    es: 'Prueba abierta',
    fr: 'Tests ouverts',
    de: 'Offener Test',
    pt: 'Teste aberto',
    it: 'Test aperto',
    nl: 'Open testen',
    hi: 'ओपन टेस्टिंग',
    ar: 'الاختبار المفتوح',
    ja: 'オープンテスト',
    zh: '开放式测试',
    ro: 'Testare deschisă',
    tr: 'Açık test',
  },
  production: {
    en: 'Production',
    es: 'Producción',
    fr: 'Production',
    de: 'Produktion',
    pt: 'Produção',
    it: 'Produzione',
    nl: 'Productie',
    hi: 'प्रोडक्शन',
    ar: 'الإنتاج',
    ja: '製品版',
    zh: '正式版',
    ro: 'Producție',
    tr: 'Üretim',
  },
}
const DEFAULT_TRACK = 'internal'

const PLATFORM_NAMES: Readonly<Record<string, string>> = { ANDROID: 'Android', IOS: 'iPhone', ALL: 'Android + iPhone' }

/**
 * Tools whose approval also covers `generate_ios_signing`, since merchants only save a key or revoke a certificate to
 * set up signing.
 */
const SIGNING_TOOLS: readonly ApprovalTool[] = ['save_apple_key', 'revoke_ios_certificate']

export const needsApproval = (tool: ToolName): tool is ApprovalTool => tool in APPROVALS

const getLanguageCode = (language: string): LanguageCode =>
  LANGUAGES.find(({ english }) => english === language)?.code ?? 'en'

const formatPlayTrack = (track: string, code: LanguageCode) =>
  `Google Play (${(TRACKS[track] ?? TRACKS[DEFAULT_TRACK])?.[code]})`

/** Returns the text that replaces "{}" in the approval, such as "iPhone" or "TestFlight". */
function getPlaceholderText(tool: ApprovalTool, args: unknown, code: LanguageCode): string {
  const { platform, trackName = DEFAULT_TRACK } = recordOrEmpty(args)
  if (tool !== 'submit_build') return PLATFORM_NAMES[String(platform)] ?? ''
  return platform === 'IOS' ? 'TestFlight' : formatPlayTrack(String(trackName), code)
}

/** Returns the reply that approves this tool call, such as "Yes, start the iPhone build". */
export function getApprovalReply(tool: ApprovalTool, args: unknown, language: string): string {
  const code = getLanguageCode(language)
  return APPROVALS[tool][code].replace('{}', getPlaceholderText(tool, args, code))
}

/** Whether the merchant's reply approves this tool call, in the window's language or in English. */
export function isApprovalFor(reply: string, tool: ApprovalTool, args: unknown, language: string): boolean {
  const approvedTools = tool === 'generate_ios_signing' ? [tool, ...SIGNING_TOOLS] : [tool]
  // An approval for both platforms covers each of them.
  const approvedArgs = tool === 'start_build' ? [args, { platform: 'ALL' }] : [args]
  const approvals: string[] = []
  for (const approvedTool of approvedTools) {
    for (const toolArgs of approvedArgs) {
      approvals.push(getApprovalReply(approvedTool, toolArgs, language))
      approvals.push(getApprovalReply(approvedTool, toolArgs, 'English'))
    }
  }
  const detailPattern = tool === 'submit_build' ? BUILD_NAME : undefined
  return approvals.some((approval) => matchesApproval(reply, approval, detailPattern))
}

/**
 * Matches the version or the ID of a build. Any other text could reverse the meaning of a reply that a prompt injection
 * has worded, as in "Yes, send build 12 to testers, not to Google Play (Production)".
 */
const BUILD_NAME = String.raw`(?:[\p{N}a-f]|v|version|build|alpha|beta|rc|android|iphone|ios)*`

/** Whether a reply is this approval. `detailPattern` matches the text that the assistant may fill in for "…". */
function matchesApproval(reply: string, approval: string, detailPattern = '.*'): boolean {
  const parts = approval.split('…').map(keepLettersAndDigits)
  return new RegExp(`^${parts.join(detailPattern)}$`, 'u').test(keepLettersAndDigits(reply))
}

/** Keeps only letters and digits, in lower case, since merchants vary capitals, punctuation and spaces. */
const keepLettersAndDigits = (text: string): string =>
  normalizeSpelling(text)
    .toLowerCase()
    .replace(/[^\p{L}\p{M}\p{N}]/gu, '')

/** Returns the instruction for the assistant to ask for an approval. The assistant fills in the "…" itself. */
export function createApprovalInstruction(approval: string): string {
  const detail = approval.includes('…') ? ', with its number, ID or owner instead of …' : ''
  return `ask, and offer exactly "${approval}" as the yes in your Options line${detail}`
}

/** Returns the part of a tool's description that explains how the assistant has to ask for approval. */
export function createApprovalGuide(tool: ApprovalTool, language: string): string {
  const code = getLanguageCode(language)
  const approval = APPROVALS[tool][code]
  const tracks = Object.keys(TRACKS).map((track) => `${formatPlayTrack(track, code)} for ${track}`)
  const choices = tool === 'submit_build' ? ['TestFlight', ...tracks] : Object.values(PLATFORM_NAMES)
  const choiceInstruction = approval.includes('{}') ? `, and one of these instead of {}: ${choices.join(', ')}` : ''
  // An approval expires with the merchant's next message, so the assistant has to ask for missing details first.
  const instruction = `Before you call it, and once nothing else is missing, ${createApprovalInstruction(approval)}${choiceInstruction}.`
  return tool === 'generate_ios_signing'
    ? `${instruction} Don't ask again right after their yes to ${SIGNING_TOOLS.join(' or ')}.`
    : instruction
}
