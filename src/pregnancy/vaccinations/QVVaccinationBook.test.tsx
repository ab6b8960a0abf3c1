import { act, screen, within } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { updatePhrs } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay, writtenDay } from '#/core/utils/dates';
import { say } from '#/platform/views/screenReader';
import { handOn, openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, pickStart, press, pressBack, showScreen } from '#/testing/screen';
import { QVVaccinationBook } from './QVVaccinationBook';
import { divided, dueAgeText, dueText, nearDue, scheduleOf } from './schedule';

const vaccine = (id: number, schedule: number, is_mandatory: number, name: string) => ({
  qvo_vaccine_calculator_configuration_id: id,
  schedule,
  is_mandatory,
  drug: { drug_id: id, name, name_ar: name },
});
const schedule = [
  vaccine(1, 0, 1, 'HepB'),
  vaccine(2, 10, 0, 'Rota'),
  vaccine(3, 14, 1, 'BCG'),
  vaccine(4, 60, 1, 'Hexa'),
];
const dose = (id: number, taken_at: string) => ({
  qvo_phr_vaccination_id: id,
  qvo_vaccine_calculator_configuration_id: 1,
  taken_at,
});

const noor = { phr_id: 2, phr_relation_type_id: 6, name: 'Noor', date_of_birth: '2026-05-15' };
const sami = { phr_id: 3, phr_relation_type_id: 6, name: 'Sami', date_of_birth: '2026-06-12' };
const MISSED = /^Not recorded yet, was due on/;

const pickDate = () => pickStart('vaccine_date');

beforeEach(() => {
  jest.setSystemTime(new Date(2026, 5, 15, 12));
  network.answer('GET vaccine', schedule);
  network.answer('GET phrs/2', { ...noor, phrVaccinations: [dose(9, '2026-05-17'), dose(8, '2026-05-16')] });
  network.answer('GET phrs/3', sami);
  return signIn({ phrs: [noor, sami] });
});

test.each([
  ['nothing was given', 50, [], 'HepB, BCG, Hexa', 'HepB, BCG', 0],
  ['two are long past', 75, [], 'Hexa', 'HepB, BCG, Hexa', 2],
  ['all are long past', 2000, [1, 3], '', 'HepB, BCG, Hexa', 1],
  ['one was given early', 50, [1, 3, 4], '', 'HepB, BCG, Hexa', 0],
  ['the last is ahead', 50, [1, 3], 'Hexa', 'HepB, BCG', 0],
  ['the last is due today', 60, [1, 3], 'Hexa', 'HepB, BCG, Hexa', 0],
])(
  'next are the vaccines that are missing and not long past: %s',
  (_, age, given, next, previous, behind) => {
    const records = given.map((id) => ({
      ...dose(id, '2026-05-17'),
      qvo_vaccine_calculator_configuration_id: id,
    }));
    const found = divided([...schedule].reverse(), 'VaccinationRequired', age, records);
    const [coming, before] = [found.next, found.previous].map((list) =>
      list.map(({ drug }) => drug?.name).join(', '),
    );
    expect([coming, before, found.behind]).toEqual([next, previous, behind]);
    expect([...found.previous, ...found.upcoming]).toHaveLength(3);
  },
);

test.each<[string, number, [id: number, day: string][], number | undefined]>([
  ['a baby with an empty book', 125, [], 1],
  // The school's dose, years ahead, is not the next one: first comes what is missing.
  ['an older child with an empty book', 730, [], undefined],
  ['one who is about to go to school', 2150, [], 3],
  // The mother has recorded the first dose that was given since.
  ['an older child with a dose of this month', 730, [[9, '2026-06-01']], undefined],
  ['an older child whose first dose is in the book', 730, [[1, '2024-08-15']], 2],
])('of polio, %s gets what the book can tell', (_, age, taken, next) => {
  const polio = [60, 270, 2190].map((day, place) => vaccine(place + 1, day, 1, 'Polio'));
  const records = taken.map(([id, day]) => ({
    ...dose(1, day),
    qvo_vaccine_calculator_configuration_id: id,
  }));
  const found = divided(polio, 'VaccinationRequired', age, records);
  expect(found.next[0]?.qvo_vaccine_calculator_configuration_id).toBe(next);
});

