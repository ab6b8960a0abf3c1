import { courseOfPrescription } from '#/core/medicine/course';
import type { DrugReminder } from '#/core/records/reminders';
import {
  asPrescribed,
  asPrescribedSince,
  closeHours,
  dayToAwait,
  emptyEntry,
  emptyRow,
  entryOf,
  hourChosenTwice,
  hourInOtherPart,
  possibleBegins,
  willRing,
  withEnd,
} from './drugEntry';

const known = entryOf({
  qvo_drug_reminder_id: 2,
  name: 'Calmadol',
  drugReminderTimes: [{ qvo_drug_reminder_time_id: 20, time: '08:00:00', quantity: '5 ml' }],
});

test('an hour is the same however it is written', () => {
  const [saved = emptyRow()] = known.times;
  const at = (time: string) =>
    hourChosenTwice({
      ...known,
      times: [
        { ...saved, time: '8:00' },
        { ...saved, time },
      ],
    });
  expect([at('08:00:00'), at('20:00:00')]).toEqual(['08:00 AM', undefined]);
});

test.each([
  [['08:00', '20:00:00'], undefined],
  [
    ['09:00', '08:00'],
    ['08:00 AM', '09:00 AM'],
  ],
  [['06:00', '14:00', '22:00'], undefined],
  [['08:00', '13:00', '19:00'], undefined],
  [['08:00', '12:00', '20:00'], undefined],
  // The second was meant as 4 PM.
  [
    ['08:00', '04:00', '00:00'],
    ['12:00 midnight', '04:00 AM'],
  ],
  [['08:00', '14:00'], undefined],
  [
    ['23:00', '15:00', '01:00'],
    ['11:00 PM', '01:00 AM'],
  ],
  [['08:00'], undefined],
])('of the doses at %j, those much closer than the others are asked about', (hours, close) => {
  const times = hours.map((time) => ({ ...emptyRow(), time }));
  expect(closeHours({ ...known, times })).toEqual(close);
});

test.each([
  ['daily', '2026-03-05', ['8:00', '20:00'], true],
  ['daily', '2026-03-05', ['8:00'], false],
  ['daily', '2026-03-06', ['8:00'], true],
  ['weekly', '2026-03-10', ['8:00'], false],
  ['weekly', '2026-03-12', ['8:00'], true],
  ['monthly', '2026-03-05', ['8:00'], false],
  ['monthly', '2026-05-05', ['8:00'], true],
  ['daily', null, ['8:00'], true],
])('a new alarm, %s until %s at %j, still rings: %p', (frequency, end_date, hours, rings) => {
  jest.useFakeTimers({ now: new Date(2026, 2, 5, 10, 15) });
  const times = hours.map((time) => ({ ...emptyRow(), time }));
  expect(willRing({ ...known, frequency, end_date, times })).toBe(rings);
  // The evening's dose is none of a course that has ended in the morning.
  const lastDose = { at: new Date(2026, 2, 5, 8).valueOf(), days: 1 };
  if (end_date === '2026-03-05')
    expect(willRing({ ...known, frequency, end_date, times, lastDose })).toBe(false);
});

test.each([
  ['weekly', '2026-03-04', '19:00', '2026-03-11'],
  // Taken today, before its alarm was set.
  ['weekly', '2026-03-05', '19:00', '2026-03-12'],
  ['weekly', '2026-02-26', '19:00', undefined],
  // It rings a week from now.
  ['weekly', '2026-03-04', '08:00', undefined],
  ['every other day', '2026-03-04', '19:00', '2026-03-06'],
  ['every other day', '2026-03-03', '19:00', undefined],
  ['monthly', '2026-03-01', '19:00', '2026-04-01'],
  ['monthly', '2026-02-05', '19:00', undefined],
  ['twice a month', '2026-02-17', '19:00', '2026-03-19'],
  ['daily', '2026-03-04', '19:00', undefined],
])('of a medicine begun before, %s since %s at %s, the day to await is %s', (frequency, begun, time, day) => {
  jest.useFakeTimers({ now: new Date(2026, 2, 5, 10, 15) });
  const course = { days: 28, at: new Date(`${begun}T12:00`).valueOf() };
  const entry = { ...known, frequency, times: [{ ...emptyRow('1'), time }] };
  expect(dayToAwait({ ...entry, prescribed: { ...course, hasBegun: true } })?.format('YYYY-MM-DD')).toBe(day);
  expect(dayToAwait({ ...entry, prescribed: { ...course, hasBegun: false } })).toBeUndefined();
});

