import { createWordPattern } from './merchant-words'

/**
 * Matches words for the scope of a redesign, such as "all pages" or "home only". In every language of the window, because
 * the assistant also translates the suggested replies that name the scope.
 */
export const REDESIGN_SCOPE_PATTERN = createWordPattern({
  en: [
    '(?:all|every|whole|entire)\\b[^.?!\\n]{0,20}\\b(?:pages?|banners?|app|screens?|tabs?)|everywhere',
    'home\\b[^.?!\\n]{0,15}\\b(?:only|tab|page|screen)|(?:only|just)\\b[^.?!\\n]{0,15}\\bhome',
    // Hindi in Latin letters.
    '(?:sab|saare|sare|sabhi)\\b[^.?!\\n]{0,12}\\b(?:pages?|banners?|jagah)|sirf\\s+home|home\\s+(?:hi|sirf)',
  ].join('|'),
  es: 'tod[ao]s (?:las|los) (?:páginas|pantallas|banners)|toda la (?:app|aplicación)|en todas partes|por todas partes|inicio|página principal|portada',
  fr: "toutes les (?:pages|bannières)|tous les écrans|toute l'app(?:li|lication)?|partout|accueil",
  de: 'allen? (?:seiten|banner)|jeder seite|(?:ganze|gesamte)n? app|überall|startseite|nur (?:die )?home\\p{L}*',
  pt: 'todas as (?:páginas|telas)|todos os banners|todo o app|app (?:todo|inteiro)|em todo lugar|(?:página|tela|ecrã) inicial|início',
  it: "tutte le (?:pagine|schermate)|tutti i banner|tutta l'app|ovunque|dappertutto|solo (?:la )?home|(?:pagina|schermata) (?:iniziale|principale)",
  nl: "alle (?:pagina's|schermen|banners)|elke pagina|hele app|overal|alleen (?:de )?home\\p{L}*|startpagina|startscherm|beginscherm",
  ro: 'toate (?:paginile|ecranele|bannerele)|toată aplicația|întreaga aplicație|peste tot|doar acasă|(?:pagina|ecranul) (?:principal[ăa]?|de start|de pornire)|prima pagină',
  tr: '(?:tüm|bütün) (?:sayfa|ekran|banner|uygulama)\\p{L}*|her (?:sayfa|yer)\\p{L}*|ana ?(?:sayfa|ekran)\\p{L}*',
  ar: '(?:كل|جميع) (?:الصفحات|الشاشات|اللافتات|التطبيق)|التطبيق (?:كله|كاملا|بالكامل)|كامل التطبيق|في كل مكان|(?:ال)?رئيسية',
  hi: '(?:सभी|सारे|सब|हर)\\s*(?:पेज|बैनर|स्क्रीन|जगह)[\\p{L}\\p{M}]*|(?:पूर[ाे]) ऐप|होम[\\p{L}\\p{M}]*',
  ja: '(?:すべて|全て|全部)の(?:ページ|画面|バナー)|全(?:ページ|画面|体|部)|ホーム(?:だけ|のみ|画面|タブ|ページ)',
  zh: '(?:所有|全部|每个|每一)(?:的)?(?:页|横幅|屏幕)|整个应用|全部|到处|首页|主页',
})
