import { createWordPattern } from '../../../src/main/assistant/gates/merchant-words'

// Words that merchants use to request a new look. English is missing where `redesign-requests.ts` has more precise
// patterns.

/** Arabic prefixes for "and", "for", "in" and "the", which are written as part of the word. */
const ARABIC_PREFIX = '[وفبلك]?(?:ال|لل|ل|ب)?'

/** Matches names of festivals and sales. */
export const FESTIVAL_PATTERN = createWordPattern({
  es: 'navidad|navideñ\\p{L}*|año nuevo|reyes magos|san valentín|día de la madre|día del padre|pascua|rebajas|liquidación',
  fr: 'no[eë]l|nouvel an|saint-valentin|fête des (?:mères|pères)|pâques|soldes',
  de: 'weihnacht\\p{L}*|advents?|advents(?:zeit|design|angebot)\\p{L}*|silvester\\p{L}*|neujahr\\p{L}*|ostern|oster(?:n|design|angebot|aktion)\\p{L}*|valentinstag\\p{L}*|muttertag\\p{L}*|vatertag\\p{L}*|\\p{L}*ausverkauf\\p{L}*|schlussverkauf',
  pt: 'promoção|natal|natalin\\p{L}*|ano novo|páscoa|carnaval|dia das mães|dia dos (?:pais|namorados)|festa junina|liquidação',
  it: 'natale|natalizi\\p{L}*|capodanno|pasqua\\p{L}*|carnevale|san valentino|festa (?:della mamma|del papà)|saldi',
  nl: 'kerst\\p{L}*|sinterklaas\\p{L}*|nieuwjaar\\p{L}*|pasen|paas\\p{L}*|valentijns\\p{L}*|moederdag\\p{L}*|vaderdag\\p{L}*|koningsdag\\p{L}*|uitverkoop',
  ro: 'crăciun\\p{L}*|craciun\\p{L}*|anul nou|anului nou|paște\\p{L}*|paști\\p{L}*|mărțișor\\p{L}*|ziua mamei|reduceri(?:le)? de|lichidare',
  tr: 'bayram\\p{L}*|ramazan\\p{L}*|yılbaşı\\p{L}*|yeni yıl|sevgililer günü|anneler günü|babalar günü|efsane cuma|büyük indirim',
  ar: `${ARABIC_PREFIX}(?:عيد|رمضان|كريسماس|ميلاد|تخفيضات)|رأس السنة|الجمعة البيضاء|اليوم الوطني`,
  hi: 'त्योहार|त्यौहार|दिवाली|दीवाली|होली|ईद|क्रिसमस|नया साल|नए साल|रमजान|नवरात्रि|दशहरा|राखी|रक्षाबंधन|सेल',
  ja: 'クリスマス|ハロウィン|ディ(?:ワリ|ーワーリー)|ラマダン|イースター|感謝祭|正月|新年|バレンタイン|ホワイトデー|母の日|父の日|七夕|ひな祭り|夏祭り|ブラックフライデー|福袋|セール(?!価格|バッジ|ラベル|品)',
  zh: '春节|新年|元旦|排灯节|斋月|开斋节|万圣节|感恩节|复活节|中秋|端午|国庆|圣诞|情人节|母亲节|父亲节|双十一|双11|双十二|黑五|黑色星期五|大促|清仓|节日',
})

