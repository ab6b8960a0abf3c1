/*
 * Runs the entry screen against a scripted network and checks what is sent, what is announced and
 * whether the screen closes. entryOf builds the route's params, and each test adds the unit, the
 * person or the chat callbacks that it is about. The answers for a request are set before the
 * screen is shown and are used in order.
 */
import { Constants } from '#/core/settings/constants';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass, signIn, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { dayAfter } from '../readings';
import { QVAddNewTrack } from './QVAddNewTrack';

const SAVE = 'POST phr-lab-results';
const saved = { qvo_phr_lab_result_id: 1 };
const conditionTags = [
  { tag_id: 1, tag_name: 'Fasting' },
  { tag_id: 2, tag_name: 'After a meal' },
];

/**
 * The extra fields land in labToShow, not in the params. A test that needs another unit or person
 * spreads the result and overrides it.
 */
function entryOf(qvo_lab_id: number, fields = {}) {
  const labToShow = { qvo_lab_id, name: 'Sugar', lab_test_message: 'Glucose', ...fields };
  return { phrId: 14, qvo_lab_id, labToShow, question: 'enterTheTrack', unit: 'mmol/L' };
}

beforeEach(async () => {
  // Half past midnight, local time. East of Greenwich the UTC date is still 4 March, so a lab_date
  // taken from UTC would fail the expectation of 2026-03-05.
  jest.setSystemTime(new Date(2026, 2, 5, 0, 30));
  await signIn();
  network.answer('GET phr-lab-results', []);
});

test('a reading needs its condition, survives a refusal, and is saved once', async () => {
  // The first save is refused at once, the second succeeds after two seconds, which leaves time to
  // press again while it is under way.
  network.answer(SAVE, status(422, [{ message: 'Not now' }]), after(2000, saved));
  await showScreen(QVAddNewTrack, entryOf(302, { conditionTags }));

  await fill('reading_value', '٦٫٩');
  await press('Continue');
  expect(network.sent(SAVE)).toEqual([]);

  // The later choice replaces the earlier one, so tag 2 is sent and not tag 1.
  await press('Fasting');
  await press('After a meal');
  await press('Continue');
  expect(alertText()).toBe('Not now');

  await press('alert_action_0');
  await pass(500);
  // The second press falls within the running save and must send nothing. The two requests
  // expected below are the refused one and this one.
  await press('Continue');
  await press('Continue');
  await pass(2000);
  const reading = { phr_id: 14, qvo_lab_id: 302, result: '6.9', unit: 'mmol/L', lab_date: '2026-03-05' };
  expect(network.sent(SAVE)).toEqual(Array(2).fill({ ...reading, condition_tag_id: 2 }));
  expect(tracked('Tracker Reading Logged')).toMatchObject([{ 'lab name': 'Glucose' }]);
  expect(openScreens()).toEqual([]);
  // Who can't see that the screen has gone would enter it again.
  await pass(1000);
  expect(say).toHaveBeenLastCalledWith('Saved.');
});

test('a weight has no condition, and becomes that of the record', async () => {
  network.answer(SAVE, saved);
  network.answer('PUT phrs/14', { phr_id: 14 });
  await showScreen(QVAddNewTrack, entryOf(304, { labUnit: { unit: 'kg' } }));
  await fill('reading_value', '102.5');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ result: '102.5', condition_tag_id: '' }]);
  expect(network.sent('PUT phrs/14')).toEqual([{ weight: '102.5' }]);
});