test('with an optional vaccine no child is behind', () => {
  expect(divided(schedule, 'OptionalVaccination', 2000, []).behind).toBe(0);
});

test.each([
  ['the first is missing', 125, {}, 'Hexa 1', undefined, 1],
  ['the first was late', 125, { 1: '2026-05-04' }, 'Hexa 2', '1 June 2026', 0],
  ['the second was late', 125, { 1: '2026-03-02', 2: '2026-05-04' }, 'Hexa 3', '1 June 2026', 0],
  ['the second is before it', 125, { 1: '2026-05-04', 2: '2026-04-04' }, 'Hexa 3', '1 June 2026', 0],
  ['all were in time', 91, { 1: '2026-03-02' }, 'Hexa 2', 'Not recorded yet, was due on 1 April 2026', 0],
])('of a series the first missing dose comes next, in its time: %s', (_, age, taken, name, due, late) => {
  const series = [60, 90, 120].map((day, place) => ({
    ...vaccine(place + 1, day, 1, 'Hexa'),
    drug: { name: 'Hexa', name_ar: `Hexa ${place + 1}` },
  }));
  const phrVaccinations = Object.entries(taken).map(([id, day]) => ({
    ...dose(1, day),
    qvo_vaccine_calculator_configuration_id: Number(id),
  }));
  const child = { date_of_birth: '2026-01-01', phrVaccinations };
  jest.setSystemTime(new Date(2026, 0, 1 + age, 12));
  const timed = scheduleOf(child, series.reverse());
  const { previous, upcoming, next, behind } = divided(timed, 'VaccinationRequired', age, phrVaccinations);
  expect([next[0]?.drug?.name_ar, behind]).toEqual([name, late]);
  expect([...previous, ...upcoming]).toHaveLength(3);
  if (next[0] && due) expect(dueText(next[0], child)).toBe(due);
});

test('all that is due now is named, and last what may be given no more', () => {
  const timed = [
    [60, 'Hexa', 1],
    [60, 'Rota', 2],
    [90, 'Hexa', 3],
    [90, 'Rota', 4],
    [270, 'Measles', 5],
  ].map(([day, name, id]) => vaccine(Number(id), Number(day), 1, String(name)));
  const { next, behind } = divided(timed, 'VaccinationRequired', 126, [dose(1, '2026-04-10')]);
  expect([next.map((one) => one.qvo_vaccine_calculator_configuration_id), behind]).toEqual([[3, 2], 1]);
});

test('a vaccine is previous from the very day on which it is due', () => {
  const { previous, upcoming } = divided(schedule, 'VaccinationRequired', 14);
  expect([previous, upcoming].map((list) => list.map(({ drug }) => drug?.name))).toEqual([
    ['HepB', 'BCG'],
    ['Hexa'],
  ]);
});

test.each([
  [0, 'الولادة'],
  [30, 'شهر'],
  [42, '42 يوماً'],
  [60, 'شهرين'],
  [270, '9 أشهر'],
  [365, 'سنة'],
  [545, '18 شهراً'],
  [2190, '6 سنوات'],
])('%d days read "%s"', (days, text) => {
  expect(dueAgeText({ schedule: days }).replace('\u200F', '')).toBe(text);
});

test('a vaccine that was recorded twice is received, and a new date goes to its last record', async () => {
  network.answer('PUT phr-vaccinations/9', {});
  await showScreen(QVVaccinationBook, { phr: noor });
  expect(screen.getByTestId('vaccine_1')).toHaveTextContent(/17-05-2026/);
  const readAs = (day: string) => ({ ...noor, phrVaccinations: [dose(9, day)] });
  network.answer('GET phrs/2', readAs('2026-05-17'), readAs('2026-05-18'));
  await press('vaccine_1_header');
  await pickDate();
  expect(network.sent('PUT phr-vaccinations/9')).toMatchObject([{ id: 9, taken_at: '2026-05-17' }]);
  await pass(1000);
  expect(say).toHaveBeenLastCalledWith('Saved. Noor: HepB');
  expect(screen.getByTestId('vaccine_1_header')).toHaveTextContent(/received: .18-05-2026/);
  expect(tracked('Vaccine date added')).toEqual([]);
});

