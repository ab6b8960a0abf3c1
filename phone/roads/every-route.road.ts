/*
 * Opens the sample visits of both editions under four builds and checks each screen for faults of
 * focus, spoken names and layout. For each build there is one test of the tabs, then one test for
 * each group of visits made as the same member or guest. A group starts the app and signs in once,
 * so its visits run in order and a later one inherits whatever state an earlier one left. The
 * checks for faults are soft, so one faulty screen does not keep the rest of its group from being
 * looked at.
 */
import { usualMember, type Visit, visitsOf } from '../../journeys/routeSamples';
import { expect, test } from '../fixture';
import type { Build } from '../rig/handset';

/** The most that a phone asks of a screen. */
const hardest = { screen: 'small', textScale: 2 } as const;

/** An iPhone's texts grow further. Words may break then, but nothing may end where nobody can scroll. */
const largest = { screen: 'usual', textScale: 3.571 } as const;
/**
 * At the largest texts only these two faults count; the filter further down drops all the others.
 */
const OUT_OF_REACH = /ends below the screen|too little to scroll in/;

/** Each phone shows every screen in its own size too. */
const builds: Build[] = [
  { screen: 'usual', textScale: 1.3, edition: 'main', language: 'ar', hasVendorFiles: true },
  { screen: 'small', textScale: 1, edition: 'main', language: 'en', hasVendorFiles: false },
  { screen: 'small', textScale: 1, edition: 'pregnancy', language: 'ar', hasVendorFiles: true },
  { screen: 'usual', textScale: 1.3, edition: 'pregnancy', language: 'en', hasVendorFiles: false },
];

/** So many share one start of the app. */
const VISITS_PER_START = 25;
/** The phone's time that a screen gets for what it does after a delay. */
const STAY = 2500;
/**
 * Fits both spellings of the ids, such as tabbaritem_4 and tabbarItem0.
 */
const TAB_BUTTON = /^tabbar/;

/**
 * Puts each visit into the first group of the same member that still has room, so 60 visits of one
 * member become groups of 25, 25 and 10. Visits of one member keep their order, and no group is
 * ever empty.
 */
function groupsOf(visits: Visit[]): Visit[][] {
  const groups: Visit[][] = [];
  for (const visit of visits) {
    // The first visit is split off, so the group's size is rest.length + 1; a group of 25 fails
    // the test and a new one is begun.
    const group = groups.find(
      ([first, ...rest]) => first?.as === visit.as && rest.length + 1 < VISITS_PER_START,
    );
    if (group) group.push(visit);
    else groups.push([visit]);
  }
  return groups;
}

for (const build of builds) {
  const files = build.hasVendorFiles ? 'with' : 'without';

  test(`${build.edition}, ${files} vendor files: every tab, as a guest and as a member`, async ({
    phone,
  }) => {
    await phone.start(build);
    await phone.resize(hardest);
    for (const isMember of [false, true]) {
      if (isMember) await phone.signInAs(usualMember[build.edition]);
      await phone.open('HomePage');
      const tabs = phone.testIds().filter((id) => TAB_BUTTON.test(id));
      // Without this, ids that no longer match would leave the loop empty and the test would pass.
      expect(tabs.length).toBeGreaterThan(3);
      for (const tab of tabs) {
        // A pressed tab may have led elsewhere, so each one is pressed from the home page.
        await phone.open('HomePage');
        await phone.press(tab);
        await phone.pass(STAY);
      }
    }
  });

  for (const visits of groupsOf(visitsOf(build.edition))) {
    const [{ as, title }] = visits as [Visit];

    test(`${build.edition}, ${files} vendor files, ${as}: ${visits.length} from ${title}`, async ({
      phone,
      camera,
    }) => {
      await phone.start(build);
      await phone.resize(hardest);
      if (as !== 'guest') await phone.signInAs(as);

      for (const visit of visits) {
        await test.step(visit.title, async () => {
          // Dispatched before the route opens, so that the screen finds this state when it is
          // first drawn.
          if (visit.action)
            phone.exportsOf('src/core/settings/constants.ts').Constants.store.dispatch(visit.action);
          await phone.open(visit.route, visit.setUp(phone.service));
          await phone.pass(STAY);
          expect.soft(phone.focusFaults()).toEqual([]);
          expect.soft(phone.nameFaults(visit.repeats), visit.title).toEqual([]);
          // Measured twice: at the hardest size, then at the build's own.
          for (const { screen, textScale } of [hardest, build]) {
            await phone.resize({ screen, textScale });
            await camera.take(phone, visit.title);
            if (!visit.isPanel) expect.soft(phone.layoutFaults()).toEqual([]);
          }
          // Once in each edition is enough.
          if (phone.os === 'ios' && build.language === 'ar' && !visit.isPanel) {
            await phone.resize(largest);
            const unreachable = phone.layoutFaults().filter((fault) => OUT_OF_REACH.test(fault));
            expect.soft(unreachable, visit.title).toEqual([]);
          }
          // The next visit has to open at the hardest size again, whichever size came last.
          await phone.resize(hardest);
          // Ends this step only; the loop goes on with the next visit.
          if (visit.isWordless || phone.has('RNCWebView')) return;
          // Asks for two letters in a row, of whatever script. This check is not soft, so a screen
          // without words ends the whole group's test.
          expect(phone.texts().join(' ')).toMatch(/\p{L}{2}/u);
        });
      }
    });
  }
}
