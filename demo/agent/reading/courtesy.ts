/** A message without what is only kind in it. What is wanted is often said between two thanks. */
export function withoutCourtesy(message: string): string {
  // “Hi, nice to see you” in quotes is for customers.
  if (/^\W*["“]/.test(message)) return message
  const wish = message.replace(HUM, '').replace(SALUTATION, '').replace(CHATTER_FIRST, '').replace(SALUTATION, '')
  return wish
    .replace(PLEASE_BETWEEN, ' ')
    .replace(ASKS_TO_TELL, '')
    .replace(LAUGH_LAST, '')
    .replace(THANKS_LAST, '')
    .replace(HEDGE_LAST, '')
    .replace(ASKS_FOR_A_NOD, '')
}

/** "I should be most grateful if the reviews could come first" without what is only polite. Customers' words stay. */
export function withoutFrame(message: string): string {
  if (/["“”:]/.test(message)) return message
  const wish = message.replace(FRAME, '$1').replace(YOU_COULD, '$1')
  return wish === message ? message : wish.replace(COULD_STAND, '$1move $2 to ').replace(/(?: instead)?[?.]*\s*$/i, '')
}
const FRAME =
  /(^\W*|[.!?;,] )(?:i(?: should| would|'d|’d) be (?:(?:most|so|very|really) )?(?:grateful|glad|happy|pleased|delighted|obliged|thankful) if|i(?: should| would|'d|’d) (?:(?:really|greatly|very much) )?appreciate it if|it (?:would|might) be (?:(?:so|very|really) )?(?:lovely|nice|great|wonderful|splendid|good|kind|helpful) if|(?:would|could) you be so (?:kind|good) as to|i wonder (?:if|whether)(?= you could)|(?:might|may|could) i ask you to|might it be possible to) (?!(?:(?:the|my|our) )?(?:customers?|people|shoppers|clients|they|we|i)\b)/iu
/** "The strip could stand at the bottom". */
const COULD_STAND =
  /(^\W*|[.!?;,] )((?:the|my|our) [^.!?;,]+?) (?:could|might|should) (?:stand|come|go|be (?:moved|put|placed)) (?:at|to) (?=the (?:very )?(?:top|bottom|end)\b)/iu
const YOU_COULD = /(^\W*|[.!?;,] )you (?:could|would|might) (?=\p{L}+ (?:the|my|our|it|them|that|those|all|an?)\b)/iu

/** "The reviews, please, under the banner". */
const PLEASE_BETWEEN = /(?<=^[^:"“]*\S), please, (?=\S)/i

/** "The pictures should be first, no?" */
const ASKS_FOR_A_NOD =
  /(?<=^[^:"“]*\S \S+),? (?:(?:no|right|ok|okay|yes|eh)\?+|(?:innit|isn'?t it|is it not|don'?t you think)\?*)\s*$/i

/** "Can you tell me how many people have the app" and "do you know if they can pay cash" ask just that. */
const ASKS_TO_TELL =
  /^\W*(?:(?:and|so|but|also|please)\W+)*(?:(?:(?:can|could|would|will) (?:you|u) (?:please |maybe |kindly )?(?:tell|explain to) me|(?:do|would) (?:you|u) (?:happen to )?know|(?:any|no) idea|i(?:'d| would) (?:like|love) to know|i (?:want|need) to know|i(?: am|'m|m) (?:just )?wondering|i wonder|may i ask|can i ask(?: you)?|tell me),? )(?:(?:if|whether) |(?=(?:how|what|who|when|where|why|which)\b))/i

/** "Mhh dont like it". */
const HUM =
  /^\W*(?:h+m+h*|m+h+m*|u+h+m*|erm+|lol|ha(?:ha)+|omg|wtf|bro|dude|man|lo+k|listen|well)\b[\s.,!]*(?=\S+\s\S)/i
/** "Dear assistant, please show our opening hours", "ok last one: make the header transparent". */
const SALUTATION =
  /^\W*(?:(?:dear (?:\p{L}+ ?){1,2}|(?:hi|hello|hey|yo|good (?:morning|afternoon|evening|day))(?: (?:there|dear|again))?|i hope (?:you|all|everything|this)(?:'re| is| are|'s)? [\p{L} ]{2,30}|(?:(?:ok|okay|and|so)[, ]+)?(?:(?:first|second|third|next)(?:ly)?(?: of all| thing| question)?|to (?:start|begin)(?: with)?|last one|(?:just )?(?:a )?quick (?:one|question)|one (?:more|last) thing|another thing|next one|btw|by the way|ps|(?:anyway,? )?(?:my|a|another|one) (?:quick )?question(?: is)?|anyway))[,.!:]\s*)+(?=\S+\s\S+\s\S)/iu
/** "Thanks, that looks great. And the banner too", "nice, but smaller", "oh no, that's not what I meant! Smaller". */
const CHATTER_FIRST =
  /^\W*(?:(?:(?:oh|ooh+|ugh|no|how|so|that'?s|that is|much|very) )*(?:never ?mind|whatever|ok|wrong|okay|great|perfect|super|cool|nice|sweet|lovely|good|awesome|wonderful|beautiful|brilliant|gorgeous|thanks|thank you|thx|cheers|ha(?:ha)+|lol|wow|yay|cute+|better|ugh|omg|oops|typo|sorry(?: to bother you(?: again)?| for asking(?: again)?| for the (?:late|long) [a-z]+)?|i (?:love|like) it|love it|that'?s it|(?:yes,? )?(?:just |exactly )?like that|(?:oh )?(?:no,? )?that'?s not (?:what|how) i (?:meant|wanted|said)|(?:(?:that|it|this|everything) )?looks? (?:(?:so|really|very|much) )?(?:great|good|nice|lovely|amazing|beautiful|perfect|better))(?: (?:so much|a lot|very much|now|already))?(?:[.,!]+\s*| but ))+(?:(?:and|now|but|then) )*(?=\S+\s\S+)/i
/** "That's way too big now haha". */
const LAUGH_LAST =
  /(?<=^[^:"“]*\S \S+)[\s,.!]*(?:(?:ha(?:ha)+|lo+l|lmao|xd|rofl)\b|[:;]-?[()DP]|\p{Extended_Pictographic})+[\s.!]*$/iu
/** "A bit too dark maybe". What stands in quotes or after a colon stays as it is. */
const HEDGE_LAST =
  /(?<=^[^:"“]*\S \S+),? (?:maybe|perhaps|at least|i (?:think|guess|suppose|find|feel)|though|however|somehow|tbh|imo)[\s.!?]*$/i
/** "Hide the prices, thank you so much, you're the best!" */
const THANKS_LAST =
  /(?<=\S+\s\S+)(?:[,.!?;]+\s*(?:many thanks|thanks|thank you|thx|ty|cheers|much appreciated|(?:that|it) would be (?:great|lovely|nice|wonderful|awesome|perfect)|you'?re (?:the best|great|a star|an angel|amazing|so kind)|(?:best|kind|warm) (?:regards|wishes)|have a (?:nice|good|great|lovely) (?:day|evening|weekend)|sorry (?:for|to) [\p{L} ]{3,30}|love you)(?: (?:so much|a lot|very much|again|kindly|in advance|dear|a million|then))*)+[\s.!:)]*$/iu