test.each([
  ['dueDateRecorded', '2026-06-14', '2026-06-14'],
  ['dueDateEntered', '2026-06-15', '2026-06-14'],
  [undefined, '2026-06-15', null],
] as const)(
  'a dose that the other parent has recorded meanwhile gets the day that is right, and no second record: %s',
  async (right, day, recorded) => {
    await showScreen(QVVaccinationBook, { phr: sami });
    network.answer('GET phrs/3', { ...sami, phrVaccinations: [{ ...dose(9, ''), taken_at: recorded }] });
    network.answer('PUT phr-vaccinations/9', {});
    await press('vaccine_1_header');
    await press('Yes');
    await pickDate();
    await press('Save');
    if (right) await press(t(right, writtenDay(day)));
    await pass(1000);
    expect(network.sent('PUT phr-vaccinations/9')).toMatchObject([{ taken_at: day }]);
    expect(network.sent('POST phr-vaccinations')).toEqual([]);
  },
);

test("a notice's child gets the date; a refusal is said and leaves the row open", async () => {
  network.answer('POST phr-vaccinations', status(422, [{ message: 'Not that day' }]), { id: 9 });
  await showScreen(QVVaccinationBook, { notificationPhrID: '3', phr: noor });
  expect(screen.getByTestId('next_vaccine')).toHaveTextContent(
    /HepB.*Not recorded yet, was due on 12 June 2026.*pediatrician/,
  );
  await press('vaccine_1_header');
  await press('Yes');
  await pickDate();
  expect(alertText()).toMatch(/Sami: HepB.*\n15\sJune\s2026\n.*only the date/);
  await press('Cancel');
  expect(network.sent('POST phr-vaccinations')).toEqual([]);
  await pickDate();
  await press('Save');
  expect(alertText()).toBe('Not that day');
  await pressBack();
  expect(tracked('Vaccine date added')).toEqual([]);

  const read = after(1000, { ...sami, phrVaccinations: [dose(10, '2026-06-15')] });
  network.answer('GET phrs/3', sami, read);
  await pickDate();
  await press('Save');
  // Until the book is read again it lacks this dose, and would take it a second time.
  await press('vaccine_1_header');
  await press('Yes');
  expect(screen.queryByTestId('vaccine_date')).toBeNull();
  await press('vaccine_1_header');
  await pass(1000);
  expect(network.sent('POST phr-vaccinations').at(-1)).toEqual({
    qvo_vaccine_calculator_configuration_id: 1,
    phr_id: '3',
    taken_at: '2026-06-15',
  });
  expect(tracked('Vaccine date added')).toMatchObject([{ date: '2026-06-15' }]);
  expect(screen.queryByText(MISSED)).toBeNull();
  expect(screen.queryByTestId('vaccine_date')).toBeNull();
  expect(screen.getByTestId('next_vaccine')).toHaveTextContent(/BCG((?!due on).)*26 June 2026/);
  // Clinics give it before its day.
  await press('vaccine_3_header');
  await press('Yes');
  expect(screen.getByTestId('vaccine_date')).toBeTruthy();
});

