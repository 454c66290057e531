import type { LanguageCode } from '#shared/languages'
import { asHeard } from './merchant-words'

/**
 * What a question says that is about one of the merchant's own deeds. A word that is missing here makes the assistant ask
 * again and again; one that a shop's pages have too lets it act upon a yes to something else.
 */
const inAnyLanguage = (words: Readonly<Record<LanguageCode, string>>): RegExp =>
  new RegExp(asHeard(Object.values(words).join('|')), 'iu')

/** Neither "new releases" nor what a parcel costs ("envío gratis"). */
export const SEND = inAnyLanguage({
  en: '\\b(?:re)?send|submit|submission|publish|release(?!s)|\\bship (?:it|the|this|your)\\b|upload|\\bgo(?:es)? (?:out|live)',
  es: '(?<!\\bde )\\benv[ií](?!os? (?:gr[aá]t|r[aá]pid|a domic))|\\bmand[aeo]|publi[cq]|\\bsub(?:[aeo]|ir|imos)\\b|\\blan(?:z|ce)',
  fr: '\\benvo(?:ie|y)|soume[tn]|publi(?:e|ons)|diffus|en ligne',
  de: '(?:\\b|ab|ein|ver|über)send|schick|veröff|publizier|hochlad|\\blade .*\\bhoch\\b|einreich|ausspiel',
  pt: '(?<!\\bde )\\benvi(?!os? (?:gr[aá]t|r[aá]pid|a domic))|\\bmand[aeo]|publi[cq]|\\bsub(?:[aeo]|ir)\\b|lanç',
  it: '\\binvi[aeio]|\\bmand[aio]|pubbli|\\bcari(?:c[aoh]|chi)',
  nl: 'stu(?:ur|ren)|verstu|verzend(?:en)?\\b|publice|indienen',
  ro: 'trimi[ts]|public|înc[aă]rc',
  tr: 'gönder|yayınla|yükle',
  ar: 'رسل|رسال|نشر|رفع',
  hi: 'भेज|प्रकाशित|अपलोड',
  ja: '送[っりるれ信]|公開|配信|提出|リリース|アップロード',
  zh: '发(?:送|布|给|到|出)|推送|提交|上传|上架',
})

/** An update of the design, by its name or by whom it reaches. */
export const UPDATE = inAnyLanguage({
  en: '\\bota\\b|updat|customers',
  es: 'actuali[zc]|clientes',
  fr: 'mises? à jour|clients',
  de: 'aktualisier|kunden',
  pt: 'atuali[zs]|clientes',
  it: 'aggiorna|clienti',
  nl: 'bijgewerk|klanten',
  ro: 'actualiz|clienți',
  tr: 'güncelle|müşteri',
  ar: 'تحديث|عملا|زبائن',
  hi: 'अपडेट|ग्राहक',
  ja: 'アップデート|更新|お客',
  zh: '更新|客户|顾客',
})

/** Many languages "make" an app, as they do much else: that word counts only beside the app. */
export const BUILD = inAnyLanguage({
  en: 'build',
  es: 'compil|constru|\\b(?:cre|gener)(?:[eo]|ar|emos) (?:\\S+ ){0,2}(?:app|aplicación|versión)\\b',
  fr: "compil|constru|\\bcré(?:e|er|ons|ation de) (?:\\S+ ){0,2}(?:l')?app",
  de: '\\bbau(?:e|en|t)\\b|kompil|\\b(?:app|version)(?: jetzt| nun| für \\S+)* erstell',
  pt: 'compil|constru|\\bcri(?:[eo]|ar|emos) (?:\\S+ ){0,2}(?:app|aplicativo)\\b',
  it: "compil|costru|\\bcre(?:[io]|are|iamo) (?:\\S+ ){0,2}(?:l')?app",
  nl: 'bouw|\\bapp(?: nu| voor \\S+)* maken\\b',
  ro: 'compil|constru|\\bcre(?:ez|ăm) (?:\\S+ ){0,2}aplicați',
  tr: 'derle|oluştur',
  ar: 'بناء|(?:ا|ن|ت)بني|انش(?:اء|ئ) (?:\\S+ )?(?:ال)?(?:تطبيق|نسخة)',
  hi: 'बिल्ड|(?:ऐप|वर्शन)(?: अभी| अब)? बना',
  ja: 'ビルド|アプリを作',
  zh: '构建|打包|编译|(?:生成|制作).{0,12}应用',
})

export const CERTIFICATE = inAnyLanguage({
  en: 'certificate',
  es: 'certificad',
  fr: 'certificat',
  de: 'zertifikat',
  pt: 'certificad',
  it: 'certificat',
  nl: 'certifica',
  ro: 'certificat',
  tr: 'sertifika',
  ar: 'شهاد',
  hi: 'सर्टिफ|प्रमाणपत्र',
  ja: '証明書',
  zh: '证书',
})

const KEY_OR_SIGNATURE = inAnyLanguage({
  en: '\\bkey\\b|\\bsign(?:ing|ature)?\\b',
  es: 'clave|llave|\\bfirm',
  fr: '\\bclés?(?!\\p{L})|\\bsign',
  de: 'schlüssel|signier|signatur',
  pt: 'chave|assina',
  it: 'chiave|\\bfirm',
  nl: 'sleutel|onderteken',
  ro: '\\bchei|semn[aă]',
  tr: 'anahtar|imza',
  ar: 'مفتاح|توقيع',
  hi: 'कुंजी|साइन',
  ja: 'キー|鍵|署名',
  zh: '密钥|签名',
})
export const SIGNING = new RegExp(`${KEY_OR_SIGNATURE.source}|${CERTIFICATE.source}`, 'iu')

/** A real one, that the shop may send out. */
export const TEST_ORDER = inAnyLanguage({
  en: '\\btest[- ]?orders?\\b(?! page| screen| list)|\\border (?:\\S+ ){0,3}(?:as|for) a test',
  es: '(?:pedido|orden|compra) de prueba',
  fr: "commande (?:de |d')?(?:test|essai)",
  de: '(?:test|probe)[- ]?bestell',
  pt: '(?:pedido|encomenda|compra) de teste',
  it: 'ordine di (?:prova|test)',
  nl: '(?:proef|test)bestelling',
  ro: 'comand[aă] de (?:test|prob[aă])',
  tr: '(?:test|deneme) sipariş',
  ar: 'طلب(?:ا)? (?:تجريبي|اختبار)',
  hi: '(?:टेस्ट|परीक्षण) ऑर्डर',
  ja: 'テスト(?:の)?注文',
  zh: '测试(?:订单|下单)',
})
