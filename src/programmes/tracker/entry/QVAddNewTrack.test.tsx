import { act, screen } from '@testing-library/react-native';
import { Constants } from '#/core/settings/constants';
import { updateUserInfo } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAddNewTrack } from './QVAddNewTrack';

const SAVE = 'POST phr-lab-results';
const saved = { qvo_phr_lab_result_id: 1 };
const conditionTags = [
  { tag_id: 1, tag_name: 'Fasting' },
  { tag_id: 2, tag_name: 'After a meal' },
];

function entryOf(qvo_lab_id: number, fields = {}) {
  const labToShow = { qvo_lab_id, name: 'Sugar', lab_test_message: 'Glucose', ...fields };
  return { phrId: 14, qvo_lab_id, labToShow, question: 'enterTheTrack', unit: 'mmol/L' };
}

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 0, 30));
  await signIn();
  network.answer('GET phr-lab-results', []);
});

test.each([
  ['250', 'up normal', {}, /Saved\. .*above normal/s],
  // By the condition that was chosen.
  [
    '97',
    'normal',
    { phrPregnancy: { date_of_last_period_first_day: '2025-11-01' } },
    /Saved\. .*high for a pregnancy/s,
  ],
])(
  'who has saved %s sees it with its day, and who can not see hears what it means',
  async (result, readingMessage, person, heard) => {
    await signIn({ myPhr: { phr_id: 14, ...person } });
    network.answer('GET phrs/14', { phr_id: 14 });
    network.answer(SAVE, saved);
    await showScreen(QVAddNewTrack, { ...entryOf(302, { conditionTags }), unit: 'mg/dL' });
    await fill('reading_value', result);
    await press('Fasting');
    const lab_date = '2026-03-05';
    const reading = { ...saved, phr_id: 14, result, unit: 'mg/dL', lab_date, conditionTag: conditionTags[0] };
    network.answer('GET phr-lab-results', [], [{ ...reading, readingMessage }]);
    await press('Continue');
    await pass(1000);
    expect(screen.getByText(new RegExp(`${result} mg/dL.*05-03-2026`))).toBeOnTheScreen();
    expect(jest.mocked(say).mock.calls.join()).toMatch(heard);
  },
);

test("what another day's reading means is seen: the page below shows today's", async () => {
  await signIn({ myPhr: { phr_id: 14 } });
  network.answer(SAVE, saved);
  network.answer('GET phrs/14', { phr_id: 14 });
  await showScreen(QVAddNewTrack, { ...entryOf(302), unit: 'mg/dL' });
  await fill('reading_value', '250');
  const reading = { ...saved, phr_id: 14, result: '250', unit: 'mg/dL', lab_date: '2026-03-05' };
  network.answer('GET phr-lab-results', [], [{ ...reading, readingMessage: 'up normal' }]);
  jest.setSystemTime(new Date(2026, 2, 6, 0, 5));
  await press('Continue');
  await pass(1000);
  expect(screen.getByText(/^Above normal/)).toBeOnTheScreen();
});

test('a reading needs its condition, survives a refusal, and is saved once', async () => {
  network.answer(SAVE, status(422, [{ message: 'Not now' }]), after(2000, saved));
  await showScreen(QVAddNewTrack, entryOf(302, { conditionTags }));

  await fill('reading_value', '٦٫٩');
  await press('Continue');
  expect(alertText()).toMatch(/condition/);
  await pressBack();
  expect(network.sent(SAVE)).toEqual([]);

  await press('Fasting');
  await press('After a meal');
  await press('Continue');
  expect(alertText()).toBe('Not now');

  await press('alert_action_0');
  await pass(500);
  await press('Continue');
  await press('Continue');
  await pass(2000);
  const reading = { phr_id: 14, qvo_lab_id: 302, result: '6.9', unit: 'mmol/L', lab_date: '2026-03-05' };
  expect(network.sent(SAVE)).toEqual(Array(2).fill({ ...reading, condition_tag_id: 2 }));
  expect(tracked('Tracker Reading Logged')).toMatchObject([{ 'lab name': 'Glucose' }]);
  expect(openScreens()).toEqual([]);
});