test.each([
  ['once a day from today', ['08:00'], '2026-03-05T07:00', true, '2026-03-07'],
  ['once a day from yesterday', ['08:00'], '2026-03-04T12:00', true, '2026-03-06'],
  ['once a day, and begins now', ['08:00'], '2026-03-05T07:00', false, '2026-03-08'],
  ['once a day from tonight', ['20:00'], '2026-03-05T07:00', undefined, '2026-03-07'],
  ['once a day, of which today may be one', ['08:00'], '2026-03-05T07:00', undefined, ''],
  ['twice a day from noon', ['08:00', '20:00'], '2026-03-04T12:00', true, '2026-03-07'],
  ['once a day, and was prescribed after that hour', ['08:00'], '2026-03-05T09:00', undefined, '2026-03-08'],
])('three days of a medicine that is taken %s', (_, hours, at, hasBegun, end) => {
  jest.useFakeTimers({ now: new Date(2026, 2, 5, 10, 15) });
  const times = hours.map((time) => ({ ...emptyRow('1'), time }));
  const prescribed = { days: 3, at: new Date(at).valueOf(), hasBegun };
  expect(withEnd({ ...known, frequency: 'daily', times, prescribed }).end_date).toBe(end);
});

test.each([
  ['at its prescription', 0, 10, '2026-01-07'],
  ['the day after', 1, 10, '2026-01-08'],
  ['two days later', 2, 10, '2026-01-09'],
  ['this morning', 3, 10, '2026-01-09'],
  ['tonight', 3, 21, '2026-01-10'],
])('of two doses a day for five days none is missing, begun %s', (_, place, hour, end) => {
  jest.useFakeTimers({ now: new Date(2026, 0, 5, hour) });
  const times = ['08:00', '20:00'].map((time) => ({ ...emptyRow('1'), time }));
  const prescribed = { days: 5, at: new Date(2026, 0, 2, 14).valueOf() };
  const since = possibleBegins(prescribed)[place];
  const answered = { ...prescribed, hasBegun: true, since };
  expect(withEnd({ ...known, frequency: 'daily', times, prescribed: answered }).end_date).toBe(end);
});

const ml = { dosage: '10', unit_of_dose: 'ml' };

test.each([
  ['becomes what the doctor has said', ml, '10 ml'],
  ['is asked for where the doctor has named no unit', { dosage: '10' }, ''],
  ['is asked for where the doctor’s can’t be compared with it', { dosage: '250', unit_of_dose: 'mg' }, ''],
  ['stays where the doctor has named none', { frequency: 'Once daily' }, '5 ml'],
  [
    'stands before what the doctor has written',
    { ...ml, special_instructions: 'With water' },
    '10 ml (With water)',
  ],
  [
    'is chosen anew where the doctor has written words alone',
    { special_instructions: 'يوم حبة ويوم نصف' },
    '',
  ],
  ['is chosen where those words may tell it', { ...ml, special_instructions: 'Then 5 ml' }, ''],
])('the quantity of a known alarm %s', (_, drug, quantity) => {
  const { times } = asPrescribed(known, courseOfPrescription(drug, {}));
  expect(times).toMatchObject([{ time: '08:00:00', quantity }]);
});

test('what is prescribed for twice a day needs one hour of an alarm beside that of the evening', () => {
  const course = courseOfPrescription({ dosage: '10', unit_of_dose: 'ml', frequency: 'Two times daily' }, {});
  const dose = { qvo_drug_reminder_time_id: 30, time: '20:00', quantity: '10 ml' };
  const evening = { qvo_drug_reminder_id: 3, drugReminderTimes: [dose] };
  const hoursBeside = (...others: DrugReminder[]) =>
    asPrescribedSince(known, [course], undefined, others).times.map(({ time }) => time);
  expect(hoursBeside({ ...evening, frequency: 'daily' })).toEqual(['08:00:00']);
  expect(hoursBeside({ ...evening, frequency: 'weekly' })).toEqual(['08:00:00', '']);
  expect(hoursBeside()).toEqual(['08:00:00', '']);
});

test.each([
  [
    ['Two times daily', 'Three times daily'],
    ['08:00:00', ''],
  ],
  [['Once daily', 'Two times daily'], ['08:00:00']],
])('an alarm has as many hours as each step of a new prescription: %j', (steps, hours) => {
  const courses = steps.map((frequency) => courseOfPrescription({ dosage: '25', frequency }, {}));
  expect(asPrescribedSince(known, courses).times.map(({ time }) => time)).toEqual(hours);
});

