import { resetLoggedUser } from '#/core/store/loggedUser';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { pass, signIn, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import type { PersonFields } from './personFields';
import { savePerson } from './savePerson';

const fields = { name: 'Samir' } as PersonFields;
const photo = { uri: 'file:///samir.jpg', type: 'image/jpeg', name: 'samir.jpg' };
const father = { phr_id: 3, name: 'Sami', height: 171 };
const persons = () => store.getState().loggedUser?.phrs;
const UPLOAD = 'POST phrs/upload-image';

beforeEach(async () => {
  await signIn({ phrs: [father] });
  // The list can't be read again: what was saved shows all the same.
  network.answer('GET phrs', status(500));
});

test("a changed person's photo goes to that person, also when the reply does not name them", async () => {
  network.answer('PUT phrs/3', { name: 'Samir' });
  network.answer(UPLOAD, { imageLink: 'new.jpg' });
  await savePerson({ phr: father, fields, photo });
  expect(network.sent(UPLOAD)).toMatchObject([{ phr_id: '3', imageFile: photo }]);
  expect(persons()).toEqual([{ phr_id: 3, name: 'Samir', height: 171, imageLink: 'new.jpg' }]);
});

test('what the member puts right in their own record holds in their account, too', async () => {
  const own = {
    phr_id: 70,
    name: 'Samir',
    phr_relation_type_id: 5,
    gender: 'male',
    date_of_birth: '1926-04-02',
  };
  const right = { gender: 'female', date_of_birth: '1962-04-02' };
  await signIn({ userId: 7, myPhr: own });
  network.answer('PUT members/7', {});
  network.answer('GET members/current-info', offline);
  network.answer('PUT phrs/70', {});
  await savePerson({ phr: own, fields: { ...fields, ...own, ...right } as PersonFields });
  expect(network.sent('PUT members/7')).toEqual([right]);
  expect(network.sent('PUT phrs/70')).toEqual([right]);
});

test.each([
  ['POST phrs', {}],
  ['PUT phrs/3', father],
])(
  'a father who was born this year is not saved, and either the date or the relation may be wrong: %s',
  async (request, phr) => {
    await signIn({ phrs: [father], phrRelationTypes: [{ phr_relation_type_id: 1, name: 'Father' }] });
    const date_of_birth = isoDay(today());
    const { response } = await savePerson({
      phr,
      fields: { ...fields, phr_relation_type_id: 1, date_of_birth },
    });
    expect([response.message, network.sent(request)]).toEqual([t('isTooYoung', 'Father, a day'), []]);
  },
);

test.each([
  ['a father who is younger', 1, 22, 'no', 704],
  ['a father who is hardly older', 1, 38, 'yes', 200],
  ['a father', 1, 50, undefined, 200],
  ['a son who is older', 6, 31, 'no', 704],
  ['a son', 6, 3, undefined, 200],
  ['an older brother', 8, 50, undefined, 200],
] as const)(
  '%s than the member, who is 30, is asked about',
  async (_, phr_relation_type_id, years, answer, code) => {
    const bornAgo = (ago: number) => isoDay(today().subtract(ago, 'year'));
    await signIn({ myPhr: { phr_id: 70, date_of_birth: bornAgo(30) }, phrs: [father] });
    network.answer('PUT phrs/3', {});
    await show();
    const changed = { ...fields, phr_relation_type_id, date_of_birth: bornAgo(years) };
    const saving = savePerson({ phr: father, fields: changed });
    await pass(100);
    if (answer) await press(t(answer));
    expect([alertText(), (await saving).response.code]).toEqual([undefined, code]);
  },
);

test.each([
  ['today, in week 5', 5, 35, 0, 'no', 704],
  ["today, in week 5 of its father's wife", 3, 35, 0, 'no', 704],
  ['today, which its mother confirms', 5, 35, 0, 'yes', 200],
  ['before the pregnancy', 5, 35, 36, undefined, 200],
  ['early, in week 22', 5, 154, 0, undefined, 200],
] as const)(
  'a child born %s, is the expected one, or is saved',
  async (_, phr_relation_type_id, pregnantFor, bornAgo, answer, code) => {
    const daysAgo = (days: number) => isoDay(today().subtract(days, 'day'));
    const phrPregnancy = { id: 4, date_of_last_period_first_day: daysAgo(pregnantFor) };
    const mother = { phr_id: 70, gender: 'female', phr_relation_type_id, phrPregnancy };
    await signIn(phr_relation_type_id === 5 ? { myPhr: mother } : { gender: 'male', phrs: [mother] });
    network.answer('GET phrs', [father]);
    network.answer('POST phrs', { phr_id: 4 });
    await show();
    const child = { ...fields, phr_relation_type_id: 6, date_of_birth: daysAgo(bornAgo) };
    const saving = savePerson({ phr: {}, fields: child });
    await pass(100);
    expect(alertText()?.includes(t('isChildBorn'))).toBe(answer && true);
    if (answer) await press(t(answer));
    expect((await saving).response.code).toBe(code);
  },
);

test('a wife may be younger than the age from which the app asks about marriage', async () => {
  network.answer('GET phrs', [father]);
  network.answer('POST phrs', { phr_id: 4 });
  const date_of_birth = isoDay(today().subtract(15, 'year'));
  const { response } = await savePerson({
    phr: {},
    fields: { ...fields, phr_relation_type_id: 3, date_of_birth },
  });
  expect(response.code).toBe(200);
});

test.each([
  ['noSamePerson', 409, 0],
  ['yesAnotherPerson', 200, 1],
] as const)('a second mother, by what her son calls her, is asked about: %s', async (answer, code, sent) => {
  const mother = { phr_id: 4, name: 'Fatima Salem', phr_relation_type_id: 2, date_of_birth: '1956-03-01' };
  await signIn({ phrs: [father, mother] });
  network.answer('GET phrs', [father, mother]);
  network.answer('POST phrs', { phr_id: 5 });
  await show();
  const called = { name: 'Om Badr', phr_relation_type_id: 2, date_of_birth: '1956-01-01' } as PersonFields;
  const saving = savePerson({ phr: {}, fields: called });
  await pass(100);
  await press(t(answer));
  expect([(await saving).response.code, network.sent('POST phrs').length]).toEqual([code, sent]);
});

test.each([
  ['المولود', 'أحمد', 'noSamePerson', ['PUT phrs/5']],
  ['المولود', 'أحمد', 'yesAnotherPerson', ['POST phrs']],
  ['أحمد', 'المولود', 'noSamePerson', []],
  ['أحمد', 'المولود', 'yesAnotherPerson', ['POST phrs']],
] as const)(
  "a newborn whom the other parent has just added as %s is asked about when it's added as %s: %s",
  async (there, name, answer, sent) => {
    const child = { name: there, gender: 'male', phr_relation_type_id: 6, date_of_birth: '2026-12-24' };
    network.answer('GET phrs', [father, { ...child, phr_id: 4, gender: 'female' }, { ...child, phr_id: 5 }]);
    network.answer('POST phrs', { phr_id: 6 });
    network.answer('PUT phrs/5', {});
    await show();
    const saving = savePerson({ phr: {}, fields: { ...child, name } as PersonFields });
    await pass(100);
    await press(t(answer));
    const { response } = await saving;
    expect([response.code, response.data?.phr_id]).toEqual([200, answer === 'noSamePerson' ? 5 : 6]);
    expect(network.operations().filter((one) => /^P/.test(one))).toEqual(sent);
    if (answer === 'noSamePerson') expect(persons()?.at(-1)).toMatchObject({ phr_id: 5, name: 'أحمد' });
  },
);

test('a person without the photo is saved, and the reason is told', async () => {
  network.answer('GET phrs', [father], offline);
  network.answer('POST phrs', { phr_id: 4, name: 'Samir' });
  network.answer(UPLOAD, status(413));
  const { photoRefusal } = await savePerson({ phr: {}, fields, photo });
  expect(photoRefusal?.code).toBe(413);
  expect(persons()).toEqual([father, { phr_id: 4, name: 'Samir' }]);
});

test.each([
  ['المولود الثاني', '2026-12-24', 6, 'yesAnotherPerson', 200],
  ['المولود الثاني', '2026-12-24', 6, 'noSamePerson', 409],
  ['المولود', '2026-12-24', 6, undefined, 409],
  // His birth date is guessed.
  ['محمود', '1952-12-29', 1, 'noSamePerson', 409],
  ['محمود سالم', '1952-12-29', 1, 'yesAnotherPerson', 200],
  // A grandson has the name of his grandfather.
  ['محمود سالم', '2020-12-29', 6, undefined, 200],
] as const)(
  '%s of %s, relation %i, is added after "%s": %i',
  async (name, date_of_birth, relation, answer, code) => {
    network.answer('GET phrs', [
      father,
      { phr_id: 4, name: 'المولود', date_of_birth: '2026-12-24', phr_relation_type_id: 6 },
      { phr_id: 6, name: 'محمود سالم', date_of_birth: '1952-09-20', phr_relation_type_id: '1' },
    ]);
    network.answer('POST phrs', { phr_id: 5 });
    await show();
    const saving = savePerson({
      phr: {},
      fields: { name, date_of_birth, phr_relation_type_id: relation } as PersonFields,
    });
    await pass(100);
    if (answer) await press(t(answer));
    expect(alertText()).toBeUndefined();
    const { response } = await saving;
    expect(response.code).toBe(code);
    if (answer === 'noSamePerson') expect(response.message).toBe(t('chooseFromFamily'));
  },
);

test('a refused person changes nothing', async () => {
  network.answer('GET phrs', [father]);
  network.answer('POST phrs', status(422));
  const outcome = await savePerson({ phr: {}, fields, photo });
  expect(outcome).toEqual({ response: expect.objectContaining({ code: 422 }) });
  expect(network.operations()).toEqual(['GET phrs', 'POST phrs']);
  expect(persons()).toEqual([father]);
});

test('a reply that comes after the member has left is not kept', async () => {
  network.answer('GET phrs', [father]);
  network.answer('POST phrs', () => {
    store.dispatch(resetLoggedUser());
    return { phr_id: 4 };
  });
  await savePerson({ phr: {}, fields });
  expect(store.getState().loggedUser).toBeNull();
});
