import type { Wish } from './wish'

/** Offers that only the app has. The merchant makes them on the Push Notification tab: no tool does. */
export const appDiscountWishes: Wish[] = [
  {
    like: ['Set up a 10% welcome discount', 'Make a 15% discount for new customers'],
    hears: [/\b(\d{1,2}) ?%/, 'discount'],
    beside: 'set up|welcome|new|customers?',
    answer: (percent = '10') => ({
      text: `Press “New discount” in the card “App-only discounts”: call it “Welcome offer”, choose “Percent off” and type ${percent}. Without dates it is always on. It holds for each order in the app: one for first orders alone is made on the Tessaly website.`,
      options: ['Open Push Notification'],
    }),
  },
  {
    like: ['Call the discount “HELLO10”'],
    hears: [/\bcall the discount ["“]([^"”]{2,30})["”]/i],
    // The store makes the code itself, whatever the discount is called.
    answer: (name = '') => ({
      text: `Write “${name}” as its name then. The code that customers type is made by your store: you find it there among your discounts or coupons.`,
      options: ['Open Push Notification'],
    }),
  },
]
