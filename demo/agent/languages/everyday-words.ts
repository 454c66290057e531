import { asHeard, spoken } from '../../../src/main/assistant/gates/merchant-words'
import { agrees } from '../../../src/main/assistant/gates/yes-and-no'
import { wishesIn } from '../hearing'
import { WISHES } from '../wishes'
import { firstWishIn } from './first-wishes'

/** What is said in any conversation, and how the wishes have it. Of several in one message the first counts. */
const EVERYDAY: readonly (readonly [english: string, said: RegExp])[] = [
  [
    'Undo it',
    spoken({
      es: 'desha(?:z|cer|ce)(?:lo)?(?: eso| esto)?|vuelve atrás|revi[eé]rtelo',
      fr: 'annule[rz]?(?: (?:ça|cela|le))?|défai(?:s|re|tes)(?: (?:ça|cela))?|(?:reviens|retour) en arrière',
      de: '(?:mach(?:e|en sie)? )?(?:(?:das|es) )?(?:wieder )?rückgängig(?: machen)?|(?:wieder )?zurück',
      pt: 'desfa(?:z|zer|ça|ze)(?: isso)?|volt[ae]r? atrás',
      it: "annulla(?:lo|re)?|torna indietro|com'era prima",
      nl: '(?:maak )?(?:(?:het|dat|dit) )?ongedaan(?: maken)?|(?:ga )?terug|draai (?:het|dat) terug',
      hi: '(?:इसे )?(?:वापस (?:करो|करें|लो|लें)|पूर्ववत (?:करो|करें))|(?:undo|wapas) karo',
      ar: 'تراجع(?: عن (?:ذلك|هذا))?|الغاء التغيير',
      ja: '(?:元に)?戻(?:して|す)(?:ください)?|取り消(?:して|す)(?:ください)?',
      zh: '撤[销回消]|还原|恢复原样|取消(?:更改|修改)',
      ro: 'anulează(?: (?:asta|modificarea))?|înapoi',
      tr: 'geri al(?:ın)?|eski haline (?:getir|döndür)',
    }),
  ],
  [
    'No, leave it',
    spoken({
      es: 'no|mejor no',
      fr: 'non',
      de: 'nein|nee|lieber nicht',
      pt: 'não|nao',
      it: 'no',
      nl: 'nee|liever niet',
      hi: 'नहीं|नही|nahi|nahin',
      ar: 'لا',
      ja: 'いいえ|いや|結構です',
      zh: '不[用要行是]?了?',
      ro: 'nu',
      tr: 'hayır|hayir|istemiyorum',
    }),
  ],
  [
    'What can you do?',
    spoken({
      es: 'qu[eé] (?:puedes|puede|sabes) hacer|(?:en qu[eé]|c[oó]mo) (?:me )?puedes ayudar(?:me)?|ayuda|qui[eé]n eres',
      fr: "que (?:peux|sais)[- ]tu faire|que pouvez[- ]vous faire|(?:qu'est-ce que )?tu (?:peux|sais) faire(?: quoi)?|aide|qui es[- ]tu",
      de: 'was (?:kannst du|können sie)(?: (?:alles|denn|so|eigentlich|für mich|tun|machen))*|hilfe|wer bist du',
      pt: 'o que (?:(?:você|voce|vc|tu) )?(?:pode|podes|sabe|sabes|consegue) fazer|ajuda|quem é você|quem és(?: tu)?',
      it: '(?:che )?(?:cosa )?(?:puoi|sai) fare|aiuto|chi sei',
      nl: 'wat kun je(?: (?:allemaal|doen|voor mij))*|wat kan je(?: (?:allemaal|doen))*|wie ben je',
      hi: '(?:तुम|आप) क्या कर सकते (?:हो|हैं|है)|(?:tum|aap) kya kar sakte (?:ho|hain|hai)|मदद|(?:तुम|आप) कौन (?:हो|हैं)',
      ar: 'ماذا (?:يمكنك|تستطيع)(?: ان)? (?:تفعل|فعله)|ما الذي يمكنك فعله|مساعدة|من انت',
      ja: '(?:あなたは)?(?:何|なに)ができ(?:ますか?|る(?:の|んですか)?)|できることは(?:何ですか)?|ヘルプ|助けて(?:ください)?',
      zh: '你(?:都)?(?:能|会|可以)(?:帮我)?(?:做|干)?(?:些)?(?:什么|啥)|帮助|你是谁',
      ro: 'ce (?:poți|poti|știi|stii|puteți) (?:să|sa)? ?fac[ie]?(?:ți)?|ajutor|cine ești',
      tr: '(?:sen )?(?:ne|neler) yapabilir(?:sin|siniz)|yardım|(?:sen )?kimsin',
    }),
  ],
  [
    'Thanks!',
    spoken({
      es: '(?:muchas |mil )?gracias',
      fr: 'merci(?: (?:beaucoup|bien))?',
      de: '(?:vielen |besten |herzlichen )?danke?(?: (?:schön|sehr|dir|ihnen))?|dankeschön',
      pt: '(?:muito )?obrigad[oa]|valeu',
      it: '(?:molte |mille |tante )?grazie(?: mille)?',
      nl: 'dank ?(?:je|u)(?: ?wel)?|bedankt',
      hi: '(?:बहुत )?(?:धन्यवाद|शुक्रिया)|shukriya|dhanyavaad',
      ar: 'شكرا(?: (?:جزيلا|لك))?',
      ja: '(?:どうも)?ありがとう(?:ございま(?:す|した))?',
      zh: '(?:非常)?(?:谢谢|感谢|多谢)[你您了]?',
      ro: '(?:mul[țt]umesc|mersi|merci)(?: (?:mult|frumos))?',
      tr: '(?:çok )?te[şs]ekkür(?:ler| ederim)|sa[ğg] ?ol(?:un)?',
    }),
  ],
  [
    'Hello',
    spoken({
      es: 'hola|buen[oa]s(?: (?:d[ií]as|tardes|noches))?',
      fr: 'bonjour|bonsoir|salut|coucou',
      de: 'hallo|guten (?:tag|morgen|abend)|servus|moin|grüezi',
      pt: 'ol[áa]|oi|bom dia|boa (?:tarde|noite)',
      it: 'ciao|salve|buon(?:giorno|asera)',
      nl: 'hoi|goede(?:morgen|middag|navond)|dag',
      hi: 'नमस्ते|नमस्कार|namaste',
      ar: 'مرحبا|اهلا|السلام عليكم|صباح الخير|مساء الخير',
      ja: 'こんにち[はわ]|こんばん[はわ]|おはよう(?:ございます)?',
      zh: '[你您]好|早上好|嗨',
      ro: 'salut|bun[ăa](?: (?:ziua|dimineața|seara))?',
      tr: 'merhaba|selam|günaydın|iyi (?:günler|akşamlar)',
    }),
  ],
]