test.each([
  ['the second', 2, -27, /^Noor: Hexa 2\s16\sMay\s2026\s.*Hexa 1 is 20\sMay\s2026/],
  ['the first', 1, 21, /^Noor: Hexa 1\s10\sJune\s2026\s.*Hexa 2 is 12\sJune\s2026/],
  ['one in its place', 2, 2, /^$/],
])('a dose that gets a date against its series is asked about: %s', async (_, id, daysOn, question) => {
  const series = [1, 2].map((place) => ({
    ...vaccine(place, 10 * place, 1, 'Hexa'),
    drug: { name: 'Hexa', name_ar: `Hexa ${place}` },
  }));
  network.answer('GET vaccine', series);
  const phrVaccinations = [
    dose(8, '2026-05-20'),
    { ...dose(9, '2026-06-12'), qvo_vaccine_calculator_configuration_id: 2 },
  ];
  network.answer('GET phrs/2', { ...noor, phrVaccinations });
  network.answer(`PUT phr-vaccinations/${id + 7}`, {});
  await showScreen(QVVaccinationBook, { phr: noor });
  await press(`vaccine_${id}_header`);
  await pickStart('vaccine_date', daysOn * 24);
  expect(alertText() ?? '').toMatch(question);
  expect(network.sent(`PUT phr-vaccinations/${id + 7}`)).toHaveLength(alertText() ? 0 : 1);
});

test('the date takes the place of the question, and the day at which the wheels start may be the right one', async () => {
  await showScreen(QVVaccinationBook, { notificationPhrID: '3', phr: noor });
  await press('vaccine_1_header');
  await press('Yes');
  expect(screen.queryByText('Yes')).toBeNull();
  await press('vaccine_date');
  await press('save_date');
  expect(alertText()).toMatch(/Is 15\sJune\s2026 the right day/);
  await press('Yes');
  expect(alertText()).toMatch(/Sami: HepB/);
});

test('the wheels stand at the chosen day again after the line has broken', async () => {
  network.answer('POST phr-vaccinations', offline);
  await showScreen(QVVaccinationBook, { notificationPhrID: '3', phr: noor });
  await press('vaccine_1_header');
  await press('Yes');
  await pickStart('vaccine_date', -48);
  await press('Save');
  await pass(5000);
  await pressBack();
  await pickDate();
  expect(alertText()).toMatch(/13\sJune/);
});

test.each([
  [
    'before the next one',
    '2026-03-20',
    /^Earlier vaccines not recorded here: 2 doses.*pediatrician.*Vaccines due now.*Hexa/,
  ],
  ['also when none is ahead', '2021-01-01', /^Earlier vaccines not recorded here: 3 doses.*pediatrician$/],
])('a child who is behind is told of that first, %s', async (_, date_of_birth, text) => {
  network.answer('GET phrs/3', { ...sami, date_of_birth });
  await showScreen(QVVaccinationBook, { phr: sami });
  expect(screen.getByTestId('next_vaccine')).toHaveTextContent(text);
});

test("while a child's record is late or unreadable, nothing is called received or missed", async () => {
  // Nobody has read it on this phone.
  await handOn();
  await signIn({ phrs: [noor, sami] });
  network.answer('GET phrs/3', after(1000, offline), sami);
  await showScreen(QVVaccinationBook, { phr: noor });
  await press('child_3');
  await pass(250);
  expect(screen.getByTestId('child_card')).toHaveTextContent(/Sami/);
  expect(screen.queryByTestId('vaccine_1')).toBeNull();
  await pass(1000);
  expect(screen.queryByTestId('vaccine_1')).toBeNull();
  await press('btn_connectionFailedRetry');
  expect(screen.getAllByText(MISSED)).toHaveLength(2);
});

test('a row that is opened while another is saved stays open', async () => {
  network.answer('POST phr-vaccinations', after(1000, { id: 10 }));
  await showScreen(QVVaccinationBook, { phr: sami });
  await press('vaccine_1_header');
  await press('Yes');
  await press('vaccine_date');
  await press('btn_today');
  await press('save_date');
  await press('Save');
  await press('vaccine_3_header');
  await pass(2000);
  expect(network.sent('POST phr-vaccinations')).toMatchObject([{ taken_at: '2026-06-15' }]);
  expect(within(screen.getByTestId('vaccine_1')).queryByText('Yes')).toBeNull();
  expect(within(screen.getByTestId('vaccine_3')).getByText('Yes')).toBeTruthy();
});