export const NEW_LOOK_PATTERN = createWordPattern({
  es: 'tema|rediseñ\\p{L}*|modo (?:oscuro|claro)|nuevo (?:aspecto|diseño|look)',
  fr: 'thème|refonte|relook\\p{L}*|mode (?:sombre|clair)|nouveau (?:look|design)|nouvelle apparence',
  de: 'neugestalt\\p{L}*|umgestalt\\p{L}*|gestalt\\p{L}* [^.!?\\n]{0,30}neu|überarbeit\\p{L}*|dunkelmodus|(?:dunkler|heller) modus|neue[sn]? (?:design|look|aussehen)|\\p{L}+design|\\p{L}*theme',
  pt: 'redesenh\\p{L}*|modo (?:escuro|claro)|novo (?:visual|design)|nova aparência',
  it: 'ridisegn\\p{L}*|restyling|modalità (?:scura|chiara)|nuovo (?:aspetto|look|design)',
  nl: 'thema|herontwerp\\p{L}*|(?:donkere|lichte) modus|nieuwe look|nieuw (?:uiterlijk|ontwerp)',
  ro: 'temă|tema|reproiect\\p{L}*|mod(?:ul)? (?:întunecat|luminos)|aspect nou|look nou|un nou aspect',
  tr: 'tema\\p{L}*|yeniden tasarla\\p{L}*|yeni (?:görünüm|tasarım)|(?:koyu|karanlık|açık) (?:mod|tema)',
  ar: `${ARABIC_PREFIX}(?:ثيم|سمة)|(?:إعادة|أعد) تصميم|صمم [^.!؟\\n]{0,30}من جديد|(?:تصميم|مظهر|شكل)ا? جديدا?|الوضع (?:الداكن|الليلي|الفاتح)`,
  hi: 'naya (?:look|design)|थीम|नया लुक|नया डिज़ाइन|डिज़ाइन बदल[\\p{L}\\p{M}]*|डार्क मोड|लाइट मोड|रीडिज़ाइन',
  ja: 'テーマ|リデザイン|リニューアル|模様替え|ダークモード|ライトモード|新しい(?:見た目|デザイン)|デザインを一新|配色',
  zh: '主题|重新设计|改版|换新|(?:深色|暗黑|浅色)模式|新(?:外观|风格|设计)|配色',
})

export const REMOVAL_PATTERN = createWordPattern({
  en: 'remove|turn\\s+off|switch\\s+off|get\\s+rid\\s+of|undo|revert|go\\s+back|delete|disable|stop|hide|take\\s+(?:off|down|away)|no\\s+more',
  es: 'quit(?:a|ar|es?)|elimin\\p{L}*|borr(?:a|ar|e)|desactiv\\p{L}*|ocult\\p{L}*|deshaz|deshacer',
  fr: 'enlèv\\p{L}*|enlever|retirer|retirez|retire l[ae]s?|supprim\\p{L}*|désactiv\\p{L}*|masque[rz]|masque l[ae]s?|cache[rz]|cache l[ae]s?|annul\\p{L}*',
  de: 'entfern\\p{L}*|lösch\\p{L}*|\\p{L}*schalt\\p{L}* .{0,40}(?:aus|ab)|ausschalt\\p{L}*|abschalt\\p{L}*|ausblend\\p{L}*|versteck\\p{L}*|rückgängig|weg',
  pt: 'tirar|tir[ae] (?:o|a)s?|remov\\p{L}*|apag\\p{L}*|exclu(?:a|ir|i)|desativ\\p{L}*|escond\\p{L}*|desfa[çz]\\p{L}*',
  it: 'togli\\p{L}*|rimuov\\p{L}*|disattiv\\p{L}*|nascond\\p{L}*|annull\\p{L}*',
  nl: 'verwijder\\p{L}*|weghalen|uitzetten|uitschakel\\p{L}*|zet .{0,40}uit|verberg\\p{L}*|ongedaan',
  ro: 'șterge\\p{L}*|scoate\\p{L}*|dezactiv\\p{L}*|ascund\\p{L}*|anulează|renunță',
  tr: 'kaldır\\p{L}*|sil|silin|kapat\\p{L}*|gizle\\p{L}*|geri al\\p{L}*',
  ar: 'احذف\\p{L}*|حذف|أزل\\p{L}*|إزالة|أطفئ|عطل|أخف\\p{L}*|إخفاء|ألغ\\p{L}*|إلغاء|تراجع|شيل',
  hi: 'हटा[\\p{L}\\p{M}]*|मिटा[\\p{L}\\p{M}]*|छिपा[\\p{L}\\p{M}]*|बंद कर[\\p{L}\\p{M}]*|निकाल[\\p{L}\\p{M}]*',
  ja: '削除|消して|外して|やめて|オフに|非表示|元に戻',
  zh: '删除|删掉|去掉|移除|取消|关闭|关掉|隐藏|撤销|恢复',
})