test('what is measured two days after the form was opened is of that day', async () => {
  network.answer(SAVE, saved);
  await showScreen(QVAddNewTrack, entryOf(302));
  for (const day of [6, 7]) {
    jest.setSystemTime(new Date(2026, 2, day, 8));
    act(() => void store.dispatch(updateUserInfo({ phrs: [{ phr_id: 14 }] })));
  }
  await fill('reading_value', '6.9');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ lab_date: '2026-03-07' }]);
});

test('the condition is asked for once, though the line breaks', async () => {
  network.answer(SAVE, offline, saved);
  await showScreen(QVAddNewTrack, entryOf(302, { conditionTags }));
  await fill('reading_value', '6.9');
  await press('Continue');
  await press('alert_action_1');
  await press('alert_action_0');
  await pass(500);
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ condition_tag_id: 2 }, { condition_tag_id: 2 }]);
});

test('a reading whose condition was asked for is sent, and does not wait in the form to be sent again', async () => {
  network.answer(SAVE, saved);
  const open = () => showScreen(QVAddNewTrack, entryOf(302, { conditionTags }));
  await open();
  await fill('reading_value', '6.9');
  await press('Continue');
  await press('alert_action_1');
  expect(network.sent(SAVE)).toHaveLength(1);
  screen.unmount();
  await open();
  expect(screen.queryByDisplayValue('6.9')).toBeNull();
});

test('a small child’s weight is taken, though the tracker’s limits are those of adults', async () => {
  await signIn({ myPhr: { phr_id: 14, age: 40 }, phrs: [{ phr_id: 15, age: 3, weight: '14' }] });
  network.answer(SAVE, saved);
  network.answer('GET phrs/15', { phr_id: 15, weight: '14.5' });
  const limits = { labUnit: { unit: 'kg' }, min_result: 20, max_result: 250 };
  await showScreen(QVAddNewTrack, { ...entryOf(304, limits), phrId: 15, unit: 'kg' });
  await fill('reading_value', '١٤٫٥');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ phr_id: 15, result: '14.5' }]);
});

test('a weight has no condition, and becomes that of the record', async () => {
  network.answer(SAVE, saved);
  network.answer('PUT phrs/14', { phr_id: 14 });
  network.answer('GET phrs/14', { phr_id: 14 });
  await showScreen(QVAddNewTrack, { ...entryOf(304, { labUnit: { unit: 'kg' } }), unit: 'kg' });
  await fill('reading_value', '102.5');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ result: '102.5', condition_tag_id: '' }]);
  expect(network.sent('PUT phrs/14')).toEqual([{ weight: '102.5' }]);
});

test.each([
  [true, 345],
  [false, 270],
])('a blood pressure (production: %s) goes out as one result and back into the chat', async (mode, labId) => {
  Constants.ProductionMode = mode;
  const onComplete = jest.fn();
  network.answer(SAVE, saved);
  await showScreen(QVAddNewTrack, { ...entryOf(labId, { conditionTags }), fromChat: true, onComplete });
  await fill('reading_systolic', '١٢٠');
  await fill('reading_diastolic', '29');
  await press('Continue');
  await fill('reading_diastolic', '120');
  await press('Continue');
  expect(screen.getByText(/upper.* must be higher/)).toBeOnTheScreen();
  await fill('reading_diastolic', '80');
  await press('Continue');

  expect(network.sent(SAVE)).toEqual([
    { phr_id: 14, qvo_lab_id: labId, result: '120/80', unit: 'mmol/L', lab_date: '2026-03-05' },
  ]);
  expect(onComplete.mock.calls).toEqual([[['120', '80'], '2026-03-05']]);
});

const MOTHER = 14;
const FATHER = 15;
const UNREACHABLE = 16;
const GRANDFATHER = 17;
const NEW_MOTHER = 18;
const GRANDMOTHER = 20;

