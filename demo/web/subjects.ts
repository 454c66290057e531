/** A subject of the demo's encyclopaedia and design magazine, such as a festival. */
export interface ArticleSubject {
  /**
   * `findSubjects` counts the title twice, and `words` once. The title "Valentine's Day" yields
   * the words `valentine` and `day`; because `valentine` also stands in that subject's `words`, a
   * search for it counts three matches.
   */
  title: string
  /** Title of the encyclopaedia article, where `title` alone is ambiguous. */
  article?: string
  /** Additional search terms. */
  words: string
  /**
   * Searches ignore this text: "harvest" finds Pongal, which has it among its `words`, but not
   * Onam, whose summary alone mentions it. A term that people should find therefore belongs in
   * `words`. The tests look for "festival of lights" and "dome" in the assistant's results,
   * phrases that stand in the summaries of Diwali and the Taj Mahal.
   */
  summary: string
  /** The magazine's advice on designing for this subject. Without it, searches only find the encyclopaedia. */
  design?: string
}

/**
 * The order matters, since subjects with equally many matches keep it: "ornament" occurs once each
 * for Paisley and Art Deco, so Paisley comes first. Words are compared whole, which is why some
 * entries list several forms, such as `colours colors` or `valentine valentines`. Writing a word
 * twice in an entry raises its rank. The last four subjects have no `design`, so they are left to
 * the encyclopaedia.
 */
export const ARTICLE_SUBJECTS: readonly ArticleSubject[] = [
  {
    title: 'Diwali',
    words: 'deepavali dhanteras lights diya',
    summary:
      'Diwali is the festival of lights of Hindus, Jains and Sikhs. Over five days in October or November people clean their homes, light rows of small clay oil lamps, lay patterns of coloured powder at the door, and give each other sweets and presents.',
    design:
      'Deep purple or maroon with one warm gold, a few large lamps low in the picture, and room above them for the greeting.',
  },
  {
    title: 'Holi',
    words: 'colours colors gulal',
    summary:
      'Holi is the Hindu festival of colours and of spring. On its eve bonfires are lit; the next morning people throw coloured powder, called gulal, and coloured water at each other, sing in the streets and visit friends.',
    design: 'White ground, clouds of pink, yellow and blue powder that come in from the edges, and dark, calm letters.',
  },
  {
    title: 'Christmas',
    words: 'xmas holiday',
    summary:
      'Christmas recalls the birth of Jesus on 25 December, and many people who are not Christians keep it as well. Evergreen trees with lights and ornaments, wreaths, candles and wrapped presents belong to it.',
    design: 'Warm white or deep green, red used sparingly, one ornament close to the eye and snow that falls slowly.',
  },
  {
    title: 'Eid',
    words: 'mubarak ramadan fitr adha',
    summary:
      'Eid is the name of two Muslim feasts: Eid al-Fitr ends the fasting month of Ramadan, and Eid al-Adha falls into the season of the pilgrimage to Mecca. People pray together, wear new clothes, visit their families and give to those in need.',
    design:
      'Deep green, a thin golden crescent, hanging lanterns at two depths, and geometric lines instead of pictures.',
  },
  {
    title: 'Navratri',
    words: 'garba dandiya durga puja dussehra',
    summary:
      'Navratri is a Hindu festival of nine nights in honour of the goddess Durga. In Gujarat people dance garba and dandiya in embroidered, mirrored clothes; in Bengal its last days are celebrated as Durga Puja.',
    design:
      'Cream with red and orange, a circle of dancers or mirror work seen from above, and a different accent each day.',
  },
  {
    title: 'Raksha Bandhan',
    words: 'rakhi',
    summary:
      'On Raksha Bandhan sisters tie a decorated thread, the rakhi, around the wrists of their brothers, who promise to stand by them and give a present. It falls on a full moon, mostly in August.',
    design: 'One rakhi in the middle whose thread runs on through the whole page, on a light ground.',
  },
  {
    title: 'Ganesh Chaturthi',
    words: 'ganesha ganeshotsav vinayaka',
    summary:
      'Ganesh Chaturthi celebrates Ganesha, the elephant-headed god of beginnings. Clay figures of him stand in homes and decorated tents for up to ten days and are then carried to the water in a procession.',
    design: 'Marigold yellow on cream, garlands along the upper edge, and much room around the figure.',
  },
  {
    title: 'Onam',
    words: 'kerala pookalam',
    summary:
      'Onam is the harvest festival of Kerala. It recalls the yearly visit of the legendary king Mahabali with carpets of flowers, boat races and a meal of many small dishes on a banana leaf.',
    design: 'Off-white with a thin golden border like the festive cloth, and one round carpet of flowers.',
  },
  {
    title: 'Pongal',
    article: 'Pongal (festival)',
    words: 'makar sankranti kite lohri harvest',
    summary:
      'Pongal is the harvest festival of Tamil Nadu in the middle of January, named after rice that is boiled in milk until it flows over. Elsewhere in India the same days are Makar Sankranti, with kites, bonfires and sesame sweets.',
    design: 'A large sun, kites on long curved lines, and a sky that takes up two thirds of the picture.',
  },
  {
    title: 'New Year',
    words: 'nye eve fireworks',
    summary:
      'The New Year begins on 1 January in the Gregorian calendar. In most countries people wait for midnight together and greet it with fireworks, music and good wishes.',
    design:
      'Midnight blue, fine golden lines, large numerals of the year, and sparks that fade before they reach the text.',
  },
  {
    title: "Valentine's Day",
    words: 'valentine valentines love hearts',
    summary:
      "Valentine's Day on 14 February is a day for lovers. People send cards, flowers and sweets; hearts, roses and the colours red and pink stand for it.",
    design: 'Blush and deep rose, two or three large shapes instead of many hearts, and handwriting for one word only.',
  },
  {
    title: 'Black Friday',
    article: 'Black Friday (shopping)',
    words: 'cyber monday sale',
    summary:
      'Black Friday is the Friday after Thanksgiving in the United States and the beginning of the Christmas trade. Shops in many countries lower their prices for it, and online shops often go on until Cyber Monday.',
    design: 'Near-black, one loud colour, numerals that fill the width, and a countdown to the real end of the sale.',
  },
  {
    title: 'Halloween',
    words: 'pumpkin',
    summary:
      'Halloween is the evening before All Saints, 31 October. Children go from door to door in costumes and ask for sweets, and carved pumpkins with a candle inside stand in front of the houses.',
    design: 'Dusk instead of black, one pumpkin that glows from within, and bats as small as punctuation.',
  },
  {
    title: 'Taj Mahal',
    words: 'agra mausoleum mughal monument',
    summary:
      'The Taj Mahal is a white marble tomb in Agra that the Mughal emperor Shah Jahan had built for Mumtaz Mahal from 1631 on. A large onion dome stands over a nearly square building with pointed arches, four slender towers mark the corners of its platform, and a long pool mirrors it.',
  },
  {
    title: 'Rangoli',
    words: 'kolam pattern floor powder',
    summary:
      'A rangoli is a pattern laid on the floor with coloured powder, rice flour or petals, mostly in front of the door. It grows from the middle in rings of petals, leaves and dots, and is made anew for each feast.',
  },
  {
    title: 'Paisley',
    words: 'boteh textile ornament',
    summary:
      'Paisley is an ornament in the form of a drop with a bent tip. It came from Persia and Kashmir, where it was woven into shawls, and is named after the Scottish town that copied them.',
  },
  {
    title: 'Art Deco',
    words: 'ornament fan sunburst',
    summary:
      'Art Deco is a style of the 1920s and 1930s. It likes strong symmetry, stepped outlines, sunbursts and fans, and puts black or deep green beside gold.',
  },
]