/** Matches single parts of the app, such as a banner or a button. */
export const APP_PART_PATTERN = createWordPattern({
  es: 'banners?|cabecera|encabezado|título|texto|botón|botones|sección|pestaña|icono|imagen|foto|etiqueta|precio|cartel',
  fr: 'bannières?|bandeau|en-tête|titre|texte|boutons?|section|onglet|icône|image|photo|badge|prix|affiche',
  de: '\\p{L}*banner|kopfzeile|header|überschrift|titel|text|knopf|button|schaltfläche|bereich|abschnitt|symbol|bild|foto|preis|plakat',
  pt: 'cabeçalho|botão|botões|seção|secção|aba|ícone|imagem|preço|etiqueta|pôster',
  it: 'intestazione|titolo|testo|pulsante|bottone|sezione|scheda|icona|immagine|prezzo|etichetta|locandina',
  nl: 'koptekst|kop|tekst|knop|sectie|tabblad|pictogram|afbeelding|prijs|poster',
  ro: 'banner(?:ul|e)?|antet(?:ul)?|titlul?|text(?:ul)?|buton(?:ul)?|secțiune\\p{L}*|pictogram\\p{L}*|imagine\\p{L}*|preț\\p{L}*|afiș\\p{L}*',
  tr: 'banner\\p{L}*|afiş\\p{L}*|başlık\\p{L}*|başlığ\\p{L}*|metin|metni|buton\\p{L}*|düğme\\p{L}*|bölüm\\p{L}*|simge\\p{L}*|resim|resmi|fiyat\\p{L}*',
  ar: `${ARABIC_PREFIX}(?:لافتة|بانر|رأس|عنوان|نص|زر|قسم|أيقونة|صورة|سعر|ملصق)`,
  hi: 'बैनर|हेडर|शीर्षक|टेक्स्ट|बटन|सेक्शन|टैब|आइकन|तस्वीर|फ़ोटो|कीमत|पोस्टर',
  ja: 'バナー|ヘッダー|タイトル|見出し|文字|テキスト|ボタン|セクション|タブ|アイコン|画像|写真|価格|ポスター',
  zh: '横幅|页眉|标题|文字|文案|按钮|板块|标签|图标|图片|照片|价格|海报',
})

