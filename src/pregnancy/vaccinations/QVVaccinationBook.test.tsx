import { act, screen, within } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { updatePhrs } from '#/core/store/actions';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, pickStart, press, pressBack, showScreen } from '#/testing/screen';
import { QVVaccinationBook } from './QVVaccinationBook';
import { divided, dueAgeText } from './schedule';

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
const MISSED = 'Not received yet?';

const pickDate = () => pickStart('vaccine_date');

beforeEach(() => {
  jest.setSystemTime(new Date(2026, 5, 15, 12));
  network.answer('GET vaccine', schedule);
  network.answer('GET phrs/2', { ...noor, phrVaccinations: [dose(9, '2026-05-17'), dose(8, '2026-05-16')] });
  network.answer('GET phrs/3', sami);
  return signIn({ phrs: [noor, sami] });
});

test.each([
  [13, 'HepB', 'BCG'],
  [14, 'HepB, BCG', 'Hexa'],
  [75, 'HepB, BCG, Hexa', undefined],
])('at %i days the previous vaccines are %s, and the next is %s', (age, previous, next) => {
  const found = divided([...schedule].reverse(), 'VaccinationRequired', age);
  expect([found.previous.map(({ drug }) => drug?.name).join(', '), found.next?.drug?.name]).toEqual([
    previous,
    next,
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
  network.answer('GET phrs/2', { ...noor, phrVaccinations: [dose(9, '2026-05-18')] });
  await press('vaccine_1_header');
  await pickDate();
  expect(network.sent('PUT phr-vaccinations/9')).toMatchObject([{ id: 9, taken_at: '2026-05-17' }]);
  await pass(1000);
  expect(screen.getByTestId('vaccine_1')).toHaveTextContent(/18-05-2026/);
  expect(tracked('Vaccine date added')).toEqual([]);
});

test("a notice's child gets the date; a refusal is said and leaves the row open", async () => {
  network.answer('POST phr-vaccinations', status(422, [{ message: 'Not that day' }]), { id: 9 });
  await showScreen(QVVaccinationBook, { notificationPhrID: '3', phr: noor });
  expect(screen.getByTestId('next_vaccine')).toHaveTextContent(/BCG.*pediatrician/);
  await press('vaccine_1_header');
  await press('Yes');
  await pickDate();
  expect(alertText()).toBe('Not that day');
  await pressBack();
  expect(tracked('Vaccine date added')).toEqual([]);

  network.answer('GET phrs/3', after(1000, { ...sami, phrVaccinations: [dose(10, '2026-06-15')] }));
  await pickDate();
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
});

test("while a child's record is late or unreadable, nothing is called received or missed", async () => {
  network.answer('GET phrs/3', after(1000, offline), sami);
  await showScreen(QVVaccinationBook, { phr: noor });
  await press('child_3');
  await pass(250);
  expect(screen.getByTestId('child_card')).toHaveTextContent(/Sami/);
  expect(screen.queryByTestId('vaccine_1')).toBeNull();
  await pass(1000);
  expect(screen.queryByTestId('vaccine_1')).toBeNull();
  await press('btn_connectionFailedRetry');
  expect(screen.getAllByText(MISSED)).toHaveLength(1);
});

test('a row that is opened while another is saved stays open', async () => {
  jest.setSystemTime(new Date(2026, 5, 30, 12));
  network.answer('POST phr-vaccinations', after(1000, { id: 10 }));
  await showScreen(QVVaccinationBook, { phr: sami });
  await press('vaccine_1_header');
  await press('Yes');
  await press('vaccine_date');
  await press('save_date');
  await press('vaccine_3_header');
  await pass(2000);
  expect(network.sent('POST phr-vaccinations')).toMatchObject([{ taken_at: '2026-06-30' }]);
  expect(within(screen.getByTestId('vaccine_1')).queryByText('Yes')).toBeNull();
  expect(within(screen.getByTestId('vaccine_3')).getByText('Yes')).toBeTruthy();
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
  const { refreshData } = (openScreens().at(-1)?.params ?? {}) as { refreshData: () => void };
  act(() => void store.dispatch(updatePhrs([noor, sami, lina])));
  act(refreshData);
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