test('an alarm offers the insulin of the morning and that of the evening, each with its words', () => {
  const courses = ['20', '10'].map((dosage) =>
    courseOfPrescription(
      { dosage, unit_of_dose: 'units', special_instructions: '30 minutes before food' },
      {},
    ),
  );
  const { quantities } = asPrescribedSince({ ...known, name: 'Lantus' }, courses);
  // Never the words alone, which name no amount.
  expect(quantities?.filter(Boolean)).toEqual(
    ['20 units', '10 units'].flatMap((amount) => [`${amount} (30 minutes before food)`, amount]),
  );
});

test.each([
  ['the morning and the evening', ['20', '10']],
  ['as long as it takes', ['20']],
])('what is prescribed anew for %s does not end with the doses before, nor go on for life', (_, doses) => {
  const courses = doses.map((dosage) => courseOfPrescription({ dosage, unit_of_dose: 'ml' }, {}));
  const endOf = (end_date: string | null) => {
    return asPrescribedSince({ ...known, end_date }, courses).end_date;
  };
  expect([endOf('2026-03-08'), endOf(null)]).toEqual([undefined, null]);
});

test.each([
  [5, null, 5],
  // What a box holds may be of a medicine for life.
  [30, undefined, undefined],
])(
  'a medicine that is prescribed for %d days has the last day %j, and its course has %s',
  (duration, end_date, days) => {
    const entry = asPrescribed(
      { ...emptyEntry(), name: 'Cortimed' },
      { doses: [{ quantity: '4 tablets' }], duration },
    );
    expect([entry.end_date, entry.prescribed?.days]).toEqual([end_date, days]);
  },
);

test('an alarm that says how its amount changes takes up the new one', () => {
  const times = [{ ...emptyRow('5 ml, then 2 ml'), time: '08:00' }];
  expect(asPrescribed({ ...known, times }, courseOfPrescription(ml, {})).times[0]?.quantity).toBe('10 ml');
});

test.each([
  ['At morning', '20:00', '08:00 PM'],
  ['Every bedtime', '00:30', undefined],
])('a dose that is prescribed %s and set for %s is asked about: %j', (partOfDay, time, asked) => {
  expect(hourInOtherPart({ ...known, times: [{ ...emptyRow('1'), time }], partOfDay })?.[0]).toBe(asked);
});

test('prescribed tablets are a bare number, as the servers expect, and none of what is no tablet', () => {
  const quantityOf = (name: string, dosage: string) =>
    asPrescribed({ ...emptyEntry(), name }, courseOfPrescription({ dosage, unit_of_dose: 'tablets' }, {}))
      .times[0]?.quantity;
  expect(quantityOf('Calmadol', '2')).toBe('2');
  expect(quantityOf('Calmadol', '1-2')).toBe('1-2 tablets');
  expect(quantityOf('Calmadol syrup', '2')).toBe('2 tablets');
});

test.each([
  ['topical', 'a thin layer', 'a thin layer'],
  ['topical', undefined, 'asDirected'],
  ['oral', 'with water', 'with water'],
  ['oral', undefined, ''],
])(
  'without an amount, %s, %s, the alarm offers "%s"',
  (route_of_administration, special_instructions, quantity) => {
    const drug = { frequency: 'Once daily', route_of_administration, special_instructions };
    expect(asPrescribed(emptyEntry(), courseOfPrescription(drug, {})).times).toMatchObject([{ quantity }]);
  },
);

test.each([
  [['08:00', '14:00', '20:00'], 'Two times daily', ['08:00', '20:00']],
  [['00:00', '06:00', '12:00', '18:00'], 'Two times daily', ['00:00', '12:00']],
  [['08:00', '20:00'], 'Three times daily', ['08:00', '20:00', '']],
  [['08:00', '21:00'], 'Every bedtime', ['21:00']],
  [['08:00'], 'At evening', ['']],
  [['08:00'], 'Four-six times daily', ['08:00', '', '', '']],
])('of doses at %j, %s leaves %j', (hours, frequency, left) => {
  const times = hours.map((time) => ({ ...emptyRow('1'), time }));
  const { times: rows } = asPrescribed({ ...known, times }, courseOfPrescription({ frequency }, {}));
  expect(rows.map(({ time }) => time)).toEqual(left);
});