export const TWEAK_PATTERN = createWordPattern({
  es: 'más (?:grande|pequeñ|alt|baj|anch|oscur|clar|brillante)\\p{L}*|agranda\\p{L}*|muev\\p{L}*|mover|corrig\\p{L}*|corregir|cambia\\p{L}* el (?:texto|título|color)|reemplaz\\p{L}*|alinea\\p{L}*|centra\\p{L}*|añad\\p{L}*|agreg\\p{L}*',
  fr: 'plus (?:grand|petit|haut|bas|large|sombre|foncé|clair)\\p{L}*|agrandi\\p{L}*|déplac\\p{L}*|corrig\\p{L}*|change\\p{L}* le (?:texte|titre)|change\\p{L}* la couleur|remplac\\p{L}*|align\\p{L}*|centr\\p{L}*|ajout\\p{L}*',
  de: 'größer|kleiner|höher|niedriger|breiter|schmaler|dunkler|heller|verschieb\\p{L}*|korrigier\\p{L}*|änder\\p{L}* (?:den text|die farbe|den titel)|ersetz\\p{L}*|zentrier\\p{L}*|hinzu\\p{L}*|ergänz\\p{L}*',
  pt: 'maior|menor|mais (?:alt|baix|larg|escur|clar)\\p{L}*|aument\\p{L}*|mov(?:a|er)|corrij\\p{L}*|mud\\p{L}* (?:o texto|o título|a cor)|substitu\\p{L}*|alinh\\p{L}*|centraliz\\p{L}*|adicion\\p{L}*',
  it: 'più (?:grand|piccol|alt|bass|larg|scur|chiar)\\p{L}*|ingrandi\\p{L}*|spost\\p{L}*|corregg\\p{L}*|cambia\\p{L}* (?:il testo|il titolo|il colore)|sostitui\\p{L}*|alline\\p{L}*|centra\\p{L}*|aggiung\\p{L}*',
  nl: 'groter|kleiner|hoger|lager|breder|smaller|donkerder|lichter|verplaats\\p{L}*|verbeter\\p{L}*|verander\\p{L}* (?:de tekst|de titel|de kleur)|vervang\\p{L}*|centreer|voeg\\p{L}*|toevoegen',
  ro: 'mai (?:mar|mic|înalt|lat|închis|deschis)\\p{L}*|mărește|micșorează|mută|corectează|schimbă (?:textul|titlul|culoarea)|înlocui\\p{L}*|aliniază|centrează|adaugă',
  tr: '(?:daha )?(?:büyük|küçük|geniş|dar|koyu|açık) (?:yap|olsun)\\p{L}*|büyüt\\p{L}*|küçült\\p{L}*|taşı\\p{L}*|düzelt\\p{L}*|değiştir\\p{L}*|hizala\\p{L}*|ortala\\p{L}*|ekle\\p{L}*',
  ar: 'أكبر|أصغر|أطول|أعرض|أغمق|أفتح|كبر|صغر|حرك|انقل|صحح|غير (?:النص|العنوان|اللون)|استبدل|وسط|أضف',
  hi: 'बड़[ाीे]|छोट[ाीे]|चौड़[ाीे]|गहर[ाीे]|हल्क[ाीे]|खिसका[\\p{L}\\p{M}]*|ठीक कर[\\p{L}\\p{M}]*|बदल[\\p{L}\\p{M}]*|जोड़[\\p{L}\\p{M}]*',
  ja: '大きく|小さく|高く|低く|広く|狭く|暗く|明るく|移動|直して|修正|変更して|置き換え|中央|追加',
  zh: '大一点|小一点|更大|更小|变大|变小|放大|缩小|移到|移动|改成|修改|更正|替换|居中|对齐|添加|加上',
})

/** Matches words that refer to the whole app, such as "theme" or "every page". */
export const WHOLE_APP = createWordPattern({
  en: [
    'theme|look|mode|colou?r\\s*scheme|whole|entire|everywhere|the\\s+app|my\\s+app|premium',
    'all\\s+(?:the\\s+)?(?:pages?|screens?|banners?)|every\\s+(?:page|screen|banner)',
  ].join('|'),
  es: '(?:la|mi|toda la) (?:app|aplicación)|todas las (?:páginas|pantallas)|tema|modo',
  fr: "(?:l'|mon |toute l')app(?:li|lication)?|toutes les (?:pages|bannières)|tous les écrans|thème|mode",
  de: '(?:die|meine|ganze|gesamte) app|alle (?:seiten|banner)|theme|design|\\p{L}+modus|modus',
  pt: '(?:o|meu|todo o) app|todas as (?:páginas|telas)|tema|modo',
  it: "(?:l'|la mia |tutta l')app|tutte le (?:pagine|schermate)|tema|modalità",
  nl: "(?:de|mijn|hele) app|alle (?:pagina's|schermen|banners)|thema|modus",
  ro: 'aplicați\\p{L}*|toate (?:paginile|ecranele|bannerele)|temă|tema|modul',
  tr: 'uygulama\\p{L}*|tüm (?:sayfa|ekran)\\p{L}*|tema\\p{L}*|mod',
  ar: `${ARABIC_PREFIX}تطبيق\\p{L}*|(?:كل|جميع) (?:الصفحات|الشاشات)|${ARABIC_PREFIX}(?:ثيم|سمة)|الوضع`,
  hi: 'ऐप|(?:सभी|सारे) (?:पेज|बैनर)|थीम|मोड',
  ja: 'アプリ|全(?:ページ|画面|体)|すべてのページ|テーマ|モード',
  zh: '应用|(?:所有|全部|每个)(?:页面|横幅)|主题|模式',
})