// The lab id of blood pressure depends on the mode, 345 in production and 270 otherwise. The
// second row types the numbers the wrong way round and still expects 120/80, so the larger one has
// to come first.
test.each([
  [true, 345, ['١٢٠', '80']],
  [false, 270, ['80', '١٢٠']],
])(
  'a blood pressure (production: %s) goes out as one result and back into the chat',
  async (mode, labId, typed) => {
    Constants.ProductionMode = mode;
    const onComplete = jest.fn();
    network.answer(SAVE, saved);
    await showScreen(QVAddNewTrack, { ...entryOf(labId, { conditionTags }), fromChat: true, onComplete });
    const [first = '', second = ''] = typed;
    await fill('reading_systolic', first);
    // A diastolic of 29 is not accepted: this press sends nothing, and the single request expected
    // below comes from the corrected value.
    await fill('reading_diastolic', '29');
    await press('Continue');
    await fill('reading_diastolic', second);
    await press('Continue');

    expect(network.sent(SAVE)).toEqual([
      { phr_id: 14, qvo_lab_id: labId, result: '120/80', unit: 'mmol/L', lab_date: '2026-03-05' },
    ]);
    expect(onComplete.mock.calls).toEqual([[['120', '80']]]);
  },
);

const MOTHER = 14;
const FATHER = 15;

// The pairs sit on either side of each limit: 69 mg/dL gets advice and 70 none. One high half is
// enough, as in 140/120. In pregnancy the limits are lower, 160 or 110 instead of 180 or 120. The
// last row gets no advice because 70/110 is put in order as 110/70 first.
test.each([
  [FATHER, 'mg/dL', '69', /take sugar.* 15 minutes/],
  [FATHER, 'mmol/L', '3.8', /take sugar/],
  [FATHER, 'mg/dL', '70', undefined],
  [FATHER, 'mg/dL', '300', /call a doctor now/],
  [FATHER, 'mmHg', '180/95', /call a doctor now/],
  [FATHER, 'mmHg', '140/120', /call a doctor now/],
  [FATHER, 'mmHg', '179/119', undefined],
  [MOTHER, 'mmHg', '160/95', /call a doctor now/],
  [MOTHER, 'mmHg', '145/110', /call a doctor now/],
  [MOTHER, 'mmHg', '159/109', undefined],
  [MOTHER, 'mmHg', '70/110', undefined],
])('person %s, whose reading in %s is %s, is told %s', async (phrId, unit, result, advice) => {
  network.answer(SAVE, saved);
  // A last period that began 150 days ago makes this person count as pregnant.
  const phrPregnancy = { date_of_last_period_first_day: dayAfter(-150) };
  await signIn({ phrs: [{ phr_id: FATHER }, { phr_id: MOTHER, phrPregnancy }] });
  const [value = '', diastolic] = result.split('/');
  await showScreen(QVAddNewTrack, { ...entryOf(diastolic ? 345 : 302), unit, phrId });
  await fill(diastolic ? 'reading_systolic' : 'reading_value', value);
  if (diastolic) await fill('reading_diastolic', diastolic);
  await press('Continue');

  expect(openScreens()).toEqual([]);
  if (!advice) return expect(alertText()).toBeUndefined();
  expect(alertText()).toMatch(advice);
  await press('Consult a doctor now');
  expect(QVActionSheet.isShowing()).toBe(true);
});

test('a danger is told before a slow line answers, and again when the reading could not be saved', async () => {
  network.answer(SAVE, after(20_000, status(500)));
  await showScreen(QVAddNewTrack, { ...entryOf(302), unit: 'mg/dL' });
  await fill('reading_value', '38');
  await press('Continue');
  expect(alertText()).toMatch(/take sugar/);
  await pass(20_000);
  // The second alert repeats the advice and puts the error on a new line, so the failure does not
  // hide the danger. The screen stays open for another try.
  expect(alertText()).toMatch(/take sugar.*\n./);
  expect(openScreens()).toHaveLength(1);
});

// Leaving by the back button must call stopLoader once, or the chat would go on waiting for an
// answer.
test('the chat hears when the member leaves without a reading', async () => {
  const stopLoader = jest.fn();
  await showScreen(QVAddNewTrack, { ...entryOf(304), fromChat: true, stopLoader });
  await press('Back');
  expect([stopLoader.mock.calls.length, openScreens()]).toEqual([1, []]);
});
