/*
 * Tests the journeys' own tools: that faults in the page or the service are noticed, and that the
 * page and the service share one clock that can be moved ahead.
 */
import { now } from '../local/clock';
import { expect, test } from './fixture';

test('a journey notices what is thrown, reported or asked in vain', async ({ page, open, clock, faults }) => {
  await open(page);
  await page.evaluate(() => {
    setTimeout(() => {
      throw new Error('in a timer');
    }, 5000);
    Promise.reject(new Error('in a promise'));
    fetch('/api.example.com/active/v1/unheard-of');
    fetch('/vendor.example.com/unheard-of.json');
    fetch('http://localhost:1/elsewhere').catch(() => {});
    // The screen can't be drawn without its texts.
    journeyHandle.openScreen('QVThanksPage', { info: null });
  });
  await clock.pass(5000);

  // Sorted, because the faults come in no fixed order. Taking them also empties the list;
  // otherwise the check after each journey would fail on them again.
  expect(faults.take().sort()).toEqual([
    'Left the local service: http://localhost:1/elsewhere',
    'No operation GET unheard-of',
    'No operation GET unheard-of.json',
    expect.stringMatching(/^Page error: .*in a promise/),
    expect.stringMatching(/^Page error: .*in a timer/),
    expect.stringMatching(/^Reported crash: /),
  ]);
});

test('time passes poll by poll, for the service too, and outlasts a restart', async ({
  page,
  open,
  restart,
  clock,
  service,
}) => {
  await open(page);
  service.delay('GET poll', 200);
  service.fail('GET poll', { status: 200 });
  await page.evaluate(() => {
    const poll = () => setTimeout(() => fetch('/api.example.com/active/v1/poll').then(poll), 60_000);
    poll();
  });
  await clock.pass(210_000);
  // Each poll is set 60 seconds after the last answer, which takes 0.2 seconds. They go out at
  // about 60, 120.2 and 180.4 seconds, and the fourth would come after the 210 that pass.
  expect(service.sent('GET poll')).toHaveLength(3);

  await restart(page);
  const appTime = await page.evaluate(() => Date.parse(new Date().toISOString()));
  // The reload must not put the page back to real time: of the 210 seconds gained, more than 180
  // must remain.
  expect(appTime - Date.now()).toBeGreaterThan(180_000);
  expect(Math.abs(now() - appTime)).toBeLessThan(10_000);
});
