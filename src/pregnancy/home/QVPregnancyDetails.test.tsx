import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import { addPregnancy, keepLoss, updatePhrs } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, speak, startWith, store } from '#/testing/app';
import { type Answer, after, network, offline, type SentRequest, silence, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { endPregnancy } from '../outcome/endPregnancy';
import { QVPickDate } from '../outcome/QVPickDate';
import { QVPhrPregnancy } from '../record/QVPhrPregnancy';
import { QVPregnancyCalculator } from '../record/QVPregnancyCalculator';
import { recordPregnancy } from '../record/recordPregnancy';
import { takePregnancy } from '../shared/takePregnancy';
import { QVPregnancyDetails } from './QVPregnancyDetails';

const WEEKS = 'GET pregnancy-weeks';
const END = 'PUT pregnancies/end-pregnancy/70';
const DAY = 24 * 60 * 60 * 1000;

const weekAsked = ({ data }: SentRequest) => [{ name: `W${data?.['filter[week]']}` }];
const shownWeek = () => screen.queryByTestId('week_title')?.props.children.split(' ').at(-1);
const inWeek = (weeks: number, more: Pregnancy = {}): Pregnancy => ({
  id: 4,
  current_week: weeks,
  approximate_age_of_pregnancy: { weeks, months: Math.ceil(weeks / 4.4), days: 0 },
  ...more,
});

async function showFor(pregnancy: Pregnancy) {
  await signIn({ myPhr: { phr_id: 70 } });
  startWith({ pregnancy });
  await showScreen(QVPregnancyDetails);
}

beforeEach(() => {
  speak('ar', 'pregnancy');
  network.answer(WEEKS, weekAsked);
  network.answer('GET articles/search', []);
  network.answer('GET banners', silence);
});

test('only the selected week shows, whenever the others answer, and a failure offers another try', async () => {
  network.answer(WEEKS, offline, weekAsked, after(3000, weekAsked), weekAsked, status(500), weekAsked);
  await showScreen(QVPregnancyDetails);
  expect(screen.queryByTestId('loader')).toBeNull();
  await press(t('connectionFailedRetry'));
  expect(shownWeek()).toBe('W1');

  await press('week_5');
  await press('week_6');
  await pass(3000);
  expect(shownWeek()).toBe('W6');

  await press('week_7');
  expect(shownWeek()).toBeUndefined();
  await press(t('connectionFailedRetry'));
  expect(shownWeek()).toBe('W7');
});

test.each([
  [0, 'W1', / 39 /],
  [12, 'W12', / 28 /],
  [41, 'W40', /الولادة متوقعة/],
])(
  'a mother in week %i starts at %s, and counts from there whichever week she reads',
  async (weeks, own, left) => {
    await showFor(inWeek(weeks, { baby_gender: 'male' }));
    expect([shownWeek(), screen.queryByTestId('own_week')]).toEqual([own, null]);
    await press('week_25');
    expect(screen.getByTestId('weeks_left').props.children).toMatch(left);
    await press('own_week');
    expect([shownWeek(), screen.queryByTestId('own_week')]).toEqual([own, null]);
  },
);

test.each([
  ['week 11', inWeek(11), undefined, true],
  ['week 10', inWeek(10), undefined, false],
  ['a known gender', inWeek(20, { baby_gender: 'female' }), undefined, false],
  ['an estimate', inWeek(20, { id: undefined, pregnancyType: 'fake' }), undefined, false],
  ['asked almost a week ago', inWeek(20), 7 * DAY - 60_000, false],
  ['asked a week ago', inWeek(20), 7 * DAY, true],
])('the question about the gender: %s', async (_, pregnancy, ago, isAsked) => {
  if (ago) await keyValue.set('timeOfPregnancyGender', String(Date.now() - ago));
  await showFor(pregnancy);
  expect(QVActionSheet.isShowing()).toBe(isAsked);
  expect(screen.queryByTestId('calculator_card') !== null).toBe(pregnancy.pregnancyType === 'fake');
});

test.each([
  ['the home', QVPregnancyDetails],
  ['the health record', QVPhrPregnancy],
])('two weeks after the due date %s expects no birth any more, and asks how it went', async (_, Screen) => {
  await signIn({ myPhr: { phr_id: 70 } });
  startWith({ pregnancy: inWeek(42) });
  await showScreen(Screen);
  expect(QVActionSheet.isShowing()).toBe(false);
  expect(screen.queryByTestId('weeks_left')).toBeNull();
  expect(screen.queryByText(t('birthExpected'))).toBeNull();
  await press(t('Pregnancy_over'));
  expect(screen.getByTestId('btn_has_ended')).toBeTruthy();
});

test.each([
  ['a guest', false],
  ['a mother who expects no child', true],
])(
  '%s reads of week 1, and of the time until the birth from the week that she chooses',
  async (_, isMember) => {
    network.answer('GET articles/search', [{ article_id: 1, title: 'What to pack' }]);
    if (isMember) await signIn({ myPhr: { phr_id: 70 } });
    await showScreen(QVPregnancyDetails);
    expect(shownWeek()).toBe('W1');
    expect(screen.getByText('What to pack')).toBeTruthy();
    if (isMember) expect(screen.queryByTestId('weeks_left')).toBeNull();
    else expect(screen.getByTestId('weeks_left').props.children).toMatch(/ 39 /);
    await press('week_25');
    expect(screen.getByTestId('weeks_left').props.children).toMatch(/ 15 /);
  },
);

const lost = { date_of_last_period_first_day: '2025-06-01', miscarriage: 1 } as const;
const born = { childbirth: 'normal', miscarriage: 0 } as const;

test.each<[string, Answer, boolean | null, number, boolean]>([
  ['lost her last child', [{ ...born, date_of_last_period_first_day: '2023-01-01' }, lost], null, 1, false],
  ['has had one since', [lost, { ...born, date_of_last_period_first_day: '2025-12-01' }], null, 1, true],
  ['never expected one', [], null, 1, true],
  ['told her loss to this phone alone', [], true, 0, false],
  ['can’t be read', offline, null, 2, true],
])('a woman who %s', async (_, history, known, readings, hasWeeks) => {
  network.answer('GET pregnancies', history);
  await signIn({ myPhr: { phr_id: 70 } });
  store.dispatch(keepLoss(known));
  takePregnancy({ gender: 'female', myPhr: { phr_id: 70 } });
  await pass();
  takePregnancy({ gender: 'female', myPhr: { phr_id: 70 } });
  await pass();
  await showScreen(QVPregnancyDetails);
  expect(network.sent('GET pregnancies')).toHaveLength(readings);
  expect(screen.queryByTestId('week_1') !== null).toBe(hasWeeks);
});

test('a guest who tells her loss reads of no week either', async () => {
  startWith({ pregnancy: inWeek(12, { id: undefined, pregnancyType: 'fake' }) });
  await showScreen(QVPregnancyDetails, undefined, { QVPregnancyCalculator, QVPickDate });
  await press('calculator_card');
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('miscarriage')]) await press(step);
  await pass(500);
  await press(t('healthPlanRegFree'));
  await pressBack();
  expect(screen.queryByTestId('week_1')).toBeNull();
});

