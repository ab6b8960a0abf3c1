/*
 * Calls `saveNewProfile` directly and checks which requests go out and what the store holds
 * afterwards. `steps` lists the requests of a complete run in their order, so a run that ends
 * early has sent only the beginning of that list. Every step is accepted by default, and a test
 * that needs a refusal replaces the answer of that step.
 */
import { getToken } from '#/core/session/secureStore';
import { addPregnancy } from '#/core/store/actions';
import { speak, store, tokenPair } from '#/testing/app';
import { network, status } from '#/testing/network';
import { saveNewProfile } from './saveNewProfile';

const jwt = tokenPair();
/**
 * The last name is empty on purpose: it must be left out of what is sent, as `told` below shows.
 */
const account = { jwt, userId: 7, msisdn: '962 790000099', phrId: 70, first_name: 'Amal', last_name: '' };
const profile = { gender: 'female', birthDate: '2000-02-01', lastPeriod: '2026-01-05' };
const steps = ['PUT members/7', 'PUT phrs/70', 'POST pregnancies'] as const;
const phrPregnancy = { status: 'active' };

beforeEach(() => {
  for (const step of steps) network.answer(step, { phrPregnancy });
});

// `sent` is how many of the steps are expected: the main edition ends after the member, a "no"
// after the health record, and a "yes" reaches the pregnancy.
test.each([
  { edition: 'main', isPregnant: undefined, sent: 1 },
  { edition: 'pregnancy', isPregnant: 'no', sent: 2 },
  { edition: 'pregnancy', isPregnant: 'yes', sent: 3 },
] as const)('$edition edition, pregnant: $isPregnant', async ({ edition, isPregnant, sent }) => {
  speak('ar', edition);
  // What she has counted as a guest goes with a "no", or her record would take it over.
  if (isPregnant) store.dispatch(addPregnancy({ pregnancyType: 'fake' }));
  expect(await saveNewProfile(account, { ...profile, isPregnant })).toBeUndefined();
  expect(await getToken()).toBe(jwt.accessToken);
  expect(network.operations()).toEqual(steps.slice(0, sent));
  const told = { first_name: 'Amal', gender: 'female', date_of_birth: '2000-02-01' };
  expect(network.sent('PUT members/7')).toEqual([told]);
  const begun = { date_of_last_period_first_day: profile.lastPeriod, phr_id: account.phrId };
  expect(network.sent('POST pregnancies')).toEqual(isPregnant === 'yes' ? [begun] : []);
  expect(store.getState().pregnancy).toEqual(isPregnant === 'yes' ? phrPregnancy : null);
});

// The refused step must be the last one sent, and its answer is what the caller gets. No pregnancy
// is stored, whichever step it was.
test.each(steps)('a refused %s ends it there', async (step) => {
  speak('ar', 'pregnancy');
  const data = [{ message: 'No' }];
  network.answer(step, status(422, data));
  expect(await saveNewProfile(account, { ...profile, isPregnant: 'yes' })).toMatchObject({ code: 422, data });
  expect(network.operations().at(-1)).toBe(step);
  expect(store.getState().pregnancy).toBeNull();
});

test('an address that another account has does not keep anybody out', async () => {
  speak('ar', 'main');
  // The first request, with the address, is refused; the second repeats it without the address and
  // is accepted.
  network.answer('PUT members/7', status(422, [{ field: 'email', message: 'Taken' }]), {});
  expect(await saveNewProfile({ ...account, email: 'amal@example.com' }, profile)).toBeUndefined();
  expect(network.sent('PUT members/7').map((sent) => Object(sent).email)).toEqual([
    'amal@example.com',
    undefined,
  ]);
});
