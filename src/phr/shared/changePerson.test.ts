import type { PhrPerson } from '#/core/records/health';
import { keyValue } from '#/platform/storage/keyValue';
import { readChosenChild } from '#/pregnancy/shared/chosenChild';
import { pass, signIn, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { addRecord, changePerson } from './changePerson';
import type { ListAnswers } from './recordLists';

const penicillin = { term_id: '31', allergy_name: 'Penicillin' };
const peanut = { term_id: 45552, allergy_name: 'Peanut' };
const mother: PhrPerson = { phr_id: 1, phr_relation_type_id: 5, name: 'Amal', height: 164 };
const father: PhrPerson = { phr_id: 2, name: 'Sami', height: 171, phrAllergies: [penicillin, peanut] };
const PUT = 'PUT phrs/{id}';

beforeEach(async () => {
  await signIn({ myPhr: mother, phrs: [mother, father] });
  startWith({ phrData: { inProgressPHR: father, phr: mother } });
  network.answer('GET phrs/2', father);
  network.answer(PUT, {});
});

const shown = () => {
  const { loggedUser, phrData } = store.getState();
  return { phrs: loggedUser?.phrs, myPhr: loggedUser?.myPhr, ...phrData };
};

test('what is saved of one person shows wherever they stand, and nowhere else', async () => {
  await keyValue.set('childSelected', JSON.stringify({ phr_id: 3, height: 70 }));
  // A link brings the id as a text.
  await changePerson('2', { height: 172, weight: undefined });
  expect(network.sent(PUT)).toEqual([{ height: 172 }]);
  const changed = { ...father, height: 172 };
  expect(shown()).toEqual({ phrs: [mother, changed], myPhr: mother, inProgressPHR: changed, phr: mother });
  await pass();
  expect(await readChosenChild()).toEqual({ phr_id: 3, height: 70 });
});

test('a refused change is shown nowhere', async () => {
  network.answer(PUT, status(422));
  const before = shown();
  expect((await changePerson(2, { height: 1 })).code).toBe(422);
  expect(shown()).toEqual(before);
});

test.each<[string, ListAnswers, object | string]>([
  ['an unseen "no"', { allergy: 'none' }, 'This list is not empty: Penicillin, Peanut'],
  [
    'a "no" after one of two was unticked',
    { allergy: { shown: [31], chosen: [] } },
    'This list is not empty: Peanut',
  ],
  [
    'a "no" after all were unticked',
    { allergy: { shown: [31, 45552], chosen: [] } },
    { having_allergy: 'no', allergy_ids: [] },
  ],
  [
    'one for another, beside one that was added elsewhere',
    { allergy: { shown: [31], chosen: [7] } },
    { having_allergy: 'yes', allergy_ids: [45552, 7] },
  ],
  [
    'the list as it stood',
    { allergy: { shown: [31, 45552], chosen: [31, 45552] } },
    { having_allergy: 'yes' },
  ],
  ['a "no" to an empty list', { lab: 'none' }, { having_lab: 'no' }],
])('%s', async (_, lists, outcome) => {
  // A lab test without a result is no row.
  network.answer('GET phrs/2', { ...father, phrLabs: [{ phrLabResults: [] }] });
  const { message } = await changePerson(2, { lists });
  expect(network.sent(PUT)).toEqual(typeof outcome === 'string' ? [] : [outcome]);
  if (typeof outcome === 'string') expect(message).toBe(outcome);
});

test.each([status(500), { phr_id: 2 }])('without a look at the list nothing is denied', async (read) => {
  network.answer('GET phrs/2', read);
  expect((await changePerson(2, { lists: { allergy: 'none' } })).code).not.toBe(200);
  expect(network.sent(PUT)).toEqual([]);
});

test('a row takes the "no" back before it is added, and is not added where that fails', async () => {
  const send = () => Promise.resolve({ code: 200 });
  const add = jest.fn(send);
  network.answer(PUT, status(500), {});
  expect((await addRecord(2, 'allergy', add)).code).toBe(500);
  expect(add).not.toHaveBeenCalled();
  expect((await addRecord(2, 'allergy', add)).code).toBe(200);
  expect(network.sent(PUT)).toEqual([{ having_allergy: 'yes' }, { having_allergy: 'yes' }]);
  expect(add).toHaveBeenCalledTimes(1);
});

test('a slow read does not take the place of a later change', async () => {
  network.answer('GET phrs/2', father, after(1000, father));
  await changePerson(2, { lists: { allergy: { shown: [31], chosen: [31] } } });
  await changePerson(2, { height: 180 });
  await pass(1000);
  expect(shown().phrs?.[1]?.height).toBe(180);
});
