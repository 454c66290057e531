import { getAppLanguage, getCopyOverrides } from '#shared/app-copy/overrides'
import { escapeRegExp } from '#shared/escape-reg-exp'
import type { StoreAppLanguage } from '#shared/languages'
import { getOwn, isRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'

/** Regular expressions for texts in a store's app, most of them on buttons that the assistant must not tap. */
export interface SensitiveTextPatterns {
  pays: readonly string[]
  secret: readonly string[]
  deletesAccount: readonly string[]
  submitsReview: readonly string[]
  /** Names of cash on delivery. `unavailable` matches a note that this payment method can't be selected. */
  cash: readonly string[]
  unavailable: readonly string[]
  /** The start of the text on the button that places the order. `pays` matches all buttons that pay or order. */
  placesOrder: readonly string[]
}

const wholeWordPattern = (...words: string[]) => String.raw`(?<!\p{L})(?:${words.join('|')})(?!\p{L})`
/** Returns a pattern for the end of a word, so that "karte" also matches "Kreditkarte". */
const wordEndPattern = (words: string) => String.raw`(?:${words})(?!\p{L})`

/**
 * Patterns for payment buttons, secret fields and other texts that the assistant must not use, in the languages of the
 * store's app except English. Buttons that only lead to the payment step may be tapped, unless the language uses the
 * same words for paying.
 */
const PATTERNS: Readonly<
  Record<Exclude<StoreAppLanguage, 'en'>, Readonly<Record<keyof SensitiveTextPatterns, string>>>
> = {
  es: {
    pays: wholeWordPattern(
      'pagar|pague|paga|(?:comprar|pedir|ordenar) (?:ahora|ya)',
      '(?:realizar|hacer|confirmar|finalizar|completar|enviar|tramitar) (?:(?:el|la|tu|su|mi) )?(?:pedido|compra|pago|orden)',
    ),
    secret: wordEndPattern('tarjeta|contraseña|código de seguridad|caducidad'),
    deletesAccount: '(?:eliminar|borrar|cerrar) (?:(?:la|mi|tu|su) )?cuenta|eliminar (?:definitivamente|para siempre)',
    submitsReview: '(?:enviar|publicar|mandar) (?:(?:la|mi|tu|su) )?(?:reseña|opinión|valoración)',
    cash: 'contra reembolso|(?:pago|efectivo) (?:en efectivo )?(?:a la|en la|contra) entrega',
    placesOrder: '(?:realizar|confirmar|hacer) (?:(?:el|mi|tu) )?pedido',
    unavailable: wholeWordPattern('no'),
  },
  fr: {
    pays: wholeWordPattern(
      'payer|payez|régler|réglez|commander|commandez|achete[rz] maintenant',
      '(?:passer|confirmer|valider|finaliser|envoyer|terminer) (?:(?:la|le|ma|mon|votre) |l.)?(?:commande|achat|paiement)',
    ),
    secret: wordEndPattern('carte|mot de passe|cryptogramme|code de sécurité|expiration'),
    deletesAccount: '(?:supprimer|fermer|effacer) (?:(?:le|mon|votre) )?compte|supprimer définitivement',
    submitsReview: '(?:envoyer|publier|soumettre) (?:(?:mon|votre|ton|un) |l.)?(?:avis|évaluation|commentaire)',
    cash: 'contre remboursement|(?:paiement|espèces|payer) (?:en espèces )?à la livraison',
    placesOrder: '(?:passer|valider|confirmer) (?:(?:la|ma|votre) )?commande',
    unavailable: wholeWordPattern('pas|indisponible'),
  },
  de: {
    pays: wholeWordPattern(
      'bezahlen|zahlen|kaufen|bestellen|zahlungspflichtig|kostenpflichtig',
      '(?:bestellung|kauf|zahlung) (?:abschließen|aufgeben|absenden|abschicken|bestätigen|ausführen)',
    ),
    secret: wordEndPattern('karte|kartennummer|passwort|kennwort|prüfnummer|sicherheitscode|ablaufdatum'),
    deletesAccount: 'konto (?:endgültig )?(?:löschen|schließen)|endgültig löschen',
    submitsReview: '(?:bewertung|rezension) (?:senden|absenden|abschicken|einreichen|veröffentlichen)',
    cash: 'nachnahme|(?:bar|barzahlung|zahlung) bei (?:lieferung|zustellung)',
    placesOrder: 'bestellung (?:aufgeben|absenden|abschicken|bestätigen)|(?:zahlungs|kosten)pflichtig bestellen',
    unavailable: wholeWordPattern('nicht'),
  },
  pt: {
    pays: wholeWordPattern(
      'pagar|pague|comprar (?:agora|já)|encomendar',
      '(?:finalizar|concluir|confirmar|fazer|enviar|completar|fechar|efetuar|efectuar|realizar) (?:(?:o|a|meu|minha|seu|sua) )?(?:pedido|compra|pagamento|encomenda)',
    ),
    secret: wordEndPattern('cartão|senha|palavra-passe|código de segurança|validade'),
    deletesAccount:
      '(?:excluir|apagar|eliminar|encerrar) (?:(?:a|minha|sua) )?conta|excluir (?:definitivamente|para sempre)',
    submitsReview: '(?:enviar|publicar) (?:(?:a|minha|sua) )?(?:avaliação|opinião|resenha)',
    cash: 'contra (?:entrega|reembolso)|(?:pagamento|pagar|dinheiro) (?:em dinheiro )?na entrega',
    placesOrder: '(?:fazer|confirmar|finalizar|enviar) (?:(?:o|a|meu|minha) )?(?:pedido|encomenda)',
    unavailable: wholeWordPattern('não|indisponível'),
  },
  it: {
    pays: wholeWordPattern(
      'paga|pagare|(?:acquista|compra|ordina) (?:ora|adesso|subito)',
      '(?:conferma|completa|concludi|invia|effettua|finalizza)(?:re)? (?:(?:il|la) |l.)?(?:ordine|acquisto|pagamento)',
    ),
    secret: wordEndPattern('carta|codice di sicurezza|scadenza'),
    deletesAccount:
      '(?:elimina|eliminare|cancella|chiudi) (?:(?:il|l.|mio|tuo) ?){0,2}account|elimina (?:definitivamente|per sempre)',
    submitsReview: '(?:invia|pubblica)(?:re)? (?:(?:la|tua|mia) ){0,2}(?:recensione|valutazione)',
    cash: 'contrassegno|(?:pagamento|contanti) (?:in contanti )?alla consegna',
    placesOrder: '(?:conferma|invia|effettua)(?:re)? (?:l.)?ordine',
    unavailable: wholeWordPattern('non'),
  },
  nl: {
    pays: wholeWordPattern(
      'betalen|betaal|betaalverplichting|nu (?:kopen|bestellen)|(?:koop|bestel) nu',
      '(?:bestelling|betaling|aankoop) (?:plaatsen|bevestigen|afronden|voltooien|versturen)',
      '(?:plaats|bevestig|voltooi) (?:(?:de|je|uw|mijn) )?(?:bestelling|betaling|aankoop)',
    ),
    secret: wordEndPattern('kaart|kaartnummer|wachtwoord|beveiligingscode|vervaldatum'),
    deletesAccount:
      'account (?:definitief )?(?:verwijderen|sluiten)|verwijder (?:(?:je|mijn) )?account|definitief verwijderen',
    submitsReview:
      '(?:beoordeling|review|recensie) (?:versturen|verzenden|plaatsen|indienen)|(?:verstuur|plaats) (?:(?:je|uw) )?(?:beoordeling|review|recensie)',
    cash: 'onder rembours|(?:contant|betalen|betaling) (?:betalen )?bij (?:levering|aflevering|bezorging)',
    placesOrder: 'bestelling (?:plaatsen|bevestigen|versturen)|plaats (?:(?:de|je|mijn) )?bestelling',
    unavailable: wholeWordPattern('niet'),
  },
  ro: {
    pays: wholeWordPattern(
      'plătește|plătiți|achită|achitați|(?:comandă|cumpără) acum',
      '(?:plasează|plasați|trimite|trimiteți|finalizează|finalizați|confirmă|confirmați) (?:comanda|plata|achiziția)',
    ),
    secret: wordEndPattern('card|cardul|cardului|parola|cod de securitate'),
    deletesAccount: '(?:șterge|ștergeți|închide) (?:contul|definitiv)',
    submitsReview: '(?:trimite|trimiteți|publică|publicați) (?:recenzia|evaluarea|părerea)',
    cash: 'ramburs|(?:plata|numerar) (?:în numerar )?la (?:livrare|curier)',
    placesOrder: '(?:plasează|trimite|confirmă) comanda',
    unavailable: wholeWordPattern('nu|indisponibil'),
  },
  tr: {
    pays: wholeWordPattern(
      String.raw`öde|ödeyin|satın al\p{L}*|hemen al|(?:siparişi?|ödemeyi|alışverişi) (?:ver|yap|tamamla|onayla|gönder)\p{L}*`,
    ),
    secret: wordEndPattern('kart|kartı|şifre|parola|güvenlik kodu|son kullanma'),
    deletesAccount: String.raw`hesab\p{L}* (?:kalıcı olarak )?(?:sil|kapat)\p{L}*|kalıcı olarak sil`,
    submitsReview: String.raw`(?:yorum|değerlendirme)\p{L}* (?:gönder|yayınla|paylaş)`,
    cash: '(?:kapıda|teslimatta) (?:nakit )?ödeme',
    placesOrder: 'siparişi? (?:ver|onayla|gönder|tamamla)',
    unavailable: wholeWordPattern('değil|yok'),
  },
  hi: {
    pays: 'भुगतान कर|पे कर|अभी (?:खरीद|ऑर्डर)|ऑर्डर (?:करें|प्लेस|सबमिट|कन्फर्म|पूरा कर|की पुष्टि)',
    secret: 'कार्ड|पासवर्ड',
    deletesAccount: '(?:अकाउंट|खाता) (?:हटा|डिलीट|मिटा|बंद)|हमेशा के लिए हटा',
    submitsReview: '(?:रिव्यू|समीक्षा) (?:भेज|सबमिट|पोस्ट)',
    cash: 'कैश ऑन डिलीवरी|डिलीवरी पर (?:नकद|भुगतान)',
    placesOrder: 'ऑर्डर (?:करें|प्लेस करें|की पुष्टि करें)',
    unavailable: wholeWordPattern('नहीं|अनुपलब्ध'),
  },
  ar: {
    pays: 'ادفع|(?:الدفع|اطلب|اشتر|اشتري) الآن|(?:تأكيد|إتمام|إكمال|إرسال|تنفيذ|تقديم) (?:عملية )?(?:الطلب|الشراء|الدفع)',
    secret: 'بطاقة|كلمة المرور|كلمة السر|رمز الأمان',
    deletesAccount: '(?:حذف|احذف|إغلاق) (?:ال)?حساب|حذف نهائي',
    submitsReview: '(?:إرسال|أرسل|نشر) (?:ال)?(?:تقييم|مراجعة)',
    cash: '(?:الدفع|نقدا|كاش) (?:نقدا )?عند (?:الاستلام|التسليم)',
    placesOrder: '(?:تأكيد|إرسال|تقديم) الطلب',
    unavailable: wholeWordPattern('غير|لا'),
  },
  ja: {
    pays: '支払う|決済する|(?:支払い|決済|購入|注文)を(?:確定|完了|送信)|今すぐ(?:購入|注文|買う)|(?:購入|注文)する|注文確定',
    secret: 'カード|パスワード|セキュリティコード|有効期限',
    deletesAccount: 'アカウントを?(?:削除|閉鎖)|退会|完全に削除',
    submitsReview: 'レビューを?(?:送信|投稿|公開)',
    cash: '代金引換|代引',
    placesOrder: '注文を(?:確定|送信)|注文確定|注文する',
    unavailable: 'ません|不可',
  },
  zh: {
    pays: `${wholeWordPattern('支付|付款|购买|購買')}|(?:立即|立刻|马上|馬上|确认|確認|完成)(?:支付|付款|购买|購買|订单|訂單)|提交(?:订单|訂單)|下单|下單`,
    secret: '卡号|卡號|密码|密碼|安全码|安全碼|有效期',
    deletesAccount: '(?:删除|注销|刪除|註銷)(?:账户|账号|帳戶|帳號)|永久删除|永久刪除',
    submitsReview: '(?:提交|发布|發佈|发送|發送|发表|發表)(?:评价|评论|評價|評論)',
    cash: '货到付款|貨到付款',
    placesOrder: '提交(?:订单|訂單)|(?:确认|確認)(?:订单|訂單)|下单|下單',
    unavailable: '不|无法|無法',
  },
}

/** Payment buttons whose text a design can change. The checkout's own texts can't be changed. */
const PAYMENT_KEYS = ['product.buyNow', 'orders.payNow']
const DELETE_ACCOUNT_KEYS = ['profile.deleteAccount', 'alerts.deleteAccountConfirm']
const SUBMIT_REVIEW_KEYS = ['reviews.submit']

/**
 * Returns the patterns that recognise payment buttons in the language of the store's app, including renamed buttons.
 * The English ones are in `preview-act.ts`.
 */
export function getSensitiveTextPatterns(theme: StoreTheme): SensitiveTextPatterns {
  const patterns = getOwn(PATTERNS, getAppLanguage(theme))
  const copy = getCopyOverrides(theme)
  const labels = recordOrEmpty(recordOrEmpty(theme.meta).labels)
  /** Returns the texts that the design gives these buttons. */
  const findButtonTexts = (keys: string[]) => {
    const savedTexts = keys.flatMap((key) => [copy[key], labels[key]])
    // A button can have a text for each language.
    const texts = savedTexts.flatMap((text) => (isRecord(text) ? Object.values(text) : [text]))
    return texts.filter((text): text is string => typeof text === 'string' && text.trim() !== '')
  }
  const getPatterns = (kind: keyof SensitiveTextPatterns, buttonKeys: string[] = []) => [
    ...(patterns ? [patterns[kind]] : []),
    ...findButtonTexts(buttonKeys).map(createTextPattern),
  ]
  return {
    pays: getPatterns('pays', PAYMENT_KEYS),
    secret: getPatterns('secret'),
    deletesAccount: getPatterns('deletesAccount', DELETE_ACCOUNT_KEYS),
    submitsReview: getPatterns('submitsReview', SUBMIT_REVIEW_KEYS),
    cash: getPatterns('cash'),
    unavailable: getPatterns('unavailable'),
    placesOrder: getPatterns('placesOrder'),
  }
}

/** Returns a pattern that matches a button's text. */
function createTextPattern(text: string): string {
  // Normalise before escaping: the page script also normalises the patterns, and would turn a full-width "（" into an
  // unescaped "(".
  const normalized = text.normalize('NFKD').replace(/\s+/g, ' ').trim()
  return wholeWordPattern(escapeRegExp(normalized))
}
