import type { PhrPerson } from '#/core/records/health';
import { keyValue } from '#/platform/storage/keyValue';
import { readChosenChild } from '#/pregnancy/shared/chosenChild';
import { pass, signIn, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { addRecord, changePerson } from './changePerson';
import type { ListAnswers } from './recordLists';

const penicillin = { term_id: '31', allergy_name: 'Penicillin' };
/** Some entries name nothing of the encyclopaedia. */
const aspirin = { term_id: null, allergy_name: 'Aspirin' };
const mother: PhrPerson = { phr_id: 1, phr_relation_type_id: 5, name: 'Amal', height: 164 };
const father: PhrPerson = { phr_id: 2, name: 'Sami', height: 171, phrAllergies: [penicillin, aspirin] };
const PUT = 'PUT phrs/{id}';

beforeEach(async () => {
  await signIn({ myPhr: mother, phrs: [mother, father] });
  startWith({ phrData: { inProgressPHR: father } });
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
  expect(shown()).toEqual({ phrs: [mother, changed], myPhr: mother, inProgressPHR: changed });
  await pass();
  expect(await readChosenChild()).toEqual({ phr_id: 3, height: 70 });
});

test('a refused change is shown nowhere', async () => {
  network.answer(PUT, status(422));
  const before = shown();
  expect((await changePerson(2, { height: 1 })).code).toBe(422);
  expect(shown()).toEqual(before);
});

const ADD = 'POST phr-allergies';
const latex = { id: 7, title: 'Latex' };

test.each<[string, ListAnswers, object | string, object[]?]>([
  ['a "no" to a list with rows', { allergy: 'none' }, 'This list is not empty: Penicillin, Aspirin'],
  ['a "no" to an empty list', { lab: 'none' }, { having_lab: 'no' }],
  [
    'something from the search and something in words, beside what stands there',
    { allergy: [{ id: 31, title: 'Penicillin' }, latex, { title: 'Aspirin' }, { title: 'Contrast medium' }] },
    { having_allergy: 'yes' },
    [
      { phr_id: 2, term_id: 7, allergy_name: 'Latex' },
      { phr_id: 2, allergy_name: 'Contrast medium' },
    ],
  ],
])('%s', async (_, lists, outcome, added = []) => {
  // A lab test without a result is no row.
  network.answer('GET phrs/2', { ...father, phrLabs: [{ phrLabResults: [] }] });
  network.answer(ADD, { phr_allergy_id: 9 });
  const { message } = await changePerson(2, { lists });
  expect(network.sent(PUT)).toEqual(typeof outcome === 'string' ? [] : [outcome]);
  expect(network.sent(ADD)).toEqual(added);
  if (typeof outcome === 'string') expect(message).toBe(outcome);
});

test('a refused row is reported, and the "yes" stands', async () => {
  network.answer(ADD, status(422, [{ message: 'Choose from the list' }]));
  const response = await changePerson(2, { lists: { allergy: [{ title: 'Contrast medium' }] } });
  expect(response).toMatchObject({ code: 422, data: [{ message: 'Choose from the list' }] });
  expect(shown().phrs?.[1]?.having_allergy).toBe('yes');
});

test.each([status(500), { phr_id: 2 }])('without a look at the list nothing is denied', async (read) => {
  network.answer('GET phrs/2', read);
  expect((await changePerson(2, { lists: { allergy: 'none' } })).code).not.toBe(200);
  expect(network.sent(PUT)).toEqual([]);
});

test('a row takes the "no" back before it is added, and is not added where that fails', async () => {
  network.answer(PUT, status(500), {});
  network.answer(ADD, { phr_allergy_id: 9 });
  const add = () => addRecord(2, 'allergy', latex, { note: 'Gloves' });
  expect((await add()).code).toBe(500);
  expect(network.sent(ADD)).toEqual([]);
  expect((await add()).code).toBe(200);
  expect(network.sent(PUT)).toEqual([{ having_allergy: 'yes' }, { having_allergy: 'yes' }]);
  expect(network.sent(ADD)).toEqual([{ phr_id: 2, term_id: 7, allergy_name: 'Latex', note: 'Gloves' }]);
});

test('a slow read does not take the place of a later change', async () => {
  network.answer('GET phrs/2', father, after(1000, father));
  await changePerson(2, { lists: { allergy: 'some' } });
  await changePerson(2, { height: 180 });
  await pass(1000);
  expect(shown().phrs?.[1]?.height).toBe(180);
});