test('a question that was dismissed does not come back with the record', async () => {
  await showFor(inWeek(20));
  await pressBack();
  act(() => takePregnancy({ gender: 'female', myPhr: { phr_id: 70, phrPregnancy: inWeek(21) } }));
  await pass(1000);
  expect([QVActionSheet.isShowing(), shownWeek()]).toEqual([false, 'W21']);
});

test("the next baby's gender is asked for, whatever the last one's was", async () => {
  network.answer('PUT pregnancies/4', {});
  await showFor(inWeek(20));
  await press(t('male'));
  await keyValue.remove('timeOfPregnancyGender');
  act(() => void store.dispatch(addPregnancy(inWeek(11, { id: 5 }))));
  await pass();
  expect(QVActionSheet.isShowing()).toBe(true);
});

test("a birth takes the baby's gender along; refused it keeps the pregnancy, else it leads to the newborn", async () => {
  network.answer(END, status(500, { message: 'Later' }), { id: 4 });
  network.answer('GET phrs/70', { phrPregnancy: inWeek(38) });
  const newborn = { phr_id: 72, phr_relation_type_id: '6' };
  network.answer('GET phrs', [
    { phr_id: 71, phr_relation_type_id: 6 },
    newborn,
    { phr_id: 70, phr_relation_type_id: 5 },
  ]);
  await showFor(inWeek(38, { baby_gender: 'female' }));
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('Birth')]) await press(step);

  const form = openScreens().at(-1)?.params as { gender: string; pregnancyCallBack(...said: string[]): void };
  expect(form.gender).toBe('female');
  await pressBack();
  form.pregnancyCallBack('Birth', 'caesarean');
  await pass(1000);
  expect([alertText(), store.getState().pregnancy?.id]).toEqual(['Later', 4]);
  expect(screen.queryByText(t('congratulation'))).toBeNull();

  await press('alert_action_0');
  form.pregnancyCallBack('Birth', 'caesarean');
  await pass();
  expect(network.sent(END).at(-1)).toMatchObject({ childbirth: 'cesarean', miscarriage: 0 });
  expect([store.getState().pregnancy, await keyValue.get('timeOfPregnancyGender')]).toEqual([null, null]);
  await pass(1000);
  await press(t('congratulationBtnText'));
  expect(await keyValue.get('childSelected')).toBe(JSON.stringify(newborn));
});

