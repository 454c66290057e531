import type { Wish } from './wish'

const OPEN_PAGE = ['Open Push Notification']

/** What the Push Notification page offers to ask. The merchant sends, decides and looks there: no tool does. */
export const marketingWishes: Wish[] = [
  {
    like: ['Write a push for my weekend sale', 'Write a push about our summer sale'],
    hears: ['push(?: notification| message)?', /\b((?:weekend|spring|summer|autumn|winter|holiday) )?sale\b/i],
    beside: 'write|about|send',
    answer: (season = '') => ({
      text: `Title: “The ${season || 'big'} sale is on”. Message: “20% off everything until Sunday night. Tap to shop.” Put both into the card “Send a push”, and look at them on the phone beside it before you send them.`,
      options: OPEN_PAGE,
    }),
  },
  {
    like: ['Set up a 10% welcome discount', 'Make a 15% discount for new customers'],
    hears: [/\b(\d{1,2}) ?%/, 'discount'],
    beside: 'set up|welcome|new|customers?|app-only',
    answer: (percent = '10') => ({
      text: `Press “New discount” in the card “App-only discounts”. Name: “Welcome offer”. Type: “Percent off”. Percent: ${percent}. Leave the dates empty, so that it is always on.`,
      options: OPEN_PAGE,
    }),
  },
  {
    like: ['Who left items in their cart?', 'Show me the abandoned carts'],
    hears: ['left|abandoned', 'carts?'],
    beside: 'who|items|things|their|show|behind',
    answer: {
      text: 'The card “Abandoned carts” shows the newest of them, with what is in each, what it is worth, and whether a reminder went out.',
      options: OPEN_PAGE,
    },
  },
]
