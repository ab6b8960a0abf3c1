import { act, screen } from '@testing-library/react-native';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { keepQuestion, keptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { handOn, openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { dayAfter } from '../tracker/readings';
import { sayLow } from './lowReading';
import { settleResult, tellDanger } from './tellDanger';
import { forgetReading } from './weight';

const PRESSURE = 345;
const SUGAR = 302;
const TITRE = 309;
const MAN = { gender: 'male' } as const;
const SUGAR_FIRST = 'OK: sugar or juice first';
const SAID_IN_MG = '\u200E22 mg/dL\u200E';
const SAID_IN_MMOL = '\u200E22 mmol/L = 396 mg/dL\u200E';

/** Types a result, and gives this answer should the app ask about it. */
async function settle(id: number, typed: string, answer?: string) {
  const settled = jest.fn();
  act(() => void settleResult({ id, title: '' }, typed).then(settled));
  await pass();
  if (answer) await press(answer);
  expect(settled).toHaveBeenCalled();
  return settled.mock.calls[0][0];
}

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  Constants.ProductionMode = true;
  await signIn();
  network.answer('GET labs', [{ qvo_lab_id: SUGAR, labUnit: { unit: 'mg/dL' } }]);
  await show();
});

test.each([
  [PRESSURE, '195/125', 0, '', /call a doctor now\nWith chest pain.*ambulance/],
  [PRESSURE, '20/13', 0, 'Yes', /call a doctor now/],
  [PRESSURE, '195/125', -1, '', /measure again now/],
  [PRESSURE, '195/125', -5, '', undefined],
  [PRESSURE, '122/76', 0, '', undefined],
  [PRESSURE, '122/76', -1, '', undefined],
  [PRESSURE, '89/62', 0, '', /lie down.*ambulance/],
  [TITRE, '1/320', 0, '', undefined],
  [TITRE, '42', 0, '', undefined],
  [SUGAR, 'low', 0, '', undefined],
  [SUGAR, '42', 0, '', /take sugar.*\n.*nothing by mouth/],
  [SUGAR, '62', 0, '', /minutes$/],
  [SUGAR, '2.50', 0, '\u200E2.50 mmol/L = 45 mg/dL\u200E', /take sugar/],
  [SUGAR, '2.50', 0, '\u200E2.50 g/L = 250 mg/dL\u200E', undefined],
  [SUGAR, '7.5', 0, 'Yes', undefined],
  [SUGAR, '22', 0, SAID_IN_MG, /take sugar/],
  [SUGAR, '22', 0, SAID_IN_MMOL, /call a doctor now/],
  [SUGAR, '22 mg/dl', 0, '', /take sugar/],
  [SUGAR, '22 ملي مول', 0, 'Yes', /call a doctor now/],
  [SUGAR, '2.5 g/l', 0, 'Yes', undefined],
  [SUGAR, '٤٥ صائم', 0, '', /take sugar/],
  [SUGAR, '420 mg/dl', 0, '', /call a doctor now/],
  [SUGAR, '420', 0, '', /call a doctor now\nWith vomiting.*ambulance/],
  [SUGAR, '42', -1, '', /was very low.*next dose/],
  [SUGAR, '62', -1, '', undefined],
  [SUGAR, 'HI', -1, '', /measure again now/],
])(
  'the result of test %d, %s, %d days from today, answered with "%s": %s',
  async (id, typed, days, answer, advice) => {
    const settled = await settle(id, typed, answer);
    act(() => void tellDanger(14, { ...settled, lab_date: dayAfter(days) }, MAN));
    await pass();
    if (advice) expect(alertText()).toMatch(advice);
    else expect(alertText()).toBeUndefined();
  },
);

test("a meter's reading is no HbA1c, and a low one is known without a line", async () => {
  expect(await settle(SUGAR, '45')).toMatchObject({ unit: 'mg/dL' });
  network.answer('GET labs', offline);
  expect(await settle(SUGAR, '45')).toMatchObject({ unit: 'mg/dL' });
  const settled = jest.fn();
  act(() => void settleResult({ id: TITRE, title: 'السكر التراكمي HbA1c' }, '420').then(settled));
  await pass();
  expect([alertText(), settled.mock.calls]).toEqual([t('isSugarOfMeter'), [[undefined]]]);
});

test('who would rather write it again has nothing saved, and one that is no pressure is told why', async () => {
  expect(await settle(PRESSURE, '14/9', 'No')).toBeUndefined();
  expect(await settle(PRESSURE, '140')).toBeUndefined();
  expect(alertText()).toMatch(/120\/80/);
});

test.each([
  ['The number is wrong', undefined],
  [SUGAR_FIRST, true],
  // The form with the number stays.
  ['', undefined],
])('a dangerous number is heard before what to do, and "%s" answers for it', async (answer, isDanger) => {
  const told = jest.fn();
  act(() => void tellDanger(14, { result: '28', unit: 'mg/dL' }, MAN).then(told));
  await pass();
  expect(alertText()).toMatch(/^\u200E28 mg\/dL\u200E\nVery low sugar/);
  expect(told).not.toHaveBeenCalled();
  await (answer ? press(answer) : pressBack());
  expect(told.mock.calls).toEqual([[isDanger]]);
});