test.each([
  [21, false],
  [22, true],
])('in week %i a birth is offered: %s', async (weeks, isOffered) => {
  await showFor(inWeek(weeks, { baby_gender: 'male' }));
  for (const step of [t('Pregnancy_over'), 'btn_has_ended']) await press(step);
  expect(screen.queryByText(t('Birth')) !== null).toBe(isOffered);
});

test.each([404, 422])('an end that another phone has told already is followed after a %i', async (code) => {
  network.answer(END, status(code, { message: 'There is no current pregnancy' }));
  await showFor(inWeek(12, { baby_gender: 'male' }));
  network.answer('GET phrs/70', { phr_id: 70, phrPregnancy: null });
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('ThereW\u064basNoPregnancy')])
    await press(step);
  await pass(1000);
  expect([alertText(), store.getState().pregnancy]).toEqual([undefined, null]);
});

test('a loss that is told while a correction is on its way waits for it, and no countdown comes back', async () => {
  await showFor(inWeek(12, { baby_gender: 'male' }));
  network.answer('POST pregnancies', after(3000, { phrPregnancy: inWeek(10) }));
  network.answer(END, { phr_id: 70 });
  recordPregnancy('2026-01-01', { phr_id: 70 });
  endPregnancy('Miscarriage');
  await pass(2000);
  expect(network.sent(END)).toEqual([]);
  await pass(3000);
  expect([network.sent(END).length, store.getState().pregnancy]).toEqual([1, null]);
});

test('a birth that is reported again does not add its child again, and leads to it without the list', async () => {
  const child = { phr_relation_type_id: 6, delivery_method: 'normal' };
  const newborn = { ...child, phr_id: 72, date_of_birth: '2025-09-25', delivery_method: 'caesarean' };
  const sister = { ...child, phr_id: 71, date_of_birth: '2024-06-01' };
  network.answer(END, { id: 4 });
  network.answer('GET phrs', offline);
  await showFor(inWeek(38, { baby_gender: 'male', date_of_last_period_first_day: '2025-01-01' }));
  const sayBorn = async (persons: PhrPerson[]) => {
    act(() => void store.dispatch(updatePhrs(persons)));
    for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('Birth')]) await press(step);
    await pass(1000);
  };

  await sayBorn([sister]);
  expect([openScreens().at(-1)?.name, network.sent(END)]).toEqual(['QVAddEditPHRPerson', []]);
  await pressBack();
  await sayBorn([sister, newborn]);
  expect(network.sent(END)).toMatchObject([{ childbirth: 'cesarean', end_date: '2025-09-25' }]);
  await press(t('congratulationBtnText'));
  expect(await keyValue.get('childSelected')).toBe(JSON.stringify(newborn));
});

test.each([
  ['a record', {}],
  ['an estimate', { id: undefined, pregnancyType: 'fake' }],
] as const)(
  '%s that was read long ago is in today’s week, and goes on while the app is away',
  async (_, kind) => {
    jest.setSystemTime(new Date(2026, 5, 18, 0, 30));
    const listen = jest.spyOn(AppState, 'addEventListener');
    await showFor(inWeek(12, { baby_gender: 'male', date_of_last_period_first_day: '2026-01-01', ...kind }));
    expect([shownWeek(), screen.getByTestId('weeks_left').props.children]).toEqual([
      'W24',
      expect.stringMatching(/ 16 /),
    ]);

    jest.setSystemTime(new Date(2026, 5, 25, 0, 30));
    for (const [, heard] of listen.mock.calls) act(() => heard('active'));
    await pass();
    expect(shownWeek()).toBe('W25');
  },
);

test('a stored child opens only if it is hers, and only once', async () => {
  const child = { phr_id: 71 };
  const changeFamily = async (persons: PhrPerson[]) => {
    act(() => void store.dispatch(updatePhrs(persons)));
    await pass();
  };
  await keyValue.set('childSelected', JSON.stringify(child));
  await signIn({ phrs: [{ phr_id: 99 }] });
  await showScreen(QVPregnancyDetails, undefined, { HomePage: QVPregnancyDetails });
  await pressBack();
  expect(openScreens()).toEqual([]);

  await changeFamily([child]);
  expect(openScreens()).toEqual([{ name: 'QVPregnancyPersona', params: { phr: child, phrId: 71 } }]);
  await pressBack();
  await changeFamily([{ ...child, imageLink: 'new' }]);
  expect(openScreens()).toEqual([]);
});
