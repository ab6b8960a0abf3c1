import { atLogout } from '#/core/session/atLogout';
import { logoutAction } from '#/core/session/session';
import { pass, signIn, startWith, store } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { keepLoss } from './isPregnant';
import { takePregnancy } from './takePregnancy';

const [END, RECORD] = ['PUT pregnancies/end-pregnancy/70', 'POST pregnancies'];
const phrPregnancy = { id: 4, date_of_last_period_first_day: '2026-01-10' };
const myPhr = { phr_id: 70, marital_status: 'married', age: 30, phrPregnancy };
const guests = {
  pregnancyType: 'fake',
  isGuests: true,
  date_of_last_period_first_day: '2026-01-19',
} as const;

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 9, 5, 12));
  for (const request of [END, RECORD]) network.answer(request, { phrPregnancy });
  network.answer('GET pregnancies', []);
  await signIn({ gender: 'female', myPhr });
  await show();
});

test("a guest's loss is not undone by the record: nothing speaks of weeks until she has answered", async () => {
  startWith({ pregnancy: null, lastPregnancy: { ...guests, miscarriage: 1, end_date: '2026-10-01' } });
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  expect([alertText(), store.getState().pregnancy]).toEqual([expect.stringContaining('has ended'), null]);
  await press('Yes');
  expect(network.sent(END)).toMatchObject([{ phr_id: 70, miscarriage: 1, end_date: '2026-10-01' }]);
});

test('a due date that she entered as a guest can replace that of her record', async () => {
  startWith({ pregnancy: guests });
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  await press('alert_action_1');
  expect(network.sent(RECORD)).toMatchObject([{ date_of_last_period_first_day: '2026-01-19' }]);
});

test('a newborn whose birth was not told before the app was closed is asked about once', async () => {
  const phrs = [{ phr_id: 71, phr_relation_type_id: 6, name: 'Layla', date_of_birth: '2026-10-02' }];
  takePregnancy({ gender: 'female', myPhr, phrs });
  await pass(500);
  expect(alertText()).toContain("Layla's birth");
  await press('No');
  takePregnancy({ gender: 'female', myPhr, phrs });
  await pass(500);
  expect(alertText()).toBeUndefined();
});

test.each([
  ['has run out', true],
  ['was ended', false],
])('a loss is remembered when the session %s: %s', async (_, hasRunOut) => {
  const stop = atLogout(keepLoss);
  startWith({ pregnancy: null, lastPregnancy: { id: 4, miscarriage: 1 } });
  logoutAction(store.dispatch, { hasRunOut });
  await pass(500);
  expect(Boolean(store.getState().lastPregnancy)).toBe(hasRunOut);
  stop();
});