test.each([
  [FATHER, 'mg/dL', '69', /take sugar.* 15 minutes/],
  [FATHER, 'mmol/L', '17.2', /call a doctor now/],
  [FATHER, 'mg/dL', '70', undefined],
  [FATHER, 'mg/dL', '300', /call a doctor now/],
  [FATHER, 'mmHg', '180/95', /call a doctor now/],
  [FATHER, 'mmHg', '140/120', /call a doctor now/],
  [FATHER, 'mmHg', '179/119', undefined],
  [MOTHER, 'mmHg', '160/95', /call a doctor now/],
  [MOTHER, 'mmHg', '145/110', /call a doctor now/],
  [MOTHER, 'mmHg', '148/82', /pregnancy.*tell the doctor today/],
  [MOTHER, 'mmHg', '132/90', /tell the doctor today/],
  [MOTHER, 'mmHg', '139/89', undefined],
  [FATHER, 'mmHg', '148/96', undefined],
  [NEW_MOTHER, 'mmHg', '168/112', /call a doctor now/],
  [NEW_MOTHER, 'mmHg', '148/96', /after a birth.*today/],
  [UNREACHABLE, 'mmHg', '165/95', /call a doctor now/],
  [GRANDFATHER, 'mmHg', '165/95', undefined],
  [GRANDMOTHER, 'mmHg', '165/95', undefined],
])('person %s, whose reading in %s is %s, is told %s', async (phrId, unit, result, advice) => {
  network.answer(SAVE, saved);
  network.answer(`GET phrs/${MOTHER}`, { phrPregnancy: { status: 'active' } });
  network.answer(`GET phrs/${FATHER}`, {});
  network.answer(`GET phrs/${NEW_MOTHER}`, { phr_relation_type_id: 5, phrPregnancy: null });
  for (const id of [UNREACHABLE, GRANDFATHER, GRANDMOTHER]) network.answer(`GET phrs/${id}`, status(500));
  const newborn = { phr_id: 19, phr_relation_type_id: 6, date_of_birth: '2026-02-20' };
  const grandmother = { phr_id: GRANDMOTHER, gender: 'female', date_of_birth: '1957-04-02' };
  await signIn({ phrs: [{ phr_id: GRANDFATHER, gender: 'male' }, grandmother, newborn] });
  const [value = '', diastolic] = result.split('/');
  await showScreen(QVAddNewTrack, { ...entryOf(diastolic ? 345 : 302), unit, phrId });
  await fill(diastolic ? 'reading_systolic' : 'reading_value', value);
  if (diastolic) await fill('reading_diastolic', diastolic);
  await press('Continue');

  if (advice) {
    expect(alertText()).toMatch(advice);
    await press('Consult a doctor now');
  }
  expect(alertText()).toBeUndefined();
  expect(openScreens()).toEqual([]);
  expect(QVActionSheet.isShowing()).toBe(Boolean(advice));
});

test('a dangerous reading that was not saved covers no way to a doctor, and a saved one says whose it is', async () => {
  network.answer(SAVE, after(500, status(500)), saved);
  const father = { phr_id: FATHER, phr_relation_type_id: 1, name: 'Salem Haddad', gender: 'male' };
  await signIn({ phrs: [{ phr_id: GRANDFATHER, name: 'Omar Haddad' }, father] });
  await showScreen(QVAddNewTrack, { ...entryOf(345), unit: 'mmHg', phrId: FATHER });
  await fill('reading_systolic', '195');
  await fill('reading_diastolic', '125');
  await press('Continue');
  await press('Consult a doctor now');
  await pass(2000);
  expect([QVActionSheet.isShowing(), alertText()]).toEqual([true, undefined]);
  act(QVActionSheet.hide);
  await pass(2000);
  expect(alertText()).toBeDefined();

  await press('alert_action_0');
  await pass(500);
  await press('Continue');
  await press('OK');
  await pass(500);
  expect(screen.getByText(/^Salem · .*195\/125 mmHg/)).toBeOnTheScreen();
});

