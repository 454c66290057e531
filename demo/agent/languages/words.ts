import type { LanguageCode } from '#shared/languages'
import { createWordPattern } from '../../../src/main/assistant/gates/merchant-words'

/**
 * Patterns for common first requests in the window's other languages, separated by semicolons. Each pattern has a name,
 * which is the same in all languages.
 */
const WORDS: Readonly<Record<Exclude<LanguageCode, 'en'>, string>> = {
  es: `
    undo: desha(?:z|cer|ce)(?:lo)?(?: eso| esto)?|vuelve atrás|revi[eé]rtelo; no: no|mejor no;
    help: qu[eé] (?:puedes|puede|sabes) hacer|(?:en qu[eé]|c[oó]mo) (?:me )?puedes ayudar(?:me)?|ayuda|qui[eé]n eres;
    thanks: (?:muchas |mil )?gracias; hello: hola|buen[oa]s(?: (?:d[ií]as|tardes|noches))?; buttons: bot[oó]n(?:es)?;
    banner: banner; logo: logo|logotipo; text: textos?|letras?; background: fondo;
    product pictures: fotos?|im[aá]genes|imagen; prices: precios?; reviews: reseñas|opiniones;
    categories: categor[ií]as; search bar: (?:barra de )?b[uú]squeda|buscador;
    countdown: cuenta (?:atrás|regresiva)|temporizador; headings: t[ií]tulos; red: roj[oa]s?; green: verdes?;
    blue: azul(?:es)?; orange: naranjas?; pink: rosas?; purple: morad[oa]s?|violetas?; black: negr[oa]s?;
    white: blanc[oa]s?; yellow: amarill[oa]s?; brown: marr[oó]n(?:es)?; grey: gris(?:es)?; beige: beis|beige;
    bigger: grandes?|agrand\\w*|aumenta\\w*; smaller: pequeñ[oa]s?|reduc\\w*;
    hide: ocult\\w*|esconde\\w*|quita\\w*|elimina\\w*|borra; show: muestra\\w*|mostrar|enseña;
    add: añad\\w*|agreg\\w*|pon(?:er|me)?; dark: oscur[oa]s?; light: clar[oa]s?;
    cost: cuánto cuesta|cuanto cuesta|precio de la app; publish: publicar|publico;
    live: en (?:la )?(?:app store|google play|tienda de aplicaciones); pay: pagar|pagan|pago|pagos;
    turned: no|sin|nunca|por qué|cuánto|cómo;
    foreign: cuánto|cuesta|dónde|el|los|las|una|que|qué|para|mi|mis|más|quiero|haz|hazlo|pon|cambia|puedes|está|cómo|tienda|grande|rojo|verde`,
  fr: `
    undo: annule[rz]?(?: (?:ça|cela|le))?|défai(?:s|re|tes)(?: (?:ça|cela))?|(?:reviens|retour) en arrière; no: non;
    help: que (?:peux|sais)[- ]tu faire|que pouvez[- ]vous faire|(?:qu'est-ce que )?tu (?:peux|sais) faire(?: quoi)?|aide|qui es[- ]tu;
    thanks: merci(?: (?:beaucoup|bien))?; hello: bonjour|bonsoir|salut|coucou; buttons: boutons?;
    banner: bannière|bandeau|banner; logo: logo; text: textes?|lettres?; background: fond|arrière-plan;
    product pictures: photos?|images?; prices: prix; reviews: avis; categories: cat[eé]gories;
    search bar: (?:barre de )?recherche; countdown: compte à rebours|minuteur; headings: titres; red: rouges?;
    green: verte?s?; blue: bleue?s?; orange: oranges?; pink: roses?; purple: violete?s?|mauves?; black: noire?s?;
    white: blanche?s?|blancs?; yellow: jaunes?; brown: marrons?|brune?s?; grey: grise?s?; beige: beige|crème;
    bigger: grande?s?|agrandi\\w*; smaller: petite?s?|rédui\\w*;
    hide: cache[rz]?|masque[rz]?|enl[eè]ve[rz]?|supprime[rz]?|retire[rz]?; show: montre[rz]?|affiche[rz]?;
    add: ajoute[rz]?|mets|mettre; dark: sombres?|foncée?s?; light: claire?s?;
    cost: combien (?:ça )?coûte(?:-t-il)?|combien ça coute; publish: publier|publie;
    live: (?:sur|dans) (?:l.app store|google play)|en ligne; pay: payer|paient|paiement;
    turned: ne|pas|sans|jamais|pourquoi|combien|comment;
    foreign: combien|comment|où|le|une|des|du|et|je|veux|mon|mes|avec|mets|fais|dans|sur|peux-tu|rouge|vert|grand|boutique`,
  de: `
    undo: (?:mach(?:e|en sie)? )?(?:(?:das|es) )?(?:wieder )?rückgängig(?: machen)?|(?:wieder )?zurück;
    no: nein|nee|lieber nicht;
    help: was (?:kannst du|können sie)(?: (?:alles|denn|so|eigentlich|für mich|tun|machen))*|hilfe|wer bist du;
    thanks: (?:vielen |besten |herzlichen )?danke?(?: (?:schön|sehr|dir|ihnen))?|dankeschön;
    hello: hallo|guten (?:tag|morgen|abend)|servus|moin|grüezi; buttons: kn[oö]pfe?|schaltflächen?|buttons?;
    banner: banner; logo: logo; text: texte?|schrift|buchstaben; background: hintergrund;
    product pictures: (?:produkt)?(?:bilder|fotos|bild|foto); prices: preise?; reviews: bewertungen;
    categories: kategorien; search bar: suche|such(?:leiste|feld); countdown: countdown;
    headings: überschriften|titel; red: rot(?:e[nrs]?)?; green: grün(?:e[nrs]?)?; blue: blau(?:e[nrs]?)?;
    orange: orange[nrs]?; pink: rosa|pink; purple: lila|violett?; black: schwarz(?:e[nrs]?)?;
    white: weiß(?:e[nrs]?)?|weiss; yellow: gelb(?:e[nrs]?)?; brown: braun(?:e[nrs]?)?; grey: grau(?:e[nrs]?)?;
    beige: beige|creme\\w*; bigger: grö(?:ß|ss)er(?:e[nrs]?)?|vergrößer\\w*;
    smaller: kleiner(?:e[nrs]?)?|verkleiner\\w*; hide: verstecke?n?|ausblenden|entfernen?|lösche?n?;
    show: zeige?n?|einblenden; add: füge?|hinzufügen|ergänze?n?; dark: dunkel|dunkle[nrs]?|dunkler;
    light: hell(?:e[nrs]?)?|heller; cost: was kostet (?:das|es|die app)|wie ?viel kostet (?:das|es|die app);
    publish: veröffentlich\\w*; live: im (?:app |play )?store|bei google play|schon (?:online|live);
    pay: bezahlen|zahlen|zahlungsart(?:en)?; turned: nicht|kein\\w*|ohne|nie|warum|wieso|wie;
    foreign: wieviel|kostet|warum|der|das|den|dem|ein|eine|einen|mach|mache|ich|und|nicht|mir|mein|meine|ist|bitte|mit|für|auf|kannst|wie|größer|kleiner|grün|rot|blau|dunkel|laden`,
  pt: `
    undo: desfa(?:z|zer|ça|ze)(?: isso)?|volt[ae]r? atrás; no: não|nao;
    help: o que (?:(?:você|voce|vc|tu) )?(?:pode|podes|sabe|sabes|consegue) fazer|ajuda|quem é você|quem és(?: tu)?;
    thanks: (?:muito )?obrigad[oa]|valeu; hello: ol[áa]|oi|bom dia|boa (?:tarde|noite); buttons: bot(?:[aã]o|[oõ]es);
    banner: banner|faixa; logo: logo|logotipo; text: textos?|letras?; background: fundo;
    product pictures: fotos?|imagens?; prices: preços?; reviews: avaliações; categories: categorias;
    search bar: (?:barra de )?(?:pesquisa|busca); countdown: contagem regressiva|cronômetro;
    headings: títulos|titulos; red: vermelh[oa]s?; green: verdes?; blue: azul|azuis; orange: laranjas?;
    pink: rosas?|cor-de-rosa; purple: rox[oa]s?; black: pret[oa]s?; white: branc[oa]s?; yellow: amarel[oa]s?;
    brown: marrom|castanh[oa]s?; grey: cinza; beige: bege; bigger: maior(?:es)?|aumenta\\w*;
    smaller: menor(?:es)?|diminu\\w*; hide: ocult\\w*|escond\\w*|remov\\w*|tir[ae]r?; show: mostr[ae]r?;
    add: adicion\\w*|coloc\\w*; dark: escur[oa]s?; light: clar[oa]s?; cost: quanto custa; publish: publicar|publico;
    live: na (?:app store|google play|loja de aplicativos); pay: pagar|pagam|pagamentos?;
    turned: não|nao|sem|nunca|por que|quanto|como;
    foreign: quanto|custa|onde|como|uma|para|meu|minha|mais|quero|faça|faz|não|maior|menor|loja|você|está|cor|vermelho`,
  it: `
    undo: annulla(?:lo|re)?|torna indietro|com'era prima; no: no;
    help: (?:che )?(?:cosa )?(?:puoi|sai) fare|aiuto|chi sei; thanks: (?:molte |mille |tante )?grazie(?: mille)?;
    hello: ciao|salve|buon(?:giorno|asera); buttons: pulsant[ei]|botton[ei]; banner: banner; logo: logo;
    text: test[oi]|letter[ae]; background: sfondo; product pictures: foto|immagin[ei]; prices: prezz[oi];
    reviews: recensioni; categories: categorie; search bar: (?:barra di )?ricerca;
    countdown: conto alla rovescia|timer; headings: titoli; red: ross[oiae]; green: verd[ei]; blue: blu|azzurr[oiae];
    orange: arancion[ei]; pink: rosa; purple: viola; black: ner[oiae]; white: bianc[oa]|bianch[ie];
    yellow: giall[oiae]; brown: marrone; grey: grigi[oae]?; beige: beige|crema; bigger: grand[ei]|ingrandi\\w*;
    smaller: piccol[oiae]|riduci\\w*; hide: nascond\\w*|togli\\w*|rimuov\\w*|elimin\\w*; show: mostra(?:re)?;
    add: aggiung\\w*|metti; dark: scur[oiae]; light: chiar[oiae]; cost: quanto costa; publish: pubblic\\w*;
    live: sull.app store|su google play|già online; pay: pagare|pagano|pagament[oi];
    turned: non|senza|mai|perché|quanto|come;
    foreign: quanto|costa|dove|perché|il|gli|una|mio|mia|più|voglio|fai|metti|nella|che|negozio|rosso|sono`,
  nl: `
    undo: (?:maak )?(?:(?:het|dat|dit) )?ongedaan(?: maken)?|(?:ga )?terug|draai (?:het|dat) terug;
    no: nee|liever niet;
    help: wat kun je(?: (?:allemaal|doen|voor mij))*|wat kan je(?: (?:allemaal|doen))*|wie ben je;
    thanks: dank ?(?:je|u)(?: ?wel)?|bedankt; hello: hoi|goede(?:morgen|middag|navond)|dag; buttons: knop(?:pen)?;
    banner: banner; logo: logo; text: teksten?|letters?; background: achtergrond;
    product pictures: (?:product)?(?:foto.?s|foto|afbeeldingen|plaatjes); prices: prijs|prijzen;
    reviews: beoordelingen|reviews; categories: categorie[eë]n; search bar: zoek(?:balk|veld|functie);
    countdown: aftelklok|afteller|countdown|timer; headings: koppen|titels|kopjes; red: rood|rode; green: groene?;
    blue: blauwe?; orange: oranje; pink: roze; purple: paarse?; black: zwarte?; white: witte?; yellow: gele?|geel;
    brown: bruine?; grey: grijze?|grijs; beige: beige; bigger: grotere?|vergroot; smaller: kleinere?|verklein;
    hide: verberg(?:en)?|verwijder(?:en)?; show: toon; add: voeg|toevoegen; dark: donker(?:e|der)?;
    light: licht(?:er|e)?; cost: wat kost (?:dit|het)|hoeveel kost (?:dit|het); publish: publice(?:er|ren);
    live: in de (?:app |play )?store|al (?:online|live); pay: betalen|betaalmethoden?;
    turned: niet|geen|zonder|nooit|waarom|hoeveel|hoe;
    foreign: hoeveel|kost|waar|het|een|niet|maak|mijn|ik|wil|voor|groter|kleiner|kun|je|zet|winkel|rood|groen`,
  hi: `
    undo: (?:इसे )?(?:वापस (?:करो|करें|लो|लें)|पूर्ववत (?:करो|करें))|(?:undo|wapas) karo; no: नहीं|नही|nahi|nahin;
    help: (?:तुम|आप) क्या कर सकते (?:हो|हैं|है)|(?:tum|aap) kya kar sakte (?:ho|hain|hai)|मदद|(?:तुम|आप) कौन (?:हो|हैं);
    thanks: (?:बहुत )?(?:धन्यवाद|शुक्रिया)|shukriya|dhanyavaad; hello: नमस्ते|नमस्कार|namaste;
    buttons: बटनों?|button; banner: बैनर|banner; logo: लोगो|logo; text: टेक्स्ट|अक्षर|text;
    background: बैकग्राउंड|पृष्ठभूमि|background; product pictures: फोटो|तस्वीरें?|photo; prices: कीमतें?|दाम|price;
    reviews: समीक्षाएँ|समीक्षा|रिव्यू|reviews; categories: श्रेणियाँ|श्रेणियां|कैटेगरी|categories;
    search bar: खोज|सर्च|search; countdown: काउंटडाउन|टाइमर|countdown|timer; headings: शीर्षक|heading; red: लाल|laal;
    green: हरा|हरे|हरी|hara; blue: नीला|नीले|नीली|neela; orange: नारंगी|narangi; pink: गुलाबी|gulabi;
    purple: बैंगनी|baingani; black: काला|काले|काली|kaala; white: सफेद|safed; yellow: पीला|पीले|पीली|peela;
    brown: भूरा|भूरे|भूरी|bhoora; grey: ग्रे|स्लेटी; beige: बेज|क्रीम; bigger: बड[ाेी]|bada|bade|badi;
    smaller: छोट[ाेी]|chhota|chhote|chota;
    hide: छिपा(?:ओ|एं|एँ|दो)?|छुपा(?:ओ|एं|एँ)?|हटा(?:ओ|एं|एँ|दो)?|hatao|chhupao; show: दिखा(?:ओ|एं|एँ|दो)?|dikhao;
    add: जोड़ो|जोड़ें|लगाओ|jodo|lagao; dark: डार्क|गहरा|अंधेरा|dark; light: लाइट|हल्का|light;
    cost: (?:इसकी )?कीमत क्या है|kitna kharcha|कितना खर्च; publish: पब्लिश|प्रकाशित|publish; live: स्टोर (?:में|पर);
    pay: भुगतान|पेमेंट|payment; turned: नहीं|मत|बिना|क्यों|कैसे|कितना|nahi|mat|kyon|kaise;
    foreign: karo|mera|meri|kya|hai|kaise|chahiye`,
  ar: `
    undo: تراجع(?: عن (?:ذلك|هذا))?|الغاء التغيير; no: لا;
    help: ماذا (?:يمكنك|تستطيع)(?: ان)? (?:تفعل|فعله)|ما الذي يمكنك فعله|مساعدة|من انت;
    thanks: شكرا(?: (?:جزيلا|لك))?; hello: مرحبا|اهلا|السلام عليكم|صباح الخير|مساء الخير; buttons: (?:ال)?ازرار|الزر;
    banner: البانر|بانر|اللافتة; logo: الشعار|شعار; text: النصوص?|الكتابة|الخط; background: الخلفية|خلفية;
    product pictures: (?:ال)?صور; prices: الاسعار|السعر; reviews: التقييمات|المراجعات; categories: الفئات|التصنيفات;
    search bar: (?:شريط )?البحث; countdown: العد التنازلي|عد تنازلي|موقت; headings: العناوين; red: احمر|حمراء;
    green: اخضر|خضراء; blue: ازرق|زرقاء; orange: برتقالي(?:ة)?; pink: وردي(?:ة)?|زهري; purple: بنفسجي(?:ة)?;
    black: اسود|سوداء; white: ابيض|بيضاء; yellow: اصفر|صفراء; brown: بني(?:ة)?; grey: رمادي(?:ة)?; beige: بيج;
    bigger: اكبر|كبر; smaller: اصغر|صغر; hide: اخف|اخفي|اخفاء|احذف|ازل|ازالة; show: اظهر|اعرض; add: اضف|اضافة;
    dark: داكن(?:ة)?|الداكن|مظلم|غامق; light: فاتح(?:ة)?|الفاتح; cost: كم (?:يكلف|التكلفة|السعر); publish: انشر|نشر;
    live: في المتجر; pay: الدفع|يدفع; turned: لا|ليس|بدون|لماذا|كيف|كم; foreign: [\u0620-\u064a]+`,
  ja: `
    undo: (?:元に)?戻(?:して|す)(?:ください)?|取り消(?:して|す)(?:ください)?; no: いいえ|いや|結構です;
    help: (?:あなたは)?(?:何|なに)ができ(?:ますか?|る(?:の|んですか)?)|できることは(?:何ですか)?|ヘルプ|助けて(?:ください)?;
    thanks: (?:どうも)?ありがとう(?:ございま(?:す|した))?; hello: こんにち[はわ]|こんばん[はわ]|おはよう(?:ございます)?; buttons: ボタン; banner: バナー;
    logo: ロゴ; text: 文字|テキスト; background: 背景; product pictures: 写真|画像; prices: 価格|値段; reviews: レビュー; categories: カテゴリ;
    search bar: 検索; countdown: カウントダウン|タイマー; headings: 見出し; red: 赤; green: 緑; blue: 青; orange: オレンジ; pink: ピンク;
    purple: 紫; black: 黒; white: 白; yellow: 黄; brown: 茶色|ブラウン; grey: グレー|灰色; beige: ベージュ; bigger: 大き; smaller: 小さ;
    hide: 隠し|非表示|消し|削除; show: 表示して|見せて; add: 追加|入れて|付けて; dark: 暗く|ダーク; light: 明るく|ライト; cost: いくらですか|料金; publish: 公開;
    live: ストアに(?:あり|出て|載って); pay: 支払|決済; turned: ない|なぜ|どう|いくら; foreign: [\u3040-\u30ff]+`,
  zh: `
    undo: 撤[销回消]|还原|恢复原样|取消(?:更改|修改); no: 不[用要行是]?了?; help: 你(?:都)?(?:能|会|可以)(?:帮我)?(?:做|干)?(?:些)?(?:什么|啥)|帮助|你是谁;
    thanks: (?:非常)?(?:谢谢|感谢|多谢)[你您了]?; hello: [你您]好|早上好|嗨; buttons: 按[钮鈕键]; banner: 横幅|橫幅; logo: 标志|徽标; text: 文字|字体;
    background: 背景; product pictures: 图片|照片; prices: 价格|價格; reviews: 评论|评价|評論; categories: 分类|类别|分類;
    search bar: 搜[索寻]; countdown: 倒计时|倒數; headings: 标题|標題; red: 红|紅; green: 绿|綠; blue: 蓝|藍; orange: 橙; pink: 粉;
    purple: 紫; black: 黑; white: 白; yellow: 黄|黃; brown: 棕|褐; grey: 灰; beige: 米色; bigger: 大一?[点些]|更大|放大|变大;
    smaller: 小一?[点些]|更小|缩小|变小; hide: 隐藏|去掉|删除|移除|删掉; show: 显示|顯示; add: 添加|加[上个入]|增加; dark: 深色|暗色|暗黑; light: 浅色|亮色|明亮;
    cost: 多少钱|价格是多少; publish: 发布|上架; live: 上线了|在商店里; pay: 付款|支付; turned: 不|没|别|为什么|怎么|多少; foreign: [\u4e00-\u9fff]+`,
  ro: `
    undo: anulează(?: (?:asta|modificarea))?|înapoi; no: nu;
    help: ce (?:poți|poti|știi|stii|puteți) (?:să|sa)? ?fac[ie]?(?:ți)?|ajutor|cine ești;
    thanks: (?:mul[țt]umesc|mersi|merci)(?: (?:mult|frumos))?; hello: salut|bun[ăa](?: (?:ziua|dimineața|seara))?;
    buttons: buton(?:ul|ului|ane|anele|anelor)?; banner: banner(?:ul|ului)?; logo: logo(?:-?ul)?;
    text: text(?:ul|e|ele)?|liter(?:e|ele); background: fundal(?:ul|ului)?;
    product pictures: poze(?:le)?|imagini(?:le)?; prices: preț(?:ul|uri|urile)?|pret(?:ul|uri|urile);
    reviews: recenzii(?:le)?; categories: categorii(?:le)?; search bar: (?:bara de )?căutare(?:a)?;
    countdown: numărătoare(?:a)? inversă|cronometru; headings: titluri(?:le)?; red: roșu|roșii|roșie|rosu|rosii;
    green: verde|verzi; blue: albastr[uăe]|albaștri|albastri; orange: portocali[ue]|portocalii; pink: roz;
    purple: mov|violet; black: negru|negre|neagră; white: alb|albe|albă; yellow: galben[ăe]?; brown: maro; grey: gri;
    beige: bej|crem; bigger: mai mar[ei]|mărește|mareste; smaller: mai mic[iă]?|micșorează;
    hide: ascunde(?:ți)?|șterge|elimină|scoate; show: arată|afișează; add: adaugă|adauga|pune;
    dark: întunecat[ăe]?|intunecat; light: luminos|luminoasă; cost: cât costă|cat costa;
    publish: public(?:a|ă|ă aplicația); live: în (?:app store|google play); pay: plăti|plătesc|plat[aă];
    turned: nu|fără|de ce|cât|cum; foreign: cât|unde|cum|și|să|vreau|fă|în|magazin|culoarea`,
  tr: `
    undo: geri al(?:ın)?|eski haline (?:getir|döndür); no: hayır|hayir|istemiyorum;
    help: (?:sen )?(?:ne|neler) yapabilir(?:sin|siniz)|yardım|(?:sen )?kimsin;
    thanks: (?:çok )?te[şs]ekkür(?:ler| ederim)|sa[ğg] ?ol(?:un)?;
    hello: merhaba|selam|günaydın|iyi (?:günler|akşamlar);
    buttons: düğme(?:ler|leri|lerin|yi|nin)?|buton(?:lar|ları|u)?; banner: banner[ıi]?; logo: logo(?:yu|nun|muz)?;
    text: yazı(?:lar|ları|yı)?|metin(?:ler|leri)?; background: arka ?plan[ıi]?;
    product pictures: resim(?:ler|leri)?|fotoğraf(?:lar|ları)?; prices: fiyat(?:lar|ları|ı)?;
    reviews: yorumlar[ıi]?|değerlendirmeleri?; categories: kategorileri?; search bar: arama(?: çubuğu(?:nu)?)?;
    countdown: geri sayım|sayaç; headings: başlıkları?; red: kırmızı(?:ya)?; green: yeşil(?:e)?; blue: mavi(?:ye)?;
    orange: turuncu(?:ya)?; pink: pembe(?:ye)?; purple: mor(?:a)?; black: siyah(?:a)?; white: beyaz(?:a)?;
    yellow: sarı(?:ya)?; brown: kahverengi(?:ne)?; grey: gri(?:ye)?; beige: bej|krem;
    bigger: daha büyük|büyüt(?:ün)?; smaller: daha küçük|küçült(?:ün)?; hide: gizle(?:yin)?|kaldır(?:ın)?|sil(?:in)?;
    show: göster(?:in)?; add: ekle(?:yin)?|koy; dark: koyu|karanlık; light: açık|aydınlık; cost: ne kadar|kaç para;
    publish: yayınla\\w*; live: mağazada|yayında mı; pay: ödeme|ödüyor|ödeyebilir;
    turned: değil|olmasın|neden|nasıl|kaç;
    foreign: kadar|nasıl|nerede|bir|ve|bu|için|yap|daha|istiyorum|büyük|küçük|renk|mağaza`,
}

const ENTRIES = Object.entries(WORDS).map(([language, words]) => {
  const entries = words.split(';').map((entry) => entry.trim().split(/: (.+)/s, 2))
  return [language, Object.fromEntries(entries)] as const
})

/** Returns a pattern that matches the named entry in all languages. */
export const getWordPattern = (name: string) =>
  createWordPattern(Object.fromEntries(ENTRIES.map(([language, entries]) => [language, entries[name]])) as typeof WORDS)