export const KEEP_COLORS_PATTERN = createWordPattern({
  en: [
    "(?:keep|same|current|existing|my own|don'?t change)\\b[^.]{0,30}\\b(?:colou?rs?|theme|look|mode)",
    'keep (?:it|them) as',
  ].join('|'),
  es: together('mant[eé]n\\p{L}*|conserv\\p{L}*|dej(?:a|ar|en)|mism[oa]s', 'color(?:es)?|tema|theme'),
  fr: together('gard\\p{L}*|conserv\\p{L}*|mêmes', 'couleurs?|thème|theme'),
  de: together('behalt\\p{L}*|beibehalt\\p{L}*|gleichen|so lassen', '\\p{L}*farben?|thema|theme'),
  pt: together('manter|mantenha|conserv\\p{L}*|mesmas|deix\\p{L}*', 'cores|tema|theme'),
  it: together('mantieni|mantenere|conserv\\p{L}*|lascia\\p{L}*|stessi', 'colori|tema|theme'),
  nl: together('behoud\\p{L}*|houd|hou|dezelfde', 'kleuren|thema|theme'),
  ro: together('păstr\\p{L}*|aceleași', 'culori(?:le)?|tema|theme'),
  tr: together('koru\\p{L}*|kalsın|aynı|mevcut', 'renk\\p{L}*|tema|theme'),
  ar: together('أبق\\p{L}*|احتفظ\\p{L}*|حافظ\\p{L}*|نفس', 'ألوان\\p{L}*|الألوان'),
  hi: together('रख[\\p{L}\\p{M}]*|वही', 'रंग|theme'),
  ja: '(?:色|カラー|配色|テーマ)[^。！？\\n]{0,12}(?:そのまま|維持|キープ|変え(?:ない|ず)|残)|(?:今|現在)の(?:色|カラー|配色)',
  zh: '(?:保留|保持|不改|不变|不要改)[^。！？\\n]{0,8}(?:颜色|配色|色彩)|(?:颜色|配色|色彩)[^。！？\\n]{0,8}(?:不变|不改|保持|保留)',
})

/** Returns a pattern that matches both parts close together in one sentence, in either order. */
function together(keep: string, colours: string): string {
  const gap = '[^.!?\\n]{0,30}(?<!\\p{L})'
  return `(?:${keep})(?![\\p{L}\\p{M}])${gap}(?:${colours})|(?:${colours})(?!\\p{L})${gap}(?:${keep})`
}

export const DARK_MODE_PATTERN = createWordPattern({
  en: 'dark|night|black (?:theme|background|mode)',
  es: 'oscur[oa]s?',
  fr: 'sombres?|foncée?s?',
  de: 'dunk(?:el|l)\\p{L}*',
  pt: 'escur[oa]s?',
  it: 'scur[oaie]',
  nl: 'donkere?',
  ro: 'întunecat\\p{L}*|închis\\p{L}*',
  tr: 'koyu|karanlık',
  ar: 'داكن\\p{L}*|الداكن|ليلي|الليلي|غامق\\p{L}*|مظلم',
  hi: 'डार्क|गहर[ाीे]|काल[ाीे]',
  ja: 'ダーク|暗い|暗め|暗く|黒',
  zh: '深色|暗|黑(?!五|色星期五)',
})

/** Spanish and Portuguese for "light". Not matched at the start of a message, where "claro" means "of course". */
const CLARO = '(?<!^\\s*)clar[oa]s?'

export const LIGHT_MODE_PATTERN = createWordPattern({
  en: 'light|bright|white (?:theme|background|mode)',
  es: CLARO,
  fr: '(?:mode|couleurs?|pages?|version) claires?|clair',
  de: 'hell(?! (?:yes|yeah|no))|helle[rsnm]?',
  pt: CLARO,
  it: 'chiar[oie]|(?:modalità|versione) chiara',
  nl: 'lichte?',
  ro: 'luminos\\p{L}*|deschis\\p{L}*',
  tr: 'açık|aydınlık',
  ar: 'فاتح\\p{L}*|الفاتح|مضيء',
  hi: 'लाइट|हल्क[ाीे]|सफ़ेद',
  ja: 'ライト|明るい|明るめ|明るく|白',
  zh: '浅色|明亮|亮色|白色',
})