test("while one twin's dose is saved, a mother goes on with the same vaccine of the other", async () => {
  network.answer('POST phr-vaccinations', after(5000, { id: 10 }));
  network.answer('GET phrs/2', noor);
  await showScreen(QVVaccinationBook, { phr: sami });
  await press('vaccine_1_header');
  await press('Yes');
  await pickDate();
  await press('Save');
  await pass(100);
  await press('child_2');
  await pass(500);
  expect(screen.getByTestId('child_card')).toHaveTextContent(/Noor/);
  await press('vaccine_1_header');
  await press('Yes');
  await pass(5000);
  await pickDate();
  await press('Save');
  expect(network.sent('POST phr-vaccinations')).toMatchObject([{ phr_id: 3 }, { phr_id: 2 }]);
});

test('left open for days, the book tells one age', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  await showScreen(QVVaccinationBook, { phr: sami });
  jest.setSystemTime(new Date(2026, 5, 20, 12));
  for (const [, heard] of listen.mock.calls) act(() => heard('active'));
  await pass(1000);
  for (const id of ['child_card', 'child_3']) expect(screen.getByTestId(id)).toHaveTextContent(/8 days/);
});

test('a child who is added from the book is the one shown', async () => {
  const lina = { ...sami, phr_id: 4, name: 'Lina' };
  network.answer('GET phrs/4', lina);
  await showScreen(QVVaccinationBook, { phr: noor });
  await press('Add new child?');
  const { refreshData } = (openScreens().at(-1)?.params ?? {}) as { refreshData: (added: object) => void };
  act(() => void store.dispatch(updatePhrs([noor, sami, lina])));
  act(() => refreshData(lina));
  await pressBack();
  expect(screen.getByTestId('child_card')).toHaveTextContent(/Lina/);
});

test.each([
  ['who was first', 'child_2', [sami], /Sami/],
  ['whom she has chosen', 'child_3', [noor], /Noor/],
])('a child %s, and is deleted on another phone, gives way to the first', async (_, shown, left, name) => {
  await showScreen(QVVaccinationBook);
  await press(shown);
  await pass(250);
  act(() => void store.dispatch(updatePhrs(left)));
  await pass();
  expect(screen.getByTestId('child_card')).toHaveTextContent(name);
});

test('the child whom she has chosen stays when another phone changes who is first', async () => {
  await showScreen(QVVaccinationBook);
  await press('child_3');
  await pass(250);
  act(() => void store.dispatch(updatePhrs([sami])));
  await pass();
  expect(screen.getByTestId('child_card')).toHaveTextContent(/Sami/);
  const lina = { ...sami, phr_id: 4, name: 'Lina' };
  act(() => void store.dispatch(updatePhrs([lina, sami])));
  await pass();
  expect(screen.getByTestId('child_card')).toHaveTextContent(/Sami/);
});

test.each([
  [0, '2026-05-15', undefined],
  [0, '2024-05-15', '2024-05-16'],
  [60, '2024-05-15', '2024-07-01'],
])(
  'the wheels for the dose of day %i start near it, where a child born on %s got it long ago',
  (due, date_of_birth, start) => {
    const day = nearDue(vaccine(1, due, 1, 'HepB'), { ...noor, date_of_birth });
    expect(day && isoDay(day)).toBe(start);
  },
);

test('after a late dose the next is due four weeks on, and not only after the months that the schedule has between them', async () => {
  network.answer('GET vaccine', [vaccine(1, 60, 1, 'Hexa'), vaccine(2, 120, 1, 'Hexa')]);
  const phrVaccinations = [dose(1, '2026-06-10')];
  network.answer('GET phrs/3', { ...sami, date_of_birth: '2026-03-01', phrVaccinations });
  await showScreen(QVVaccinationBook, { phr: sami });
  expect(screen.getByTestId('next_vaccine')).toHaveTextContent(/Hexa.*8 July 2026$/);
});

test('at a health post without a line the book says what it said last', async () => {
  await showScreen(QVVaccinationBook, { phr: noor });
  await pass(1000);
  network.answer('GET vaccine', offline);
  network.answer('GET phrs/2', offline);
  await showScreen(QVVaccinationBook, { phr: noor });
  expect(screen.getByTestId('vaccine_1')).toHaveTextContent(/17-05-2026/);
});
