import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import {
  addPregnancy,
  awaitChild,
  keepLastPregnancy,
  removePregnancy,
  updatePhrs,
} from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { momentOf } from '#/core/utils/moments';
import { keepPerson } from '#/phr/shared/keepPerson';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { openScreens, pass, signIn, speak, startWith, store } from '#/testing/app';
import { type Answer, after, network, offline, type SentRequest, silence, status } from '#/testing/network';
import { alertText, press, pressBack, show, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { endPregnancy } from '../outcome/endPregnancy';
import { QVPickDate } from '../outcome/QVPickDate';
import { allowGenderQuestion } from '../outcome/ShowPregnancyGender';
import { QVPhrPregnancy } from '../record/QVPhrPregnancy';
import { QVPregnancyCalculator } from '../record/QVPregnancyCalculator';
import { recordPregnancy } from '../record/recordPregnancy';
import { hasNoBaby } from '../shared/isPregnant';
import { holdHome } from '../shared/recordCheck';
import { takePregnancy } from '../shared/takePregnancy';
import { QVPregnancyDetails } from './QVPregnancyDetails';

/** A finger finds each week, and only a screen reader one control for them all. */
jest.mock('#/platform/views/Adjustable', () => jest.requireActual('#/platform/views/Adjustable.web'));

const WEEKS = 'GET pregnancy-weeks';
const END = 'PUT pregnancies/end-pregnancy/70';
const MEMBER = 'GET members/current-info';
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
  network.answer(MEMBER, offline);
  network.answer('GET pregnancies', []);
});