/** Returns the subjects that match a query, best match first. */
export function findSubjects(query: string): ArticleSubject[] {
  // The title is repeated to give it double weight, so that a subject named in the query beats one
  // that merely has a matching search term. For "lights halloween", Halloween scores 2 and Diwali,
  // which lists `lights`, scores 1, although Diwali stands earlier in the list. Neither `article`
  // nor `summary` takes part.
  return rankByMatch(ARTICLE_SUBJECTS, query, ({ title, words }) => `${title} ${title} ${words}`)
}

/** Returns the items whose text shares words with a query, best match first. Repeated words count each time. */
export function rankByMatch<T>(items: readonly T[], query: string, getText: (item: T) => string): T[] {
  // A filter such as `filetype:jpg` restricts the kind of file and says nothing about the topic.
  // Left in, it would add `filetype` and `jpg` to the words that are compared. The pattern removes
  // one filter, written in lower case, because it runs before `splitWords` changes the case.
  const queryWords = splitWords(query.replace(/\bfiletype:\w+/, ''))
  // The count runs over the words of the item, not those of the query. "diwali lights" scores 3
  // for Diwali: its doubled title gives 2 and `lights` gives 1. Writing "diwali diwali" in the
  // query adds nothing, because `includes` only asks whether a word is there. Items without a
  // match are dropped, so a query without usable words returns an empty list. The sort is stable
  // and works on a new array, so ties keep their order and `items` stays unchanged.
  return items
    .map((item) => ({ item, matchCount: splitWords(getText(item)).filter((word) => queryWords.includes(word)).length }))
    .filter(({ matchCount }) => matchCount > 0)
    .sort((a, b) => b.matchCount - a.matchCount)
    .map(({ item }) => item)
}

/**
 * Takes runs of at least three letters or digits, in lower case, and treats everything else as a
 * gap. That drops "of" and the "s" of "Valentine's", but keeps "the", "Eid" and "2025". The `u`
 * flag makes `\p{L}` cover letters of all scripts, so "Café" becomes `café`; accents are kept, and
 * "cafe" does not match it. `match` returns null when it finds nothing, hence the empty array.
 */
const splitWords = (text: string): string[] => text.toLowerCase().match(/[\p{L}\d]{3,}/gu) ?? []