/** The English of greetings, thanks and the like in the languages of the window; nothing for a message that says more. */
export function everydayIn(message: string): string | undefined {
  const said = asHeard(message)
  const [first] = EVERYDAY.filter(([, words]) => words.test(said))
  const rest = EVERYDAY.reduce((text, [, words]) => text.replace(new RegExp(words, 'giu'), ' '), said)
  // "No, 45" says more than no.
  return /[\p{L}\d]/u.test(rest) ? undefined : first?.[0]
}

/** Words that stand in almost any sentence of their language, and in no English one. */
const FOREIGN = spoken({
  es: 'cuánto|cuesta|dónde|el|los|las|una|que|qué|para|mi|mis|más|quiero|haz|hazlo|pon|cambia|puedes|está|cómo|tienda|grande|rojo|verde',
  fr: 'combien|comment|où|le|une|des|du|et|je|veux|mon|mes|avec|mets|fais|dans|sur|peux-tu|rouge|vert|grand|boutique',
  de: 'wieviel|kostet|warum|der|das|den|dem|ein|eine|einen|mach|mache|ich|und|nicht|mir|mein|meine|ist|bitte|mit|für|auf|kannst|wie|größer|kleiner|grün|rot|blau|dunkel|laden',
  pt: 'quanto|custa|onde|como|uma|para|meu|minha|mais|quero|faça|faz|não|maior|menor|loja|você|está|cor|vermelho',
  it: 'quanto|costa|dove|perché|il|gli|una|mio|mia|più|voglio|fai|metti|nella|che|negozio|rosso|sono',
  nl: 'hoeveel|kost|waar|het|een|niet|maak|mijn|ik|wil|voor|groter|kleiner|kun|je|zet|winkel|rood|groen',
  hi: 'karo|mera|meri|kya|hai|kaise|chahiye',
  ar: '[\\u0620-\\u064a]+',
  ja: '[\\u3040-\\u30ff]+',
  zh: '[\\u4e00-\\u9fff]+',
  ro: 'cât|unde|cum|și|să|vreau|fă|în|magazin|culoarea',
  tr: 'kadar|nasıl|nerede|bir|ve|bu|için|yap|daha|istiyorum|büyük|küçük|renk|mağaza',
})
const ENGLISH =
  /\b(?:the|an?|my|our|is|are|it|to|of|and|for|with|in|on|at|make|put|show|add|hide|remove|change|can|you|i|we|please|call|say|from|by)\b/gi

/** Whether a message is written in another language. A foreign name or word in an English sentence doesn't make it one. */
export function isForeign(message: string): boolean {
  const said = asHeard(message)
  const foreign = said.match(new RegExp(FOREIGN, 'giu'))?.length ?? 0
  return foreign > (said.match(ENGLISH)?.length ?? 0) || /[\u0900-\u097f]{3}/.test(said)
}

const YES =
  /^(?:(?:yes|ok|okay),? )?(yes|yep|yeah|sure|ok|okay|go ahead|do it|let's do (?:it|that|this)|please do|send it|start it|publish it)\b[\s,.!]*(please|do it)?[\s.!]*$/i

/** A yes and nothing else, also to no question at all. */
export const isYesAlone = (words: string) =>
  YES.test(words) || (agrees(words) && words.search(ENGLISH) === -1 && words.trim().split(/\s+/).length < 4)

/** "Yes, make it green" is a wish of its own, as is "Send a push". In other languages any yes is one to the question. */
export const saysYes = (words: string) =>
  YES.test(words) ||
  (!/[?？]\s*$/.test(words) &&
    words.search(ENGLISH) === -1 &&
    wishesIn(WISHES, words) === null &&
    !firstWishIn(words) &&
    agrees(words))