test('only the selected week shows, whenever the others answer, and a failure offers another try', async () => {
  network.answer(WEEKS, offline, weekAsked, after(3000, weekAsked), weekAsked, status(500), weekAsked);
  startWith({ pregnancy: inWeek(1, { id: undefined, pregnancyType: 'fake' }) });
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
  [0, 'W1', / 40 /],
  [12, 'W12', / 28 /],
  [40, 'W40', /الولادة متوقعة/],
  [42, 'W40', /مراجعة الطبيب/],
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

test('the question about the gender goes while the record is read again, and returns if she still expects', async () => {
  await showFor(inWeek(20));
  for (const isLost of [false, true]) {
    let finish = () => {};
    act(() => holdHome(new Promise((resolve) => (finish = resolve))));
    await pass(1000);
    expect(QVActionSheet.isShowing()).toBe(false);
    if (isLost) act(() => void store.dispatch(removePregnancy()));
    finish();
    await pass(1000);
    expect(QVActionSheet.isShowing()).toBe(!isLost);
  }
});

test('who expects a boy and a girl says so once, until another pregnancy', async () => {
  await showFor(inWeek(20));
  await press(t('boyAndGirl'));
  jest.setSystemTime(Date.now() + 8 * DAY);
  const asked = [];
  for (const id of [4, 5]) {
    if (id === 5) allowGenderQuestion();
    act(() => void store.dispatch(addPregnancy(inWeek(22, { id }))));
    await pass(1000);
    asked.push(QVActionSheet.isShowing());
  }
  expect(asked).toEqual([false, true]);
});

test('who has read ahead finds her own week again the next day', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  await showFor(inWeek(20, { baby_gender: 'male' }));
  await press('week_23');
  expect(shownWeek()).toBe('W23');
  jest.setSystemTime(Date.now() + DAY);
  act(() => {
    for (const [name, listener] of listen.mock.calls) if (name === 'change') listener('active');
  });
  await pass();
  expect(shownWeek()).toBe('W20');
});

test('who comes back to the app in the middle of a text still has it before her', async () => {
  await showFor(inWeek(20, { baby_gender: 'male' }));
  await press('block_mom_changes');
  let finish = () => {};
  act(() => holdHome(new Promise((resolve) => (finish = resolve))));
  await pass(1000);
  expect(screen.queryByTestId('weeks_left')).toBeNull();
  finish();
  await pass(1000);
  expect(screen.getByRole('button', { name: t('close') })).toBeTruthy();
});

test.each([
  ['the home', QVPregnancyDetails],
  ['the health record', QVPhrPregnancy],
])('three weeks after the due date %s expects no birth any more, and asks how it went', async (_, Screen) => {
  await signIn({ myPhr: { phr_id: 70 } });
  startWith({ pregnancy: inWeek(43) });
  await showScreen(Screen);
  expect(QVActionSheet.isShowing()).toBe(false);
  expect(['weeks_left', 'baby_size'].filter((id) => screen.queryByTestId(id))).toEqual([]);
  expect(screen.queryByText(t('ExpectedBirth'))).toBeNull();
  await press(t('Pregnancy_over'));
  expect(screen.getByTestId('btn_has_ended')).toBeTruthy();
});

test.each([
  ['a guest', false],
  ['a mother who expects no child', true],
])('%s is told no week until she chooses one, nor a countdown', async (_, isMember) => {
  network.answer('GET articles/search', [{ article_id: 1, title: 'What to pack' }]);
  if (isMember) await signIn({ myPhr: { phr_id: 70 } });
  if (isMember) store.dispatch(keepLastPregnancy({}));
  await showScreen(QVPregnancyDetails);
  expect(screen.queryByTestId('weeks_left')).toBeNull();
  expect([shownWeek(), screen.queryByText('What to pack')]).toEqual([undefined, null]);
  expect(screen.getByText(t('whichWeekIsIt'))).toBeTruthy();
  expect(screen.getByTestId('week_1')).not.toBeChecked();
  await press('week_25');
  expect(screen.queryByTestId('weeks_left')).toBeNull();
  expect(screen.getByText('What to pack')).toBeTruthy();
  await press('is_my_week');
  const lastPeriod = isoDay(today().subtract(25, 'week'));
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVPregnancyCalculator', params: { lastPeriod } });
});

test.each([
  [9, 7, true],
  [9, 9, false],
  [4, 2, false],
  [9, 20, false],
  [30, 31, false],
])('a mother in week %i may have been told that it is week %i: %s', async (own, told, mayBe) => {
  await showFor(inWeek(own, { baby_gender: 'male' }));
  await press(`week_${told}`);
  expect(screen.queryByTestId('is_my_week') !== null).toBe(mayBe);
});

const lost = { date_of_last_period_first_day: '2025-06-01', miscarriage: 1 } as const;
const born = { childbirth: 'normal', miscarriage: 0 } as const;
const denied = { childbirth: null, miscarriage: 0 } as const;

const lostLater = { miscarriage: 1, end_date: '2025-07-01' } as const;

test.each<[string, Answer, Pregnancy | null, boolean, boolean?]>([
  ['lost her last child', [{ ...born, date_of_last_period_first_day: '2023-01-01' }, lost], null, false],
  ['has had one since', [lost, { ...born, date_of_last_period_first_day: '2025-12-01' }], lostLater, false],
  ['has denied one since', [lost, { ...denied, date_of_last_period_first_day: '2025-12-01' }], null, false],
  ['never expected one', [], null, true],
  ['told her loss to this phone alone', [], lostLater, false],
  ['told it so after a birth', [{ ...born, date_of_last_period_first_day: '2023-01-01' }], lostLater, false],
  ['can’t be read, and is not known', offline, null, false, true],
  ['can’t be read, and had no loss', offline, {}, true],
])('a woman who %s', async (_, history, known, hasWeeks, hasCalculator = hasWeeks) => {
  network.answer('GET pregnancies', history);
  await signIn({ myPhr: { phr_id: 70 } });
  store.dispatch(keepLastPregnancy(known));
  takePregnancy({ gender: 'female', myPhr: { phr_id: 70 } });
  await pass();
  await showScreen(QVPregnancyDetails);
  expect(network.sent('GET pregnancies')[0]).toMatchObject({ phr_id: '70' });
  expect(screen.queryByTestId('week_1') !== null).toBe(hasWeeks);
  expect(screen.queryByTestId('calculator_card') !== null).toBe(hasCalculator);
  // Long after a loss she may be pregnant again, and looks for it here.
  expect(screen.queryByText(t('isPregnantAgain')) !== null).toBe(!hasWeeks && !hasCalculator);
});

test('after a loss no more messages come from the topic of pregnancy that she follows, until she is pregnant again', async () => {
  const unsubscribe = jest.spyOn(push, 'unsubscribe').mockResolvedValue();
  const subscribe = jest.spyOn(push, 'subscribe').mockResolvedValue();
  network.answer(END, { phr_id: 70 });
  await showFor(inWeek(12));
  await keyValue.set('MemberInterests', '[{"sub_category_id":17},{"sub_category_id":20}]');
  await act(() => endPregnancy('Miscarriage'));
  expect(unsubscribe.mock.calls).toEqual([['category_17'], ['category_20']]);
  // An older child, whose health she has followed all along.
  const son = { phr_id: 71, phr_relation_type_id: 6, date_of_birth: '2018-03-05' };
  act(() => void store.dispatch(updatePhrs([{ phr_id: 70, phr_relation_type_id: 5 }, son])));
  for (const week of [5, 6]) {
    act(() =>
      takePregnancy({ gender: 'female', myPhr: { phr_id: 70, phrPregnancy: inWeek(week, { id: 9 }) } }),
    );
    await pass();
  }
  expect(subscribe.mock.calls).toEqual([['category_17'], ['category_20']]);
});

test('a loss stays one when she says later that there was no other pregnancy', async () => {
  network.answer(END, { phr_id: 70 });
  await showFor(inWeek(12, { baby_gender: 'male' }));
  await act(() => endPregnancy('Miscarriage'));
  act(() => void store.dispatch(addPregnancy(inWeek(4, { id: 5 }))));
  await pass();
  expect(shownWeek()).toBe('W4');
  await act(() => endPregnancy(''));
  expect(screen.queryByTestId('week_1')).toBeNull();
});

test.each([
  ['lost', { miscarriage: 1 }, false],
  ['born, and its child is not in the family', { childbirth: 'normal' }, false],
  ['born, and the child is there', { childbirth: 'normal' }, true],
] as const)(
  'after a pregnancy that was %s the home invites to no mothers, nor tells of weeks',
  async (_, end, isThere) => {
    const child = { phr_id: 71, phr_relation_type_id: 6, date_of_birth: '2025-10-05' };
    jest.setSystemTime(new Date(2025, 9, 20, 9));
    await signIn({ canAccessService: false, phrs: isThere ? [child] : [] });
    startWith({ lastPregnancy: { date_of_last_period_first_day: '2025-01-01', ...end } });
    await showScreen(QVPregnancyDetails);
    expect(screen.queryByTestId('week_1')).toBeNull();
    expect(screen.queryByText(t('JoinPemoCommunity')) !== null).toBe(isThere);
    expect(screen.queryByText(t('SubscribeTitle')) !== null).toBe(isThere);
  },
);

test('a birth that was told to a doctor is followed by the offer to add the child, until she wants it no more', async () => {
  await signIn({ myPhr: { phr_id: 70 } });
  startWith({ lastPregnancy: { childbirth: 'normal' } });
  store.dispatch(awaitChild(true));
  await showScreen(QVPregnancyDetails);
  await press(t('childAddTextBtnLabel'));
  expect(openScreens().at(-1)?.name).toBe('QVAddEditPHRPerson');
  await pressBack();
  // Her mother, for whom she asks a doctor, is not the child.
  act(() => keepPerson({ phr_id: 71, phr_relation_type_id: 2 }, true));
  expect(hasNoBaby()).toBe(false);
  await press(t('close'));
  expect(screen.queryByTestId('add_newborn')).toBeNull();
  // It is no loss.
  expect(hasNoBaby()).toBe(false);
});

test('a guest who tells her loss reads of no week either', async () => {
  startWith({ pregnancy: inWeek(12, { id: undefined, pregnancyType: 'fake' }) });
  await showScreen(QVPregnancyDetails, undefined, { QVPregnancyCalculator, QVPickDate });
  await press('calculator_card');
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('pregnancyLost')]) await press(step);
  await pass(500);
  await press('btn_today');
  await press(t('recordLoss'));
  await pressBack();
  expect(screen.queryByTestId('week_1')).toBeNull();
});

