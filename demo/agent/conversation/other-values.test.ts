import { expect, test } from 'vitest'
import { withOtherValue } from './other-values'

test.each([
  ['Open late on Friday until 9 pm', 'wrong time, 8 pm', 'Open late on Friday until 8 pm'],
  ['Open late on Friday until 9 pm', 'it is saturday', 'Open late on Saturday until 9 pm'],
  ['Mon-Fri 9 to 5', 'sorry, till 6', 'Mon-Fri 9 to 6'],
  ['Mon-Fri 9 to 5', 'from 10', 'Mon-Fri 10 to 5'],
  ['Free delivery from €60', '75 please', 'Free delivery from €75'],
  ['Closed on jan 1st', "it's the 2nd actually", 'Closed on jan 2nd'],
  ['Shipping takes 2-3 days', '3-4 days actually', 'Shipping takes 3-4 days'],
  ['We deliver in 2 days', '1 day', 'We deliver in 1 day'],
  ['9 to 5', 'make it 10 to 4', '10 to 4'],
  ['01904 555 123', 'change it to 01904 555 124', '01904 555 124'],
  ['Ships in 2 days', '3-4 days actually', 'Ships in 3-4 days'],
  ['Closed on Monday 12 jan', "actually it's tuesday 13", 'Closed on Tuesday 13 jan'],
  ['Mon-Fri 7-17, Sat 8-14, Sunday closed', 'sorry saturday till 15', 'Mon-Fri 7-17, Sat 8-15, Sunday closed'],
  ['Mo-fr 7-17', 'till 18', 'Mo-fr 7-18'],
  // Which of them is meant stays open, or none is.
  ['Mon-Fri 9 to 5', '6', undefined],
  ['Handmade since 2012', '3 products in a row', undefined],
  ['Handmade since 2012', 'make it red', undefined],
])('“%s” and then “%s”', (written, said, mended) => {
  expect(withOtherValue(said, written)).toBe(mended)
})