test('what is typed waits for who is called away, with its day, and a danger of yesterday is not one of now', async () => {
  network.answer(SAVE, saved);
  const open = () => showScreen(QVAddNewTrack, { ...entryOf(302), unit: 'mg/dL' });
  await open();
  await fill('reading_value', '38');
  await pressBack();
  await press(t('draftGoOn'));
  screen.unmount();

  jest.setSystemTime(new Date(2026, 2, 6, 8, 0));
  await open();
  expect(screen.getByTestId('reading_day_txt')).toHaveTextContent(/05-03-2026/);
  await press('Continue');
  expect(alertText()).toMatch(/was very low/);
  await press('OK');
  expect(network.sent(SAVE)).toMatchObject([{ result: '38', lab_date: '2026-03-05' }]);
});

test('a number of before midnight keeps its day when the condition is chosen after it', async () => {
  network.answer(SAVE, saved);
  jest.setSystemTime(new Date(2026, 2, 4, 23, 58));
  await showScreen(QVAddNewTrack, { ...entryOf(302, { conditionTags }), unit: 'mg/dL' });
  await fill('reading_value', '110');
  jest.setSystemTime(new Date(2026, 2, 5, 0, 2));
  await press('After a meal');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ lab_date: '2026-03-04', condition_tag_id: 2 }]);
});

test('a danger is told before a slow line is asked, and who shakes is asked for no condition', async () => {
  network.answer(SAVE, after(20_000, status(500)), saved);
  await showScreen(QVAddNewTrack, { ...entryOf(302, { conditionTags }), unit: 'mg/dL' });
  await fill('reading_value', '48');
  for (const isSaved of [false, true]) {
    await press('Continue');
    expect(alertText()).toMatch(/take sugar/);
    await press(t('sugarFirst'));
    await pass(20_000);
    expect(openScreens()).toHaveLength(isSaved ? 0 : 1);
    if (!isSaved) await press('alert_action_0');
    await pass(500);
  }
  expect(network.sent(SAVE)).toMatchObject(Array(2).fill({ result: '48', condition_tag_id: '' }));
});

test('a dangerous number that its writer calls wrong is put right before anybody reads of it', async () => {
  network.answer(SAVE, saved);
  await showScreen(QVAddNewTrack, { ...entryOf(302), unit: 'mg/dL' });
  await fill('reading_value', '48');
  await press('Continue');
  await press('The number is wrong');
  await pass(500);
  await fill('reading_value', '148');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ result: '148' }]);
});

test('a meter without a number for it has a word, which is told and kept as its limit', async () => {
  network.answer(SAVE, saved);
  await showScreen(QVAddNewTrack, { ...entryOf(302), unit: 'mg/dL' });
  await fill('reading_value', '12');
  await press('LO');
  expect(screen.getByText(/LO ≤ 20 mg\/dL/)).toBeOnTheScreen();
  await press('Continue');
  expect(alertText()).toMatch(/nothing by mouth/);
  await press(t('sugarFirst'));
  expect(network.sent(SAVE)).toMatchObject([{ result: '20' }]);
});

test('a lost digit is no reading in another unit', async () => {
  await showScreen(QVAddNewTrack, { ...entryOf(302), unit: 'mg/dL' });
  await fill('reading_value', '9');
  await press('Continue');
  expect(alertText()).toMatch(/9 mmol\/L = 162 mg\/dL/);
  await press('No');
  expect([network.sent(SAVE), openScreens().length]).toEqual([[], 1]);
});

test('the chat hears when the member leaves without a reading', async () => {
  const stopLoader = jest.fn();
  await showScreen(QVAddNewTrack, { ...entryOf(304), fromChat: true, stopLoader });
  await press('Back');
  expect([stopLoader.mock.calls.length, openScreens()]).toEqual([1, []]);
});