test('who tells a loss of today in a late week can say that it was earlier', async () => {
  const lastPeriod = isoDay(today().subtract(30, 'week'));
  startWith({ pregnancy: { id: 4, date_of_last_period_first_day: lastPeriod } });
  const onPress = jest.fn().mockResolvedValue(true);
  await showScreen(QVPickDate, { onPress });
  await pass(500);
  for (const step of ['btn_today', t('recordLoss'), t('no')]) await press(step);
  expect(onPress).not.toHaveBeenCalled();
  for (const step of [t('recordLoss'), t('yes')]) await press(step);
  expect(onPress).toHaveBeenCalledWith('Miscarriage', undefined, isoDay());
});

test("a husband who tells the loss is asked whether it is that of his wife's record", async () => {
  const end = 'PUT pregnancies/end-pregnancy/{id}';
  network.answer(end, { id: 5 });
  const record = {
    phr_relation_type_id: 3,
    phrPregnancy: { id: 5, date_of_last_period_first_day: isoDay() },
  };
  const wives = [71, 72].map((phr_id) => ({ ...record, phr_id, name: `Wife ${phr_id}` }));
  await signIn({ gender: 'male', myPhr: { phr_id: 70, gender: 'male' }, unlisted: wives });
  startWith({ pregnancy: inWeek(12, { id: undefined, pregnancyType: 'fake' }) });
  await showScreen(QVPregnancyDetails, undefined, { QVPickDate });
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('pregnancyLost')]) await press(step);
  await pass(500);
  for (const step of ['btn_today', t('recordLoss')]) await press(step);
  expect(alertText()).toContain('Wife 71');
  await press(t('no'));
  expect(alertText()).toContain('Wife 72');
  await press(t('yes'));
  expect(network.sent(end)).toEqual([expect.objectContaining({ phr_id: 72, miscarriage: 1 })]);
});