export const CHANGE_VERB_PATTERN = createWordPattern({
  en: 'make|put|add|change|set|move|turn|give|use|show|hide|remove|replace|swap|write|rename|place',
  es: 'pon\\p{L}*|haz|hazme|cambia\\p{L}*|añad\\p{L}*|agreg\\p{L}*|quita\\p{L}*|muev\\p{L}*|muestra\\p{L}*|usa',
  fr: 'mets|mettez|fais|faites|rends|change\\p{L}*|ajout\\p{L}*|déplac\\p{L}*|affich\\p{L}*|utilis\\p{L}*|remplac\\p{L}*|enlèv\\p{L}*',
  de: 'mach\\p{L}*|setz\\p{L}*|änder\\p{L}*|füg\\p{L}*|zeig\\p{L}*|nimm|stell\\p{L}*|leg\\p{L}*|verschieb\\p{L}*|ersetz\\p{L}*|entfern\\p{L}*',
  pt: 'coloc\\p{L}*|põe|ponha|faz|faça|mud\\p{L}*|adicion\\p{L}*|mostr\\p{L}*|usa|use|troc\\p{L}*|tir[ae]',
  it: 'metti\\p{L}*|fai|rendi|cambia\\p{L}*|aggiung\\p{L}*|spost\\p{L}*|mostra\\p{L}*|usa|sostitui\\p{L}*|togli\\p{L}*',
  nl: 'maak|zet|verander\\p{L}*|voeg|wijzig\\p{L}*|verplaats\\p{L}*|toon|gebruik|vervang\\p{L}*|verwijder\\p{L}*',
  ro: 'pune\\p{L}*|fă|schimbă|adaugă|mută|arată|folosește|înlocuiește|scoate|șterge',
  tr: 'yap\\p{L}*|koy\\p{L}*|ekle\\p{L}*|değiştir\\p{L}*|taşı\\p{L}*|göster\\p{L}*|kullan\\p{L}*|kaldır\\p{L}*',
  ar: 'اجعل\\p{L}*|ضع|أضف|غير|انقل|أظهر|استخدم|استبدل|احذف',
  hi: '(?:बना|लगा|जोड़|बदल|डाल|दिखा|हटा)[\\p{L}\\p{M}]*',
  ja: '追加|変えて|変更|入れて|置いて|移動|大きく|小さく|丸く|付けて|つけて|表示して|削除|消して',
  zh: '加|改|换|放|移|调|设|把|变|删',
})

/** Matches mentions of an offer, which the scope question also covers. */
export const OFFER_PATTERN = createWordPattern({
  en: 'offers?|discounts?|banners?|percent|off',
  es: 'ofertas?|descuentos?|banners?',
  fr: 'offres?|remises?|promos?|bannières?',
  de: '\\p{L}*angebot\\p{L}*|rabatt\\p{L}*|\\p{L}*banner',
  pt: 'ofertas?|descontos?|banners?',
  it: 'offert[ae]|sconti|sconto|banner',
  nl: 'aanbieding\\p{L}*|korting\\p{L}*|\\p{L}*banners?',
  ro: 'ofert\\p{L}*|reducer\\p{L}*|banner\\p{L}*',
  tr: 'teklif\\p{L}*|indirim\\p{L}*|kampanya\\p{L}*|banner\\p{L}*|afiş\\p{L}*',
  ar: `${ARABIC_PREFIX}(?:عرض|عروض|خصم|لافتة|بانر)`,
  hi: 'ऑफ़र|छूट|बैनर',
  ja: 'オファー|割引|特典|バナー',
  zh: '优惠|折扣|横幅',
})
