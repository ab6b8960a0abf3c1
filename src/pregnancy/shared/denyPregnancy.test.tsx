import { act, screen } from '@testing-library/react-native';
import { goBack, navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { pass, signIn, startWith, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { DateWheel } from '#/ui/fields/DateWheel';
import { recallEnd } from '../outcome/afterEnd';
import { denyPregnancy } from './denyPregnancy';
import { hasLostLast } from './isPregnant';

const since = (weeks: number) => ({
  date_of_last_period_first_day: isoDay(today().subtract(weeks, 'week')),
});
const END = 'PUT pregnancies/end-pregnancy';
const own = { phr_id: 70, phr_relation_type_id: 5, phrPregnancy: { id: 4, ...since(30) } };
const sister = { phr_id: 71, phr_relation_type_id: 9, phrPregnancy: { id: 5, ...since(38) } };

beforeEach(async () => {
  for (const id of [70, 71]) network.answer(`${END}/${id}`, { id: 4 });
  await signIn({ myPhr: own, phrs: [sister] });
  startWith({ pregnancy: own.phrPregnancy });
  await show();
});

test.each([
  ['no birth before its time', 21, ['stillPregnant', 'pregnancyLost']],
  ['a birth from then on', 22, ['stillPregnant', 'delivery_method_normal', 'pregnancyOrBabyLost']],
  ['an end, once it must be over', 43, ['delivery_method_normal', 'pregnancyOrBabyLost']],
] as const)('whoever denies a pregnancy is offered %s', async (_, weeks, offered) => {
  denyPregnancy({ ...sister, phrPregnancy: since(weeks) });
  await pass(500);
  const answers = [
    'stillPregnant',
    'delivery_method_normal',
    'pregnancyLost',
    'pregnancyOrBabyLost',
    'isOthersPregnancy',
  ] as const;
  expect(answers.filter((answer) => screen.queryByText(t(answer)))).toEqual(offered);
});

test.each([
  ['delivery_method_normal', 8],
  ['pregnancyOrBabyLost', 30],
] as const)('the day of %s can be %i weeks back: before its time it was no birth', async (end, weeks) => {
  denyPregnancy(own);
  await pass(500);
  await press(t(end));
  const { minimumDate } = screen.UNSAFE_getByType(DateWheel).props;
  expect(isoDay(minimumDate)).toBe(isoDay(today().subtract(weeks, 'week')));
});

test('a loss whose day is put away has not been told', async () => {
  const denied = denyPregnancy(own);
  await pass(500);
  await press(t('pregnancyOrBabyLost'));
  await pressBack();
  expect([await denied, network.operations(), store.getState().pregnancy?.id]).toEqual([undefined, [], 4]);
});

test('a loss that would be one of today, in a late week, is asked about once, and its day can be changed', async () => {
  const denied = denyPregnancy(own);
  await pass(500);
  for (const step of [t('pregnancyOrBabyLost'), 'save_date']) await press(step);
  expect([alertText(), network.operations()]).toEqual([expect.stringContaining('week 30'), []]);
  for (const step of [t('no'), 'save_date', t('yes')]) await press(step);
  expect(await denied).toBe(true);
  expect(network.sent(`${END}/70`)).toMatchObject([{ miscarriage: 1, end_date: isoDay() }]);
});

test.each([
  ['a sister', sister, 71, 4, false],
  ['the member', own, 70, undefined, true],
])('a birth ends the pregnancy of %s alone', async (_, person, phr_id, left, isChildAwaited) => {
  const denied = denyPregnancy(person);
  await pass(500);
  await press(t('delivery_method_caesarean'));
  await press('btn_today');
  await press('save_date');
  expect(await denied).toBe(true);
  expect(network.sent(`${END}/${phr_id}`)).toMatchObject([{ childbirth: 'cesarean', end_date: isoDay() }]);
  const { pregnancy, awaitsChild } = store.getState();
  expect([pregnancy?.id, awaitsChild]).toEqual([left, isChildAwaited]);
});

test.each([
  ['pregnancyOrBabyLost', 0, t('provideHelp')],
  ['delivery_method_normal', 0, t('signsAfterBirth')],
  // The six weeks of which they tell are over.
  ['pregnancyOrBabyLost', 50, undefined],
] as const)(
  '%s, told to a doctor %i days later, is followed by what she must know',
  async (end, days, text) => {
    act(() => navigate('QVConsultationPreQ', {} as never));
    const denied = denyPregnancy(own);
    await pass(500);
    await press(t(end));
    act(() => screen.UNSAFE_getByType(DateWheel).props.onChange(today().subtract(days, 'day').toDate()));
    await press('save_date');
    if (alertText()) await press(t('yes'));
    expect(await denied).toBe(true);
    await pass(3000);
    expect(alertText()).toBeUndefined();
    // As when the app is closed by then, and opened again.
    jest.clearAllTimers();
    recallEnd();
    act(goBack);
    await pass(3000);
    expect(alertText()?.split('\n')[1]).toBe(text);
  },
);

test('a pregnancy that the phone has not read yet ends on the server too', async () => {
  await signIn({ myPhr: own, phrs: [{ ...sister, having_pregnancy: 'yes', phrPregnancy: null }] });
  const denied = denyPregnancy({ ...sister, having_pregnancy: 'yes' });
  await pass(500);
  await press(t('wasNeverPregnant'));
  expect([await denied, network.sent(`${END}/71`).length]).toEqual([true, 1]);
});

test('who said that she is pregnant, and not since when, can tell her loss', async () => {
  const person = { phr_id: 70, phr_relation_type_id: 5, having_pregnancy: 'yes' };
  await signIn({ gender: 'female', myPhr: person });
  startWith({ pregnancy: null });
  network.answer('PUT phrs/70', { phr_id: 70 });
  const denied = denyPregnancy(person);
  await pass(500);
  await press(t('pregnancyLost'));
  await press('btn_today');
  await press('save_date');
  expect([await denied, hasLostLast()]).toEqual([true, true]);
  expect([network.sent('PUT phrs/70'), network.sent(`${END}/70`)]).toEqual([
    [{ having_pregnancy: 'no' }],
    [],
  ]);
});

test('weeks that only this phone counts end once the doctors read of no pregnancy either', async () => {
  const person = { phr_id: 70, phr_relation_type_id: 5, having_pregnancy: 'yes' };
  await signIn({ myPhr: person });
  startWith({ pregnancy: { id: undefined, pregnancyType: 'fake', ...since(9) } });
  network.answer('PUT phrs/70', status(422, { message: 'Not now' }), { phr_id: 70 });
  for (const isDenied of [undefined, true]) {
    const denied = denyPregnancy(person);
    await pass(500);
    await press(t('wasNeverPregnant'));
    expect([await denied, store.getState().pregnancy === null]).toEqual([isDenied, isDenied === true]);
  }
  expect(network.sent('PUT phrs/70').at(-1)).toEqual({ having_pregnancy: 'no' });
});

test("who counted a sister's weeks before he signed in can say so when his wife is not pregnant", async () => {
  const wife = { phr_id: 72, phr_relation_type_id: 3 };
  await signIn({ gender: 'male', myPhr: { phr_id: 70 }, phrs: [wife] });
  startWith({ pregnancy: { pregnancyType: 'fake', isGuests: true, ...since(9) } });
  const denied = denyPregnancy(wife);
  await pass(500);
  await press(t('isOthersPregnancy'));
  expect([await denied, store.getState().pregnancy, network.operations()]).toEqual([true, null, []]);
});