test('a loss that arrived though its answer was lost ends the pregnancy, also when its day is changed', async () => {
  network.answer(END, offline);
  network.answer('GET phrs/70', offline, { phr_id: 70, phrPregnancy: null });
  await showFor(inWeek(12, { baby_gender: 'male' }));
  await act(() => endPregnancy('Miscarriage', '', '2026-01-02'));
  expect(store.getState().pregnancy).not.toBeNull();
  expect(await act(() => endPregnancy('Miscarriage', '', '2026-01-03'))).toBe(true);
  expect([network.sent(END).length, store.getState().pregnancy]).toEqual([2, null]);
  expect(network.sent(END).at(-1)).toMatchObject({ end_date: '2026-01-03' });
});

test('her alarms go on, so she reads to ask about their medicines when a pregnancy begins, and when it ends', async () => {
  const alarm = { frequency: 'daily', start_date: '2026-01-01', end_date: null, drugReminderTimes: [] };
  network.answer('GET drug-reminders', [
    { ...alarm, qvo_drug_reminder_id: 1, phr_id: 71, name: 'Syrup' },
    { ...alarm, qvo_drug_reminder_id: 2, phr_id: 70, name: 'Insulin' },
  ]);
  network.answer('POST pregnancies', { phrPregnancy: inWeek(5) });
  network.answer(END, { id: 4 });
  await signIn({ myPhr: { phr_id: 70, marital_status: 'married' } });
  await show();
  await act(() => recordPregnancy('2026-02-01', { phr_id: 70 }));
  await pass(2000);
  expect(screen.getByTestId('alarm_notice')).toHaveTextContent(/Insulin.*تناسب الحمل/);
  await act(() => endPregnancy('Miscarriage'));
  await pass(2000);
  expect(screen.getByTestId('alarm_notice')).toHaveTextContent(/Insulin.*أيها يستمر/);
});

