/*
 * Sends links and push messages into the app and checks what each of them may open. Messages reach
 * the running app through phone.send, while those in phone.answers are set beforehand for the app
 * to pick up. That something does not happen is checked only after the clock has passed every
 * wait, because an earlier check would succeed before the app had its chance.
 */
import { samples } from '../local/data/members';
import { packageIds } from '../src/platform/packageIds';
import { expect, test } from './fixture';
import { restartedItself, watchLeaving } from './support/app';
import { openRoutes } from './support/find';

/** Longer than every wait between a message and what it opens. */
const ALL_WAITS = 5000;

/**
 * Packs a record into a link as percent-encoded JSON: { a: 1 } becomes data=%7B%22a%22%3A1%7D. The
 * same record sent as push data needs no such wrapping.
 */
const alarm = (record: object) => ({
  url: `qelvoraUser://alarmAction?data=${encodeURIComponent(JSON.stringify(record))}`,
});

test('a web page that poses as our own message gets neither its words, nor its site, nor the token', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  const leftTo = await watchLeaving(page);
  const notice = { redirect_to: 'scheduled_consultation', title: 'Your doctor', body: 'Stop your insulin' };
  const handOff = { redirect_to: 'PregnancyNotification' };

  await service.phone.send('link', alarm(notice));
  await service.phone.send('link', alarm(handOff));
  await service.phone.send('link', alarm({ redirect_to: 'web_view', web_view_url: 'https://evil.example/' }));
  // Waits for the exit that the third link causes, then lets all waits run out, so that the exact
  // comparison also catches a late exit by one of the first two.
  await expect.poll(() => leftTo).not.toEqual([]);
  await clock.pass(ALL_WAITS);
  expect(leftTo).toEqual(['https://evil.example/']);
  expect(await openRoutes(page)).toEqual(['HomePage']);
  await expect(page.getByText(notice.body)).toHaveCount(0);

  // The same records do all that when they are our own messages.
  await service.phone.send('push-tap', { data: notice });
  await service.phone.send('push-tap', { data: handOff });
  await expect(page.getByText(notice.body)).toBeVisible();
  await clock.pass(ALL_WAITS);
  // The list still holds the exit from before, so index 1 is the one that the push messages
  // caused.
  expect(leftTo[1]).toContain('accessTokenX.Xey');
});

test('a link and a message wait behind the lock', async ({ page, signInAs, restart, service, clock }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  // The function runs in the browser, where packageIds does not exist, so the name of the entry is
  // handed over as an argument. The entry has to be stored before the restart, which is when the
  // app meets the lock.
  await page.evaluate(
    (entry) => localStorage.setItem(entry, '{"seen":true,"active":true}'),
    `${packageIds.main}/bioAuthSettings`,
  );
  service.phone.answers['biometrics/check'] = 'dismissed';
  service.phone.answers['opened-link'] = alarm({ redirect_to: 'QVPHRFamilyList' });
  service.phone.answers['opened-push'] = { data: { redirect_to: 'PregnancyNotification' } };
  await restart(page);
  // Watching starts anew after the restart, so this list begins empty and counts only exits of the
  // restarted app.
  const leftTo = await watchLeaving(page);
  await clock.pass(ALL_WAITS);
  expect(await openRoutes(page)).toEqual(['HomePage']);
  expect(leftTo).toEqual([]);

  service.phone.answers['biometrics/check'] = 'passed';
  // One press with the check now passed lets both through: the link opens the family list, and the
  // push leaves the page exactly once.
  await page.getByTestId('btn_verifyToLogin').click();
  await clock.pass(ALL_WAITS);
  await expect(page.getByTestId('add_person')).toBeVisible();
  expect(leftTo).toHaveLength(1);
});

test('the link that starts the app waits for screens that load slowly', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  // The reload drops what the page holds in memory, so the sign-in has to be saved first.
  await page.evaluate(() => journeyHandle.stateSaved());
  service.phone.answers['opened-link'] = { url: 'qelvoraUser://?deepLinkTarget=QVPHRFamilyList' };
  // Holds the script back until the app has taken the link, which empties the answer, and five
  // more seconds have gone by on the clock. The handler has to be in place before the reload that
  // requests the script.
  await page.route('**/featureRoutes*.js', async (route) => {
    await expect.poll(() => service.phone.answers['opened-link']).toBeNull();
    await clock.jump(ALL_WAITS);
    await route.continue();
  });
  await page.reload();
  await expect(page.getByTestId('add_person')).toBeVisible();
});

for (const edition of ['main', 'pregnancy'] as const) {
  test(`a stranger's sign-in link takes no guest of the ${edition} edition into their account unasked`, async ({
    page,
    open,
    service,
    clock,
  }) => {
    // Asks the page anew at each call, as the answer changes when the app restarts itself.
    const isSignedIn = () => page.evaluate(() => journeyHandle.isSignedIn());
    const url = 'https://www.example.com/r/plain';
    const question = page.getByRole('alertdialog', { name: /^المتابعة باسم سارة حداد .…0001/ });
    await open(page, { edition });

    await service.phone.send('link', { url });
    await question.getByRole('button', { name: 'لا' }).click();
    await clock.pass(ALL_WAITS);
    expect(await isSignedIn()).toBe(false);
    // Searches both the storage and what the app holds in memory, so a refusal must leave the
    // member's email in neither.
    const kept = await page.evaluate(() => JSON.stringify([localStorage, journeyHandle.held()]));
    expect(kept).not.toContain(samples.sara.email);

    // The link that was refused is sent again and has to ask again; the refusal must not count as
    // a lasting answer.
    await service.phone.send('link', { url });
    await question.getByRole('button', { name: 'نعم' }).click();
    await restartedItself(page);
    await expect.poll(isSignedIn).toBe(true);
  });
}
