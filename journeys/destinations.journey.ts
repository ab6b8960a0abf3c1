/*
 * Checks that push messages and links lead to the right screen, for a member and for a guest. The
 * tables give a source, an outcome and, where it differs, what a guest gets; one test walks
 * through a whole table. Each round starts from the same screen, sends the message through the
 * simulated phone, moves the clock past the waits and then looks at the route and text, or at the
 * address the app left for.
 */
import type { Page } from '@playwright/test';

import { type SampleName, samples } from '../local/data/members';
import { expect, openScreen, test } from './fixture';
import { signIn, watchLeaving } from './support/app';
import type { Clock } from './support/clock';
import {
  type Destination,
  forExpecting,
  forMothers,
  links,
  messages,
  SHORT_LINK,
  type Sight,
  START,
} from './support/destinations';

/** The longest of the waits between a message and its screen, of which up to three follow each other. */
const WAIT = 2500;

const tables: [string, Destination[], SampleName, 'main' | 'pregnancy'][] = [
  ['each message', messages, 'sara', 'main'],
  ['each link', links, 'sara', 'main'],
  ['what is meant for a mother', forMothers, 'huda', 'pregnancy'],
  ['the advice of the week', forExpecting, 'mona', 'pregnancy'],
];

for (const [subject, destinations, member, edition] of tables) {
  for (const who of ['a member', 'a guest']) {
    test(`${subject} leads ${who} to what it names`, async ({ page, open, signInAs, service, clock }) => {
      // The limit grows with the table: a minute plus four seconds for each row, so 20 rows get
      // 140 seconds.
      test.setTimeout(60_000 + destinations.length * 4000);
      await (who === 'a guest' ? open(page, { edition }) : signInAs(page, member, { edition }));
      service.phone.shortLinks = SHORT_LINK;
      const leftTo = await watchLeaving(page);

      for (const [source, outcome, forGuest] of destinations) {
        await openScreen(page, START);
        const trigger = typeof source === 'function' ? source(service.world) : source;
        // Names the row in a failure, with the escaped letters of a link made readable.
        const name = typeof trigger === 'string' ? decodeURI(trigger) : JSON.stringify(trigger);
        const difference = who === 'a guest' ? forGuest : undefined;
        if (typeof trigger === 'string') await service.phone.send('link', { url: trigger });
        else await service.phone.send('push-tap', { data: trigger });
        await passWaits(clock);

        if (difference === 'signsIn') {
          await expectSight(page, ['QVAuthLandingPage', ''], name);
          // After the sign-in the guest is expected at the member's outcome, so the message must
          // survive the login.
          await signIn(page, samples[member].email);
          await passWaits(clock);
        }

        if (difference === 'stays') await expectSight(page, [START, ''], name);
        else if (Array.isArray(difference)) await expectSight(page, difference, name);
        else if (Array.isArray(outcome)) await expectSight(page, outcome, name);
        else await expect.poll(() => leftTo.shift(), name).toMatch(outcome);

        // The next row needs a guest again.
        if (difference === 'signsIn') await page.evaluate(() => journeyHandle.signOut());
      }
      // Every expected address was taken out above, so whatever remains is a departure no row
      // asked for.
      expect(leftTo).toEqual([]);
    });
  }
}

async function passWaits(clock: Clock): Promise<void> {
  // A wait that follows another starts only when that one is over, so the clock moves in three
  // steps instead of one.
  for (let wait = 0; wait < 3; wait++) await clock.jump(WAIT);
}

async function expectSight(page: Page, [route, text]: Sight, name: string): Promise<void> {
  const sight = () =>
    page.evaluate(() => ({
      route: journeyHandle.shownRoute(),
      // biome-ignore lint/performance/useDomNodeTextContent: it leaves out the screens below, which are not drawn
      text: document.body.innerText,
    }));
  // A soft check notes the failure and lets the remaining rows run.
  await expect
    .configure({ soft: true })
    .poll(sight, name)
    .toEqual({ route, text: expect.stringContaining(text) });
}