test.each([
  ['62', MAN, SUGAR_FIRST],
  ['42', MAN, SUGAR_FIRST],
  ['42', { date_of_birth: dayAfter(-9) }, 'OK: feed the baby first'],
  ['420', MAN, 'Consult a doctor now'],
])('with a sugar of %s the first answer is what helps at once', async (result, person, first) => {
  act(() => void tellDanger(14, { result, unit: 'mg/dL' }, person));
  await pass();
  expect(screen.getByTestId('alert_action_label_0')).toHaveTextContent(first);
});

test('what was said of a low reading stands beside the next dose until the same was measured anew', async () => {
  const enter = async (result: string, unit: string, answer?: string, lab_date = isoDay()) => {
    act(() => void tellDanger(14, { result, unit, lab_date }, MAN));
    await pass();
    if (answer) await press(answer);
  };
  await enter('28', 'mg/dL', 'The number is wrong');
  expect(sayLow(14)).toBe('');
  await enter('62', 'mg/dL', SUGAR_FIRST);
  await enter('82/50', 'mmHg', 'OK');
  await enter('110', 'mg/dL', undefined, dayAfter(-1));
  await enter('80', 'kg');
  expect(sayLow(14)).toMatch(/62 mg.*09:00 AM\nLow sugar.*\n.*82\/50.*\nLow blood pressure/);
  expect(sayLow(15)).toBe('');
  await enter('6.1', 'mmol/L');
  expect(sayLow(14)).toMatch(/^\P{L}*82\/50/u);
  forgetReading(14, { result: '82/50', unit: 'mmHg' });
  expect(sayLow(14)).toBe('');
});

test.each([
  ['in the chat', true, /Dangerous reading: tell your doctor now/, undefined],
  ['out of it', false, /call a doctor now/, 'QVNewChat'],
])('who has a doctor is sent to no other, %s', async (_, isOpen, advice, next) => {
  startWith({ consultation: { id: 5, reached: 'sent', status: 'in_progress', chat: {} } });
  if (isOpen) act(() => navigate('QVNewChat', { id: 5 }));
  act(() => void tellDanger(14, { result: '195/125', unit: 'mmHg' }, MAN));
  await pass();
  expect(alertText()).toMatch(advice);
  await press('alert_action_0');
  expect(openScreens().at(-1)?.name).toBe(next ?? 'QVNewChat');
  expect(alertText()).toBeUndefined();
});

test('who writes to a doctor with a low sugar is still told to take sugar first', async () => {
  startWith({ consultation: { id: 5, reached: 'sent', status: 'in_progress', chat: {} } });
  act(() => navigate('QVNewChat', { id: 5 }));
  act(() => void tellDanger(14, { result: '62', unit: 'mg/dL' }, MAN));
  await pass();
  expect(alertText()).toMatch(/Low sugar.*take/is);
});

test.each([
  ['says whose reading it is', undefined, undefined, 'Salem · Reading: 420 mg/dL'],
  ['takes the place of an older one', 'Chest pain', 'Yes, ask this', 'Salem · Reading: 420 mg/dL'],
  ['stays as it was begun', 'Chest pain', 'No, the earlier question', 'Chest pain'],
])('the question to a doctor %s, by the member’s word', async (_, begun, answer, asked) => {
  network.answer('GET consultations/follow-up-consultations', []);
  await signIn({
    canAccessService: true,
    phrs: [{ phr_id: 14, phr_relation_type_id: 1, name: 'Salem Haddad' }],
  });
  startWith({ consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } } });
  if (begun) store.dispatch(keepQuestion({ preQuestionBody: begun }));
  await show();
  act(() => void tellDanger(14, { result: '420', unit: 'mg/dL' }, MAN));
  await pass();
  await press('Consult a doctor now');
  await pass(1000);
  if (answer) await press(answer);
  await pass(1000);
  await press('medium_Chat');
  await pass(1500);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe(asked);
});

test('a weight among the tests is one that the person can have, and is kept in kilograms', async () => {
  network.answer('GET labs', [{ qvo_lab_id: 304, labUnit: { unit: 'kg' } }]);
  const baby = { phr_id: 4, date_of_birth: isoDay() };
  const settled = jest.fn();
  for (const [typed, unit] of [['3400'], ['3,400 كغ'], ['7.5', 'lb']] as const) {
    act(() => void settleResult({ id: 304, title: '' }, typed, baby, unit).then(settled));
    await pass();
  }
  const results = ['3.400', '3.4'].map((result) => [{ result, unit: 'kg' }]);
  expect(settled.mock.calls).toEqual([[undefined], ...results]);
});

test('a result is not saved while nobody knows whether it is a blood sugar', async () => {
  // Nothing that was read before is left.
  await handOn();
  network.answer('GET labs', status(500));
  expect(await settle(SUGAR, '42')).toBeUndefined();
  expect(alertText()).toBeDefined();
});