test('an appointment stands on the home also without a line', async () => {
  network.answer('GET consultations', offline);
  startWith({
    consultationInfo: {
      booked: { consultation_id: 9, status: 'scheduled', scheduled_to: momentOf(Date.now() + DAY) },
    },
  });
  await showFor(inWeek(12, { baby_gender: 'male' }));
  expect(screen.getByTestId('last_consultation_banner')).toBeTruthy();
});

test('a question that was dismissed does not come back with the record', async () => {
  await showFor(inWeek(20));
  await pressBack();
  act(() => takePregnancy({ gender: 'female', myPhr: { phr_id: 70, phrPregnancy: inWeek(21) } }));
  await pass(1000);
  expect([QVActionSheet.isShowing(), shownWeek()]).toEqual([false, 'W21']);
});

test('a gender that was tapped wrongly can be changed where it shows', async () => {
  network.answer('PUT pregnancies/4', offline, {});
  await showFor(inWeek(20, { baby_gender: 'male' }));
  for (const told of [t('connectionIssue'), undefined]) {
    await press(`${t('modify')} ${t('babyGender')}`);
    await press(t('female'));
    await pass(1000);
    expect(alertText()).toBe(told);
    if (told) await press('alert_action_0');
  }
  expect(network.sent('PUT pregnancies/4').at(-1)).toEqual({ id: 4, baby_gender: 'female' });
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

test("a birth asks for the child's sex anew; refused it keeps the pregnancy, else it leads to the newborn", async () => {
  network.answer(END, status(500, { message: 'Later' }), { id: 4 });
  network.answer('GET phrs/70', { phrPregnancy: inWeek(38) });
  const newborn = { phr_id: 72, phr_relation_type_id: '6', date_of_birth: '2026-01-02' };
  const elder = { phr_id: 71, phr_relation_type_id: 6, date_of_birth: '2023-01-02' };
  await showFor(inWeek(38, { baby_gender: 'female' }));
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('Birth')]) await press(step);

  const form = openScreens().at(-1)?.params as { gender: string; pregnancyCallBack(...said: string[]): void };
  expect(form.gender).toBeUndefined();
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
  act(() => void store.dispatch(updatePhrs([newborn, elder])));
  await pass(1000);
  await press(t('addTwin'));
  expect(openScreens().at(-1)?.params).toEqual({
    phr: { phr_relation_type_id: '6', date_of_birth: '2026-01-02' },
  });
});

test('the home of a mother leads to each of her newborns, not to the elder child', async () => {
  const born = (phr_id: number, name: string, daysAgo: number) => ({
    ...{ phr_id, name, phr_relation_type_id: 6, date_of_birth: isoDay(today().subtract(daysAgo, 'day')) },
  });
  const phrs = [born(71, 'Omar', 900), born(72, 'Sami', 3), born(73, 'Layla', 3)];
  await signIn({ gender: 'female', myPhr: { phr_id: 70 }, phrs });
  startWith({ pregnancy: null, lastPregnancy: { id: 4, childbirth: 'normal', end_date: isoDay(today()) } });
  await showScreen(QVPregnancyDetails);
  expect(screen.getAllByTestId('newborn')).toHaveLength(2);
  await press('Layla');
  expect(await keyValue.get('childSelected')).toBe(JSON.stringify(phrs[2]));
});

