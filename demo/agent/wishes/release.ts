import { TAB_TITLES, type TabId } from '../../../src/shared/tabs'
import type { Reply, Wish } from './wish'

/** What belongs to a tab that has its own buttons for it. */
const onTab = (tab: TabId, text: string): Reply => ({ text, options: [`Open ${TAB_TITLES[tab]}`] })

/** Building the app, testing it, bringing it to the stores and to customers' phones. */
export const releaseWishes: Wish[] = [
  {
    like: ['Is my app ready to build?', 'Why did my last build fail?', 'Build my app'],
    hears: ['build(?: my app)?'],
    beside: 'ready|why|last|fail(?:ed)?|new|android|ios|iphone',
    answer: onTab('builds', 'The demo’s assistant starts no builds. The Build tab is the place for them.'),
  },
  {
    like: ['How do I add a TestFlight tester?', 'Is my build ready to test?', 'Can I see it on my phone?'],
    hears: ['test(?:ers?)?|on my phone'],
    beside: 'how|testflight|build|ready|see|on my phone',
    answer: onTab('testing', 'Who tests your app, and which build they get, is a matter of the Testing tab.'),
  },
  {
    like: ['Is my app ready for the App Store?', 'Send my latest build to the stores'],
    hears: ['(?:app )?stores?', 'ready|send'],
    beside: 'latest|build|google play',
    answer: onTab('deploy', 'The demo’s assistant sends no builds. The Publish tab is the place for the stores.'),
  },
  {
    like: ['How do I publish my app?', 'How do I get my app into the stores?', 'Publish my app'],
    hears: ['publish|into the stores'],
    beside: 'how',
    answer: {
      text: 'In three steps: build your app, try it on your own phone, and send it to the App Store and Google Play.',
      options: ['Open Build', 'Open Testing', 'Open Publish'],
    },
  },
  {
    like: ['What will my next update change?', 'Send my design changes to customers'],
    hears: ['next update|changes? to (?:my )?customers'],
    beside: 'what|change|send|design',
    answer: onTab('updates', 'Updates for your customers go out from the Push OTA tab. Nothing was sent.'),
  },
  {
    // What "Send update" asks.
    like: ['I changed my design. Check with get_update_status what can go to my customers as an update.'],
    hears: [/^I changed my design\. Check with get_update_status [\s\S]*/],
    answer: onTab('updates', 'I can’t look into updates in the demo yet, and nothing was sent.'),
  },
  {
    // What "Fix it" asks about a build that a store did not take.
    like: ['Sending my iPhone build 1.2.0 to App Store failed. Find out why with get_publish_status.'],
    hears: [/^Sending my (?:iPhone|Android) build [\s\S]*/],
    answer: onTab('deploy', 'I can’t look into the stores in the demo yet, and nothing was sent again.'),
  },
]
