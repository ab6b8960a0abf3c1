import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { noteChange } from '#/core/service/ledger';
import { openScreens, pass, signIn } from '#/testing/app';
import { type Answer, after, network, offline, type SentRequest, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { QVTracker } from './QVTracker';

const READINGS = 'GET phr-lab-results';
const LAB = 'filter[qvo_lab.qvo_lab_id]';
const FROM = 'filter[qvo_phr_lab_result.created_at][gte]';
const TO = 'filter[qvo_phr_lab_result.created_at][lte]';
const TAG = 'filter[qvo_phr_lab_result.condition_tag_id]';

const tags = [
  { tag_id: 1, tag_name: 'Fasting' },
  { tag_id: 2, tag_name: 'After a meal' },
];
const pressure = { qvo_lab_id: 345, name: 'Pressure', labUnit: { unit: 'mmHg' } };
const sugar = { qvo_lab_id: 302, name: 'Sugar', labUnit: { unit: 'mmol/L' }, conditionTags: tags };
const weight = { qvo_lab_id: 304, name: 'Weight', labUnit: { unit: 'kg' } };

const reading = (
  id: number,
  result: string,
  day: string,
  readingMessage: string | null = 'normal',
  time = '09:05',
) => ({
  qvo_phr_lab_result_id: id,
  result,
  unit: 'mmol/L',
  created_at: `2026-03-${day} ${time}:00`,
  readingMessage,
});
const measuredIn = (unit: string, readings: object[]) => readings.map((one) => ({ ...one, unit }));
/** At half past one at night the servers still have the day before. */
const atNight = (id: number, result: string, dayBefore: string) =>
  reading(id, result, dayBefore, 'normal', '22:30');
const twoDays = [reading(3, '6.9', '10'), atNight(2, '8', '09'), reading(1, '7.4', '08')];

const ofChart = () => network.sent(READINGS).filter((query) => query?.[FROM]);
const points = () => screen.queryAllByTestId('chart_point').map(({ props }) => props.accessibilityLabel);
const choose = (filter: object) => act(() => events.emit('onPeriodChange', { ...filter, filtration: true }));

/** The lists all get `listed`; the chart gets its answers in turn. */
async function open(labs: object[], listed: Answer, ...charted: Answer[]) {
  network.answer('GET labs', labs);
  network.answer(READINGS, (request: SentRequest) => {
    const answer = request.data?.[FROM] ? (charted.shift() ?? []) : listed;
    return typeof answer === 'function' ? answer(request) : answer;
  });
  await showScreen(QVTracker, { phrId: 14 });
  await pass();
}

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 10, 23, 30));
  await signIn();
});

test('every tracker is read once for the person, and the second one shows first', async () => {
  const listed = ({ data }: SentRequest) =>
    data?.[LAB] === '345' ? measuredIn('mmHg', [reading(9, '120/80', '10'), reading(8, '130/85', '09')]) : [];
  await open([pressure, sugar], listed);
  expect(screen.getByText('Sugar readings')).toBeOnTheScreen();

  await press('Pressure');
  expect(screen.getByTestId('latest_reading')).toHaveTextContent(/120 \/ 80.mmHgNormal/);
  expect(screen.getByTestId('reading')).toHaveTextContent(/130 \/ 85.mmHg.12:05..2026-03-09/);
  const common = {
    'filter[phr.phr_id]': '14',
    [FROM]: '',
    [TO]: '2026-03-11',
    sort: '-qvo_phr_lab_result_id',
  };
  expect(network.sent(READINGS)).toEqual(
    ['345', '302'].map((id) => ({ ...common, [LAB]: id, expand: 'readingMessage,conditionTag' })),
  );

  await press('Add a reading');
  expect(openScreens().at(-1)).toMatchObject({ params: { phrId: 14, qvo_lab_id: 345, unit: 'mmHg' } });
});

test('an older result that is entered today keeps its day, and one without a unit stays out', async () => {
  const old = { ...reading(4, '11', '10'), lab_date: '2025-11-27', conditionTag: tags[0] };
  await open([sugar], [{ ...reading(5, '45', '10'), unit: '' }, old, ...twoDays]);
  expect(screen.getByTestId('latest_reading')).toHaveTextContent(/^.6\.9/);
  expect(screen.getAllByTestId('reading').at(-1)).toHaveTextContent(/^.11.mmol\/LFasting.2025-11-27/);
  expect(screen.queryByText(/45/)).toBeNull();
});