test.each([
  ['of a baby is led to it, and not asked for her week', 5, true],
  ['whose youngest goes to school is asked for it', 80, false],
])('a mother %s, months after the birth', async (_, months, isLed) => {
  const date_of_birth = isoDay(today().subtract(months, 'month'));
  const phrs = [{ phr_id: 72, name: 'Sami', phr_relation_type_id: 6, date_of_birth }];
  await signIn({ gender: 'female', myPhr: { phr_id: 70 }, phrs });
  startWith({ pregnancy: null, lastPregnancy: { id: 4, childbirth: 'normal', end_date: date_of_birth } });
  await showScreen(QVPregnancyDetails);
  const [baby, question] = [screen.queryByTestId('newborn'), screen.queryByText(t('whichWeekIsIt'))];
  expect([baby !== null, question === null]).toEqual([isLed, isLed]);
});

test('who does not say whether a child is the one expected is led to no second record of it', async () => {
  const date_of_birth = isoDay(today());
  await signIn({
    myPhr: { phr_id: 70 },
    phrs: [{ phr_id: 72, name: 'Layla', phr_relation_type_id: 6, date_of_birth }],
  });
  const date_of_last_period_first_day = isoDay(today().subtract(38, 'week'));
  startWith({ pregnancy: inWeek(38, { baby_gender: 'female', date_of_last_period_first_day }) });
  await showScreen(QVPregnancyDetails);
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('Birth')]) await press(step);
  expect(alertText()).toMatch(/Layla/);
  await pressBack();
  await pass(500);
  expect([openScreens().length, alertText(), network.sent(END)]).toEqual([1, undefined, []]);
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
  for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('wasNeverPregnant')]) await press(step);
  network.answer('GET phrs/70', { phr_id: 70, phrPregnancy: null });
  await press('alert_action_0');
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

test('a question about the end goes when another phone has told it', async () => {
  network.answer(MEMBER, after(2000, { member_id: 7, myPhr: { phr_id: 70, phrPregnancy: null } }));
  await showFor(inWeek(38, { baby_gender: 'male' }));
  for (const step of [t('Pregnancy_over'), 'btn_has_ended']) await press(step);
  await pass(3000);
  expect([QVActionSheet.isShowing(), store.getState().pregnancy]).toEqual([false, null]);
});

test('a birth adds its child, whichever nephew is there, and reported again it leads to the same one', async () => {
  const child = { phr_relation_type_id: 6, delivery_method: 'normal' };
  const newborn = { ...child, phr_id: 72, date_of_birth: '2025-09-25', delivery_method: 'caesarean' };
  const sister = { ...child, phr_id: 71, date_of_birth: '2024-06-01' };
  const nephew = { ...child, phr_id: 73, date_of_birth: '2025-09-20', name: 'سامي' };
  network.answer(END, { id: 4 });
  await showFor(inWeek(38, { baby_gender: 'male', date_of_last_period_first_day: '2025-01-01' }));
  const sayBorn = async (persons: PhrPerson[]) => {
    act(() => void store.dispatch(updatePhrs(persons)));
    for (const step of [t('Pregnancy_over'), 'btn_has_ended', t('Birth')]) await press(step);
    await pass(1000);
  };

  await sayBorn([sister, nephew]);
  expect(alertText()).toContain('سامي');
  await press(t('no'));
  await pass(1000);
  expect([openScreens().at(-1)?.name, network.sent(END)]).toEqual(['QVAddEditPHRPerson', []]);
  await pressBack();
  await sayBorn([sister, nephew, newborn]);
  await press(t('yes'));
  await pass(1000);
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

  // Who expects one has her weeks there, and their end leads to no elder child.
  act(() => void store.dispatch(addPregnancy(inWeek(9))));
  await changeFamily([child]);
  expect(openScreens()).toEqual([]);
  act(() => void store.dispatch(removePregnancy()));
  await changeFamily([child]);
  expect(openScreens()).toEqual([]);

  await keyValue.set('childSelected', JSON.stringify(child));
  await changeFamily([child]);
  expect(openScreens()).toEqual([{ name: 'QVPregnancyPersona', params: { phr: child, phrId: 71 } }]);
  await pressBack();
  await changeFamily([{ ...child, imageLink: 'new' }]);
  expect(openScreens()).toEqual([]);
});
