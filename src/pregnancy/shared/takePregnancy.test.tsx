import { act, screen } from '@testing-library/react-native';
import { atLogout } from '#/core/session/atLogout';
import { personOf } from '#/core/session/family';
import { logoutAction } from '#/core/session/session';
import { updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { tellUnread } from '#/reminders/shared/tellOfPregnancy';
import { pass, signIn, speak, startWith, store } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { endAlarms } from '#/ui/overlays/alarms';
import { askFirst } from '#/ui/overlays/askFirst';
import { endPregnancy } from '../outcome/endPregnancy';
import { calculatePregnancy } from '../record/recordPregnancy';
import { hasLostLast, hasNoBaby, keepLoss } from './isPregnant';
import { askAboutBirth } from './newborn';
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

test.each([
  ["another woman's", '2026-10-02', 'No, it goes on'],
  ['from before this pregnancy', '2026-01-09', undefined],
])('a loss that a guest has told, and that is %s, leaves her the weeks', async (_, end_date, answer) => {
  startWith({ pregnancy: null, lastPregnancy: { ...guests, miscarriage: 1, end_date } });
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  if (answer) await press(answer);
  expect([alertText(), store.getState().pregnancy, network.sent(END)]).toEqual([undefined, phrPregnancy, []]);
});

test('a due date that she entered as a guest waits until she has chosen between it and that of her record', async () => {
  startWith({ pregnancy: guests });
  askFirst({ title: 'Pay?' }, () => {});
  await pass(500);
  takePregnancy({ gender: 'female', myPhr });
  await pass(5000);
  expect(alertText()).toBe('Pay?');
  await press('Yes');
  await pass(2000);
  expect(alertText()).toContain('Which due date');
  await press('Close');
  takePregnancy({ gender: 'female', myPhr });
  await pass(2000);
  expect([alertText(), store.getState().pregnancy]).toEqual([
    undefined,
    { ...phrPregnancy, entered: '2026-01-19' },
  ]);
});

test('who has corrected her record since is not asked about what she entered as a guest', async () => {
  startWith({ pregnancy: { ...phrPregnancy, entered: '2026-01-20' } });
  const corrected = { ...phrPregnancy, date_of_last_period_first_day: '2026-01-15' };
  await signIn({ gender: 'female', myPhr: { ...myPhr, phrPregnancy: corrected } });
  takePregnancy({ gender: 'female', myPhr: { ...myPhr, phrPregnancy: corrected } });
  await pass(2000);
  expect([alertText(), store.getState().pregnancy]).toEqual([undefined, corrected]);
});

test.each([
  [1, [{ date_of_last_period_first_day: '2026-02-02', phr_id: 70 }]],
  [0, []],
])('whichever due date she chooses, she is not asked again: %i', async (answer, sent) => {
  const day = `2026-02-0${answer + 1}`;
  startWith({ pregnancy: { ...guests, date_of_last_period_first_day: day } });
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  await press(`alert_action_${answer}`);
  await pass(500);
  expect([network.sent(RECORD), store.getState().pregnancy]).toEqual([sent, phrPregnancy]);
});

test.each([
  ['was lost', 'pregnancyOrBabyLost', '2026-08-01', 1],
  ['goes on', 'stillPregnant', '2026-08-02', 0],
] as const)(
  'a pregnancy that %s is not written over by one counted months later',
  async (_, answer, day, ends) => {
    startWith({ pregnancy: { ...guests, date_of_last_period_first_day: day } });
    takePregnancy({ gender: 'female', myPhr });
    await pass(500);
    await press('alert_action_1');
    await pass(500);
    expect([alertText(), network.sent(RECORD)]).toEqual([expect.stringContaining(t('Pregnancy_over')), []]);
    await press(t(answer));
    for (const step of ends ? ['save_date', t('yes')] : []) await press(step);
    await pass(500);
    expect(network.sent(END)).toHaveLength(ends);
    expect(network.sent(RECORD)).toMatchObject([{ date_of_last_period_first_day: day }]);
  },
);

test('a newborn who was there before this start is asked about, unless she has said that it is a nephew', async () => {
  const child = { phr_relation_type_id: 6, date_of_birth: '2026-10-02' };
  const [sami, layla] = [
    { ...child, phr_id: 71, name: 'Sami' },
    { ...child, phr_id: 72, name: 'Layla' },
  ];
  const older = { ...child, phr_id: 73, date_of_birth: '2023-04-01' };
  await signIn({ gender: 'female', myPhr, phrs: [older, sami, layla] });
  startWith({ pregnancy: phrPregnancy });
  askAboutBirth(sami);
  await pass(500);
  await press('No');
  await pass(500);
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  expect(alertText()).toContain("Layla's birth");
});

test.each([
  ['his own home counts', 92, { pregnancy: { ...phrPregnancy, id: undefined, pregnancyType: 'fake' } }, {}],
  ["his wife's record has", 94, {}, { phrPregnancy }],
] as const)(
  'a father is asked again about the birth that ends the pregnancy which %s',
  async (_, phr_id, held, hers) => {
    const wife = { phr_id: 71, phr_relation_type_id: 3, gender: 'female', name: 'Reem Ali', ...hers };
    const child = { phr_relation_type_id: 6, date_of_birth: '2026-10-02', phr_id, name: 'Layla' };
    const him = { phr_id: 70, gender: 'male' };
    await signIn({
      gender: 'male',
      myPhr: him,
      phrs: [{ ...child, phr_id: 93, date_of_birth: '2023-04-01' }, child, wife],
    });
    startWith(held);
    takePregnancy({ gender: 'male', myPhr: him });
    await pass(500);
    expect(alertText()).toContain("Layla's birth");
  },
);

test.each([
  ['at his home', undefined],
  ['on the way to a doctor', 71],
])(
  "a husband's home has the weeks of his wife's record, corrects them there, and they end %s",
  async (_, ended) => {
    speak('en', 'pregnancy');
    const wife = { phr_id: 71, phr_relation_type_id: 3, gender: 'female', name: 'Reem Ali', phrPregnancy };
    const him = { phr_id: 70, gender: 'male' };
    await signIn({ gender: 'male', myPhr: him, phrs: [him, wife] });
    takePregnancy({ gender: 'male', myPhr: him });
    const counted = () => store.getState().pregnancy?.date_of_last_period_first_day;
    expect(counted()).toBe('2026-01-10');

    const date_of_last_period_first_day = '2026-01-24';
    network.answer(RECORD, { phrPregnancy: { id: 4, date_of_last_period_first_day } });
    await calculatePregnancy(date_of_last_period_first_day);
    expect(network.sent(RECORD)).toEqual([{ date_of_last_period_first_day, phr_id: 71 }]);
    expect([counted(), personOf(71)?.phrPregnancy]).toEqual([
      date_of_last_period_first_day,
      { id: 4, date_of_last_period_first_day },
    ]);

    network.answer('PUT pregnancies/end-pregnancy/71', { id: 4 });
    expect(await endPregnancy('Birth', 'normal', '2026-10-02', personOf(ended))).toBe(true);
    expect([counted(), personOf(71)?.phrPregnancy]).toEqual([undefined, null]);
    takePregnancy({ gender: 'male', myPhr: him });
    expect(counted()).toBeUndefined();
  },
);

test.each([
  ['begins', null, null],
  ['is corrected', phrPregnancy, '1'],
])(
  "the question about the baby's sex is asked anew only when a pregnancy begins, and this one %s",
  async (_, pregnancy, rests) => {
    await keyValue.set('timeOfPregnancyGender', '1');
    startWith({ pregnancy });
    await calculatePregnancy('2026-01-11');
    expect(await keyValue.get('timeOfPregnancyGender')).toBe(rests);
  },
);

test('a birth that was told without a line is asked about once the member is read again', async () => {
  network.answer(END, offline);
  network.answer('GET phrs/70', offline);
  const delivery_method = 'caesarean';
  const child = { phr_relation_type_id: 6, date_of_birth: '2026-10-02', delivery_method };
  const [sami, layla] = [
    { ...child, phr_id: 81, name: 'Sami' },
    { ...child, phr_id: 82, name: 'Layla' },
  ];
  await signIn({ gender: 'female', myPhr, phrs: [sami] });
  startWith({ pregnancy: phrPregnancy });
  askAboutBirth(sami);
  await pass(500);
  await press('No');
  takePregnancy({ gender: 'female', myPhr });
  store.dispatch(updateUserField({ phrs: [sami, layla] }));
  askAboutBirth(layla);
  await pass(500);
  takePregnancy({ gender: 'female', myPhr });
  await press('Yes');
  await pass(5000);
  expect([alertText(), store.getState().pregnancy]).toEqual([
    expect.stringContaining('onnection'),
    phrPregnancy,
  ]);
  await press('alert_action_0');
  network.answer('GET phrs/70', myPhr);
  network.answer(END, { id: 4 });
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  expect(alertText()).toContain("Layla's birth");
  await press('Yes');
  await pass(500);
  expect(store.getState().pregnancy).toBeNull();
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

test('a child who is yet to be added is no loss after a session has run out either', async () => {
  const stop = atLogout(keepLoss);
  startWith({ pregnancy: null, lastPregnancy: { id: 4, childbirth: 'normal' }, awaitsChild: true });
  logoutAction(store.dispatch, { hasRunOut: true });
  await pass(500);
  expect([hasLostLast(), hasNoBaby()]).toEqual([true, false]);
  stop();
});

test('a loss that she told in the other edition ends the messages of its topic here too, once', async () => {
  const unsubscribe = jest.spyOn(push, 'unsubscribe').mockResolvedValue();
  await keyValue.set('MemberInterests', '[{"sub_category_id":17},{"sub_category_id":39}]');
  network.answer('GET pregnancies', [{ id: 4, miscarriage: 1, end_date: '2026-09-20' }]);
  startWith({ pregnancy: phrPregnancy });
  for (const _ of 'ab') {
    takePregnancy({ gender: 'female', myPhr: { phr_id: 70 } });
    await pass(500);
  }
  expect(unsubscribe.mock.calls).toEqual([['category_17']]);
});

test.each([
  ['one wife, whose loss was told in the other edition', [71], '2026-09-20', false],
  ['one wife, whose last pregnancy was before', [71], '2026-01-02', true],
  ['one wife, whose own record follows the same pregnancy', [71], undefined, true],
  ['two wives', [71, 72], '2026-09-20', true],
])('a husband counts weeks, and has %s', async (_, ids, end_date, goesOn) => {
  const estimate = { ...guests, ...phrPregnancy, id: undefined, isGuests: false };
  network.answer('GET pregnancies', ({ data }) =>
    Number(data?.phr_id) === 71
      ? [end_date ? { id: 4, miscarriage: 1, end_date } : { ...phrPregnancy, status: 'active' }]
      : [],
  );
  const man = { gender: 'male', myPhr: { phr_id: 70, gender: 'male' } };
  await signIn({ ...man, unlisted: ids.map((phr_id) => ({ phr_id, phr_relation_type_id: 3 })) });
  startWith({ pregnancy: estimate });
  takePregnancy(man);
  await pass(500);
  expect(store.getState().pregnancy).toEqual(goesOn ? estimate : null);
});

test.each([
  ['no weeks', '2026-09-01', null],
  [
    'the weeks that she has counted since',
    '2026-09-02',
    { ...guests, date_of_last_period_first_day: '2026-09-30' },
  ],
])('a birth that she told as a guest leaves her the child, and %s', async (_, end_date, since) => {
  const sami = { phr_id: 71, phr_relation_type_id: 6, date_of_birth: end_date };
  await signIn({ gender: 'female', myPhr, phrs: [sami] });
  startWith({ pregnancy: since, lastPregnancy: { ...guests, childbirth: '', end_date } });
  takePregnancy({ gender: 'female', myPhr });
  await pass(500);
  await press('Yes');
  expect(network.sent(END)).toMatchObject([{ childbirth: '', end_date }]);
  expect([store.getState().pregnancy, hasLostLast()]).toEqual([since, false]);
});

test.each([
  ['ended', phrPregnancy, null, 'whichMedicinesGoOn', 'Lantus'],
  // Most who take a tablet for life need no alarm for it.
  ['begun', null, phrPregnancy, 'doMedicinesSuitPregnancy', 'Lantus, Warfarin'],
] as const)(
  'which medicines a pregnancy changes that another phone has %s is said until she has read it, also after a restart',
  async (_, pregnancy, now, advice, names) => {
    startWith({ pregnancy, lastPregnancy: {} });
    const insulin = { qvo_drug_reminder_id: 1, phr_id: 70, name: 'Lantus', frequency: 'daily' };
    network.answer('GET drug-reminders', [insulin]);
    const drugs = ['Lantus', 'Warfarin', 'Amoxil · Until 5 March 2026'];
    const phrDrugs = drugs.map((drug_name) => ({ drug_name }));
    await signIn({ gender: 'female', myPhr, phrs: [{ ...myPhr, phrDrugs }] });
    network.answer('GET pregnancies', [{ ...phrPregnancy, childbirth: 'normal', end_date: '2026-10-04' }]);
    takePregnancy({ gender: 'female', myPhr: { ...myPhr, phrPregnancy: now } });
    await pass(2000);
    const notice = () => screen.queryByTestId('alarm_notice');
    expect(notice()).toHaveTextContent(`${names}${t(advice)}`);
    act(() => endAlarms('pregnancy'));
    for (const isThere of [true, false]) {
      tellUnread();
      await pass(2000);
      expect(notice() !== null).toBe(isThere);
      if (isThere) await press(`Close: ${names}`);
    }
  },
);