test.each([
  [weight, 'controlled', /kgNormal$/, '#2FB146'],
  [weight, 'up normal', /kgAbove normal$/, '#D92020'],
  [weight, 'warning', /kgWarning$/, '#D92020'],
  [weight, 'a new word', /kg$/, '#171725'],
  [weight, null, /kg$/, '#171725'],
  [pressure, 'elevated', /Elevated$/, '#984795'],
  [pressure, 'Prehypertension', /Prehypertension$/, '#D92020'],
  [pressure, 'High BP - stage 1', /stage 1$/, '#D92020'],
])('the only reading of the only tracker (%#) is marked %s', async (lab, message, text, color) => {
  await open([lab], measuredIn(lab.labUnit.unit, [reading(1, '77', '10', message)]));
  expect(screen.getByTestId('latest_reading')).toHaveTextContent(text);
  expect(screen.getByText(/77/)).toHaveStyle({ color });
  expect([screen.queryByText('Previous readings'), ofChart()]).toEqual([null, []]);
});

test('readings that could not be read are not called none, and can be asked for again', async () => {
  await open([weight], offline);
  expect(alertText()).toBeDefined();
  expect(screen.queryByText('Weight readings')).toBeNull();

  network.answer(READINGS, []);
  await press('alert_action_0');
  await pass(500);
  await press('connectionFailedRetry');
  expect(screen.getByText('Weight readings')).toBeOnTheScreen();
});

test('the chart follows the filter, whichever answer comes last, and goes back to its week', async () => {
  const around = [atNight(6, '9.9', '03'), reading(5, '9.1', '02')];
  await open([sugar], twoDays, twoDays, after(3000, twoDays), around, twoDays);
  expect(screen.getByText('4 Mar - 11 Mar')).toBeOnTheScreen();
  expect(points()).toEqual(['2026-03-08: 7.4 mmol/L', '2026-03-10: 6.9 mmol/L']);

  choose({ from: '2026-02-20' });
  expect(screen.getByText('Fasting')).toBeOnTheScreen();
  choose({ from: '2026-03-01', to: '2026-03-03', tag_id: 2 });
  await pass(3000);
  expect(points()).toEqual(['2026-03-02: 9.1 mmol/L']);

  await press('Remove filter');
  expect(ofChart().map((query) => [query?.[FROM], query?.[TO], query?.[TAG]])).toEqual([
    ['2026-03-03', '2026-03-12', '1'],
    ['2026-02-19', '2026-03-12', '1'],
    ['2026-02-28', '2026-03-04', '2'],
    ['2026-03-03', '2026-03-12', '1'],
  ]);
});

test('the chart has the days of every page, and a failed reload leaves them to be pressed', async () => {
  const page = (rows: object[]) => status(200, measuredIn('kg', rows), { 'x-pagination-total-count': '3' });
  await open(
    [weight],
    measuredIn('kg', twoDays.slice(1)),
    page(twoDays.slice(0, 2)),
    page(twoDays.slice(2)),
    offline,
  );
  expect(ofChart().map((query) => [query?.page, query?.[TAG]])).toEqual([
    [undefined, undefined],
    ['2', undefined],
  ]);

  act(() => noteChange(['readings']));
  await pass(500);
  expect(points()).toHaveLength(2);
  const day = '2026-03-10: 6.9 kg';
  await press(day);
  await pressBack();
  await pass(1000);
  await press(day);
  const [newest, earlier] = screen.getAllByTestId('reading').slice(-2);
  expect(newest).toHaveTextContent(/^.6\.9.kg/);
  expect(earlier).toHaveTextContent(/^.8.kg/);
});

test('a period of which only the last day is chosen is the week before it', async () => {
  await open([sugar], twoDays, twoDays, twoDays);
  choose({ to: '2026-03-08' });
  await pass();
  expect(screen.getByText('2 Mar - 8 Mar')).toBeOnTheScreen();
  expect(points()).toEqual(['2026-03-08: 7.4 mmol/L']);
});
