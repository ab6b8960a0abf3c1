import { screen } from '@testing-library/react-native';
import { courseOfReminder, dosesText } from '#/core/medicine/course';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { formatDate, isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { permissions } from '#/platform/permissions';
import { handOn, pass, signIn } from '#/testing/app';
import { network, offline, type SentRequest, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { keepAnswer } from '../answers';
import { deleteReminder, readReminders } from '../readReminders';
import { askAboutEnded } from '../shared/askAboutEnded';
import { doseNotice } from '../shared/doseNotice';
import { followAlarms } from '../shared/followAlarms';
import { remindedMedicine } from '../shared/sameMedicine';
import { type DoseRow, emptyEntry, entryOf, firstMissing, givenTo } from './drugEntry';
import { addReminder, reminderEditor } from './saveReminder';
import { isWanted } from './secondAlarm';

const morning = { qvo_drug_reminder_time_id: 1, time: '8:00', quantity: '1' };
const evening = { qvo_drug_reminder_time_id: 2, time: '20:00:00', quantity: '2' };
const noon = { time: '12:00:00', quantity: '0.5' };
const item: DrugReminder = {
  qvo_drug_reminder_id: 9,
  phr_id: 3,
  name: 'Folina',
  frequency: 'daily',
  end_date: '2029-05-01',
  drugReminderTimes: [morning, evening],
};

type Shape = Pick<DrugReminder, 'name' | 'frequency' | 'end_date'> & { time: string; quantity: string };

const withRows = (...rows: Omit<DoseRow, 'key'>[]) => ({
  ...entryOf(item),
  times: rows.map((row) => ({ ...row, key: 'a' })),
});
/** What was changed. */
const sent = () =>
  network
    .operations()
    .filter((operation) => /^(?!GET).*drug-reminders/.test(operation))
    .map((operation) => operation.replace('drug-reminders/', ''));

beforeEach(async () => {
  await signIn();
  network.answer('GET drug-reminders', [item]);
  network.answer('GET drug-commercials/search', []);
  network.answer('GET drugs/search', []);
  network.answer('POST drug-reminders/create-time', status(201, { qvo_drug_reminder_time_id: 7 }));
  network.answer('PUT drug-reminders/update-time/{id}', {});
  network.answer('DELETE drug-reminders/delete-time/{id}', status(204));
  network.answer('PUT drug-reminders/9', {});
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [] });
});

test.each([
  ['nothing', entryOf(item), []],
  ['a time chosen as it was', withRows({ ...morning, time: '08:00:00' }, evening), []],
  ['a row removed and entered again', withRows(morning, { time: '20:00:00', quantity: '2' }), []],
  [
    'two rows',
    withRows({ ...morning, quantity: '3' }, { ...evening, ...noon }),
    ['PUT update-time/1', 'PUT update-time/2'],
  ],
  [
    'a second dose like the first',
    withRows(morning, evening, { time: '08:00:00', quantity: '1' }),
    ['POST create-time'],
  ],
  [
    'a dose that was deleted and entered anew at another hour',
    withRows({ ...evening, qvo_drug_reminder_time_id: undefined, time: '22:00:00' }),
    ['PUT update-time/2', 'DELETE delete-time/1'],
  ],
  [
    'the morning’s dose for another in the evening',
    withRows(evening, { time: '23:00:00', quantity: '1' }),
    ['POST create-time', 'DELETE delete-time/1'],
  ],
  ['the end date', { ...entryOf(item), end_date: '2030-01-01' }, ['PUT 9']],
])('a change of %s', async (_, entry, expected) => {
  expect(await reminderEditor(item)(entry)).toBe(true);
  expect(sent()).toEqual(expected);
});

test('each dose gets its own hour and quantity', async () => {
  await reminderEditor(item)(withRows({ ...morning, quantity: '3' }, { ...evening, ...noon }));
  expect([1, 2].map((id) => network.sent(`PUT drug-reminders/update-time/${id}`))).toMatchObject([
    [{ time: '8:00', quantity: '3' }],
    [{ time: '12:00:00', quantity: '0.5' }],
  ]);
});

test('another change leaves the last day as it is', async () => {
  await reminderEditor(item)({ ...entryOf(item), frequency: 'weekly' });
  expect(network.sent('PUT drug-reminders/9')).toMatchObject([
    { phr_id: 3, frequency: 'weekly', end_date: '2029-05-01' },
  ]);
});

test('after a refusal only what still differs is sent, and nothing while that is not known', async () => {
  network.answer('DELETE drug-reminders/delete-time/2', status(403), status(204));
  const halfSaved = { ...item, drugReminderTimes: [{ ...morning, ...noon }, evening] };
  network.answer('GET drug-reminders', [item], offline, [halfSaved]);
  const save = reminderEditor(item);
  const entry = withRows({ ...morning, ...noon });

  await show();
  expect(await save(entry)).toBe(false);
  await pass(500);
  expect(alertText()).toMatch(/^Only a part of this change was saved/);
  expect([await save(entry), await save(entry)]).toEqual([false, true]);
  expect(sent()).toEqual(['PUT update-time/1', 'DELETE delete-time/2', 'DELETE delete-time/2']);
});

test('nothing is left to save of a reminder that another phone has deleted', async () => {
  network.answer('GET drug-reminders', []);
  await show();
  expect(await reminderEditor(item)(withRows({ ...morning, quantity: '3' }, evening))).toBe(true);
  await pass(500);
  expect(alertText()).toBeDefined();
  expect(sent()).toEqual([]);
});

test.each([
  [
    'old dose over that of another phone',
    { drugReminderTimes: [morning, { ...evening, quantity: '0.5' }] },
    /08:00 PM · 0\.5 tablets/,
  ],
  ['dose of another medicine over that which has its alarm now', { name: 'Digoxin' }, /Digoxin/],
])('a form that stood open puts no %s', async (_, change, says) => {
  const changed = { ...item, ...change };
  network.answer('GET drug-reminders', [changed]);
  await show();
  const start = jest.fn();
  expect(await reminderEditor(item, start)(withRows({ ...morning, time: '9:00' }, evening))).toBe(false);
  await pass(500);
  expect(alertText()).toMatch(says);
  expect(sent()).toEqual([]);
  expect(start).toHaveBeenCalledWith(changed);
});

test.each([
  ['a corrected dose changes the reminder that had arrived', 'Folina', true, ['PUT update-time/1']],
  ['another drug is not called added, and then is', 'Digoxin', false, []],
])('after a lost answer %s', async (_, name, isAdded, changes) => {
  const arrived = { ...item, drugReminderTimes: [morning] };
  network.answer('POST drug-reminders', offline, status(201, { qvo_drug_reminder_id: 10 }));
  network.answer('GET drug-reminders', offline, [arrived]);
  expect(await addReminder(entryOf(arrived), 3)).toBe(false);

  const next = { ...entryOf(arrived), name, times: [{ key: 'a', time: '8:00', quantity: '3' }] };
  expect(await addReminder(next, 3)).toBe(isAdded);
  expect(sent().filter((one) => one.includes('-time'))).toEqual(changes);
  if (!isAdded) expect(await addReminder(next, 3)).toBe(true);
});

test.each([
  ['weekly', 10, 'The next dose is on Thursday 12\u00A0March'],
  ['weekly', 7, undefined],
  [
    'daily',
    10,
    "Today's dose will not ring, as its time has passed: 08:00 AM. If it has not been taken yet, no reminder will come for it.",
  ],
  // Nobody who sets it in the evening waits for that of the morning.
  ['daily', 18, undefined],
  ['daily', 7, undefined],
])('a new alarm at eight, %s and set at %d, says when it rings first', async (frequency, hour, said) => {
  jest.setSystemTime(new Date(2026, 2, 5, hour));
  const added = { ...item, qvo_drug_reminder_id: 10, frequency, drugReminderTimes: [morning] };
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 10 });
  network.answer('GET drug-reminders', [{ ...added, next_reminder: '2026-03-05' }]);
  await show();
  await addReminder({ ...entryOf(added), name: 'Digoxin' }, 3);
  await pass(500);
  expect(alertText()?.match(/(The next|Today's) dose.*/)?.[0]).toBe(said);
});

test('a reminder keeps its name in the other language and its drug, until another is chosen', async () => {
  const drugCommercial = { name_ar: 'فولينا', name_en: 'Folina' };
  const syrup = {
    ...{ ...item, name: 'فولينا', drug_commercial_id: 7, drugCommercial },
    drugReminderTimes: [{ ...morning, quantity: '5 ml' }],
  };
  network.answer('GET drug-reminders', [syrup]);
  const entry = entryOf(syrup);
  expect(entry.name).toBe('Folina');
  await reminderEditor(syrup)({ ...entry, times: [{ ...morning, key: 'a', quantity: '10 ml' }] });
  expect(sent()).toEqual(['PUT update-time/1']);

  await reminderEditor(syrup)({ ...entry, frequency: 'weekly' });
  await reminderEditor(syrup)({ ...entry, name: 'Folina Plus', drugId: null });
  expect(network.sent('PUT drug-reminders/9')).toMatchObject([
    { name: 'فولينا', drug_commercial_id: 7 },
    { name: 'Folina Plus', drug_commercial_id: null },
  ]);
});

describe('the record, which doctors read', () => {
  const halved = { ...item, drugReminderTimes: [{ ...morning, quantity: '0.5' }] };
  // Another day has an alarm of its own.
  const second = {
    ...item,
    qvo_drug_reminder_id: 10,
    drugReminderTimes: [{ ...evening, quantity: '5' }],
  };
  const other = { ...item, qvo_drug_reminder_id: 11, name: 'Digoxin' };
  const doses = '08:00 AM · 0.5 tablets each time · Daily\n08:00 PM · 5 tablets each time · Daily';

  beforeEach(async () => {
    const phrDrugs = [
      { phr_drug_id: 7, drug_name: 'Digoxin', note: 'One at noon' },
      { phr_drug_id: 8, drug_name: 'Folina', note: '07:00 AM · 2 tablets each time\nOn an empty stomach' },
    ];
    network.answer('GET phrs/3', { phr_id: 3, phrDrugs });
    network.answer('POST phr-drugs', status(201, { phr_drug_id: 9 }));
    network.answer('POST drug-reminders', { qvo_drug_reminder_id: 10 });
    network.answer('DELETE phr-drugs/{id}', status(204));
    await show();
  });

  test.each([
    [
      'a dose that was changed',
      [item],
      () => reminderEditor(item)(withRows({ ...morning, quantity: '0.5' })),
    ],
    [
      'a dose that was moved past noon',
      [item],
      () => reminderEditor(item)(withRows({ ...morning, time: '13:00' }, evening)),
    ],
    ['a second alarm', undefined, () => addReminder(entryOf(second), 3)],
    ['a first alarm with another dose', [halved, other], () => addReminder(entryOf(halved), 3)],
    ['one was deleted', undefined, () => followAlarms(3, remindedMedicine(item))],
  ])('gets the doses of all alarms after %s, and keeps what else it says', async (_, before, change) => {
    const now = [halved, second, other];
    network.answer('GET drug-reminders', before ?? now, now);
    await change();
    await pass(500);
    expect(alertText()).toContain('On an empty stomach');
    await press('Update record');
    await pass(500);
    const note = `${doses}\nFormerly: On an empty stomach`;
    expect(network.sent('POST phr-drugs')).toMatchObject([{ phr_id: 3, drug_name: 'Folina', note }]);
    expect(network.operations().at(-1)).toBe('DELETE phr-drugs/8');
  });

  test.each([
    ['Still right: add the times to it', '40 mg in the morning'],
    ['No longer right: mark it as former', 'Formerly: 40 mg in the morning'],
  ])("keeps a strength that a first alarm in tablets needn't contradict: %s", async (answer, kept) => {
    const phrDrugs = [
      { phr_drug_id: 7, drug_name: 'Digoxin', note: 'One at noon' },
      { phr_drug_id: 8, drug_name: 'Folina', note: '40 mg in the morning' },
    ];
    network.answer('GET phrs/3', { phr_id: 3, phrDrugs });
    network.answer('GET drug-reminders', [halved, other]);
    await addReminder(entryOf(halved), 3);
    await pass(500);
    expect(alertText()).toContain('The medical record says: “40 mg in the morning”. Does that still hold?');
    await press(answer);
    await pass(500);
    const note = `08:00 AM · 0.5 tablets each time · Daily\n${kept}`;
    expect(network.sent('POST phr-drugs')).toMatchObject([{ phr_id: 3, drug_name: 'Folina', note }]);
    expect(network.operations().at(-1)).toBe('DELETE phr-drugs/8');
  });

  test('is asked about again after a failure, and names no medicine twice', async () => {
    network.answer('GET drug-reminders', [item], [halved, other]);
    network.answer('DELETE phr-drugs/{id}', status(422, [{ message: 'Not now' }]), status(204));
    await reminderEditor(item)(withRows({ ...morning, quantity: '0.5' }));
    await pass(500);
    await press('Update record');
    await pass(500);
    expect(alertText()).toBe('Not now');
    const [sent] = network.sent('POST phr-drugs') as [{ note: string }];
    const drug_name = 'Folina';
    network.answer('GET phrs/3', {
      phr_id: 3,
      phrDrugs: [
        { phr_drug_id: 8, drug_name },
        { phr_drug_id: 9, drug_name, note: sent.note },
      ],
    });
    await press('OK');
    await pass(500);
    await press('Update record');
    await pass(500);
    expect(network.sent('POST phr-drugs')).toHaveLength(1);
    expect(network.operations().filter((one) => one === 'DELETE phr-drugs/8')).toHaveLength(2);
    expect(alertText()).toBeUndefined();
  });

  test('is asked about after the last dose of a course that is ended today, and not while that is to come', async () => {
    jest.setSystemTime(new Date(2026, 2, 5, 12));
    const ended = { ...item, end_date: isoDay() };
    network.answer('GET drug-reminders', [item, other], [ended, other]);
    await reminderEditor(item)(entryOf(ended));
    await pass(500);
    expect(alertText()).toContain('Next dose: Today 08:00 PM');
    // The morning's was taken, and is another one.
    expect(alertText()).not.toMatch(/Delete Folina|do not take it/);
    await press('No');
    jest.setSystemTime(new Date(2026, 2, 5, 20, 5));
    keepAnswer('drugReminders', '9/2/2026-03-05', { at: Date.now(), isDone: true });
    askAboutEnded();
    await pass(500);
    expect(alertText()).toMatch(/^Folina: the alarm ended on Thursday/);
  });

  test.each([
    ['No longer taken: delete it there', ['DELETE phr-drugs/8'], undefined],
    ['Close', [], /^Folina: the alarm ended on Thursday/],
  ])(
    "loses a medicine that was stopped after its last dose by the member's word alone: %s",
    async (answer, deleted, asked) => {
      jest.setSystemTime(new Date(2026, 2, 5, 21));
      keepAnswer('drugReminders', '9/2/2026-03-05', { at: Date.now(), isDone: true });
      const ended = { ...item, end_date: isoDay() };
      network.answer('GET drug-reminders', [item], [ended, other]);
      await reminderEditor(item)(entryOf(ended));
      await pass(500);
      expect(alertText()).toContain('Delete Folina from the medical record?');
      await press(answer);
      expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual(deleted);
      askAboutEnded();
      await pass(2000);
      if (asked) expect(alertText()).toMatch(asked);
      else expect(alertText()).toBeUndefined();
    },
  );

  test('has a stronger tablet in place of the old one', async () => {
    const weak = { ...item, name: 'Folina 2.5', end_date: null };
    const strong = { ...weak, name: 'Folina 5' };
    const phrDrugs = [
      { phr_drug_id: 7, drug_name: 'Digoxin 5' },
      { phr_drug_id: 8, drug_name: 'Folina 2.5' },
    ];
    network.answer('GET phrs/3', { phr_id: 3, phrDrugs });
    network.answer('GET drug-reminders', [weak, other], [strong, other]);
    await reminderEditor(weak)({ ...entryOf(weak), name: strong.name });
    await pass(500);
    expect(alertText()).toContain('still says: “Folina 2.5”');
    await press('Update record');
    await pass(500);
    expect(network.sent('POST phr-drugs')).toMatchObject([{ phr_id: 3, drug_name: 'Folina 5' }]);
    expect(network.operations().at(-1)).toBe('DELETE phr-drugs/8');
  });

  test.each(['2029-05-01', '2026-03-01'])(
    'gets the new end of a course until %s, and keeps its dose',
    async (end_date) => {
      const course = { ...item, end_date };
      const note =
        '08:00 AM · 1 tablet each time · Daily\n08:00 PM · 2 tablets each time · Daily\nOn an empty stomach';
      const drug_name = `Folina · Until ${formatDate(end_date, 'D MMMM YYYY')}`;
      network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [{ phr_drug_id: 8, drug_name, note }] });
      network.answer('GET drug-reminders', [course], [{ ...item, end_date: '2030-01-02' }, other]);
      await reminderEditor(course)({ ...entryOf(item), end_date: '2030-01-02' });
      await pass(500);
      expect(alertText()).toMatch(/still says: “Until 1 Ma/);
      await press('Update record');
      await pass(500);
      expect(network.sent('POST phr-drugs')).toMatchObject([
        { drug_name: 'Folina · Until 2 January 2030', note },
      ]);
      expect(network.operations().at(-1)).toBe('DELETE phr-drugs/8');
    },
  );

  test.each([
    ['has the name alone', 'Folina'],
    ['was filled in from a prescription', 'Folina · Duration: 7 days · Prescribed on 1 March 2026'],
  ])('gets the dose where it %s', async (_, drug_name) => {
    network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [{ phr_drug_id: 8, drug_name }] });
    await addReminder(entryOf(item), 3);
    await pass(500);
    expect(alertText()).toContain("doesn't tell doctors the dose");
    await press('Update record');
    await pass(500);
    const note = '08:00 AM · 1 tablet each time · Daily\n08:00 PM · 2 tablets each time · Daily';
    expect(network.sent('POST phr-drugs')).toMatchObject([{ phr_id: 3, drug_name, note }]);
  });

  test('keeps a medicine whose dose is changed on the last day of its course', async () => {
    const end_date = isoDay();
    network.answer('GET drug-reminders', [{ ...item, end_date }], [{ ...halved, end_date }, other]);
    await reminderEditor({ ...item, end_date })({
      ...withRows({ ...morning, quantity: '0.5' }),
      end_date,
    });
    await pass(500);
    expect(alertText()).toContain('The medical record still says');
  });

  test('that has a medicine without its strength gets each of the two in which it is taken', async () => {
    const [weak, strong] = [
      { ...halved, name: 'Folina 2.5', end_date: null },
      { ...second, name: 'Folina 5', end_date: null },
    ];
    const changed = { ...weak, drugReminderTimes: [{ ...morning, quantity: '2' }] };
    network.answer('GET drug-reminders', [weak, strong, other], [changed, strong, other]);
    await reminderEditor(weak)(entryOf(changed));
    await pass(500);
    await press('Update record');
    await pass(500);
    expect(network.sent('POST phr-drugs')).toMatchObject([
      { drug_name: 'Folina 5', note: '08:00 PM · 5 tablets each time · Daily' },
      { drug_name: 'Folina 2.5', note: expect.stringContaining('08:00 AM · 2 tablets each time · Daily') },
    ]);
    expect(network.operations().at(-1)).toBe('DELETE phr-drugs/8');
  });

  test("loses the evening's dose that is taken no longer", async () => {
    const note = '08:00 AM · 1 tablet each time · Daily\n08:00 PM · 2 tablets each time · Daily\nSince May';
    network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [{ phr_drug_id: 8, drug_name: 'Folina', note }] });
    network.answer('GET drug-reminders', [item], [{ ...item, drugReminderTimes: [morning] }]);
    await reminderEditor(item)(withRows(morning));
    await pass(500);
    await press('Update record');
    await pass(500);
    expect(network.sent('POST phr-drugs')).toMatchObject([
      { note: '08:00 AM · 1 tablet each time · Daily\nFormerly: Since May' },
    ]);
  });

  test.each([
    ['another hour', () => reminderEditor(item)(withRows({ ...morning, time: '9:00' }, evening)), undefined],
    [
      'a first alarm that rings as it says',
      () => addReminder(entryOf(item), 3),
      '08:00 AM · 1 tablet each time · Daily\n08:00 PM · 2 tablets each time · Daily\nOn an empty stomach',
    ],
  ])('stays as it is after %s', async (_, change, note) => {
    if (note) network.answer('GET phrs/3', { phrDrugs: [{ phr_drug_id: 8, drug_name: 'Folina', note }] });
    await change();
    await pass(500);
    expect(alertText()).not.toContain('record');
  });
});

const daysFromNow = (days: number) => isoDay(Date.now() + days * 24 * 60 * 60 * 1000);

test.each([
  ['every other day to daily, beside that of the other days', true, { frequency: 'daily' }, {}],
  ['the morning to the hour of another', true, { time: '21:00' }, { time: '21:00', frequency: 'daily' }],
  ['the morning to shortly before another', true, { time: '20:00' }, { time: '21:00', frequency: 'daily' }],
  ['one hour of the morning to another', false, { time: '9:00' }, { time: '21:00', frequency: 'daily' }],
  ['an hour by a little, where both ring', false, { time: '8:30' }, { frequency: 'daily' }],
  ['a dose, where both ring', false, { quantity: '2' }, { frequency: 'daily' }],
  ['the spelling, where both ring', false, { name: 'Warfar 5' }, { frequency: 'daily' }],
  ['the last day, where both ring', false, { end_date: null }, { frequency: 'daily' }],
  ['the last day of an ended one', true, { end_date: null }, { frequency: 'daily' }, -1],
  ['the last day of an ended one, beside another hour', false, { end_date: null }, { time: '21:00' }, -1],
  [
    'the last day of an ended one, beside another strength at another hour',
    true,
    { end_date: null },
    { name: 'Warfarr 3', time: '21:00' },
    -1,
  ],
] as [string, boolean, Partial<Shape>, Partial<Shape>, number?][])(
  'whoever changes %s is asked whether both are to ring: %s',
  async (_, isAsked, change, other, endsIn = 9) => {
    const [today, tomorrow] = [daysFromNow(0), daysFromNow(1)];
    const ofShape = (id: number, shape: Partial<Shape>, next_reminder: string): DrugReminder => {
      const { time = '8:00', quantity = '1', ...rest } = shape;
      return {
        ...{ qvo_drug_reminder_id: id, phr_id: 3, name: 'Warfarr 5', frequency: 'every other day' },
        ...{ next_reminder, end_date: null, ...rest },
        drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time, quantity }],
      };
    };
    const own = ofShape(1, { end_date: daysFromNow(endsIn) }, today);
    network.answer('GET drug-reminders', [own, ofShape(2, other, tomorrow)]);
    await show();
    const answer = isWanted(entryOf(ofShape(1, { end_date: own.end_date, ...change }, today)), 3, own);
    await pass(500);
    expect(alertText() ?? '').toMatch(isAsked ? /^Another alarm rings for Warfarr.*both ring/s : /^$/);
    if (isAsked) await press('Back');
    expect(await answer).toBe(!isAsked);
  },
);

test.each([
  ['one tablet is twice as much', 'Levar 500', '1', true],
  ['as many milligrams are the same dose', 'Levar 500', '250 mg', false],
  ['another medicine has strengths of its own', 'Folina 5', '1', false],
])('whoever changes the name of an alarm for Levar 250 reads where %s', async (_, name, quantity, isTold) => {
  const known = { ...item, name: 'Levar 250', drugReminderTimes: [{ ...morning, quantity }] };
  network.answer('GET drug-reminders', [known]);
  await show();
  await reminderEditor(known)({ ...entryOf(known), name });
  await pass(500);
  expect(alertText()).toMatch(/Rings no more: .?Levar 250/);
  expect(/strength has changed from .?250.? to .?500/.test(alertText() ?? '')).toBe(isTold);
});

test('a medicine with an alarm for each weekday shows all of them before it gets another', async () => {
  const on = (id: number, quantity: string) => ({
    ...{ ...item, qvo_drug_reminder_id: id, name: 'Warfar', frequency: 'weekly' },
    drugReminderTimes: [{ ...morning, quantity }],
  });
  network.answer('GET drug-reminders', [on(1, '5 mg'), on(2, '2.5 mg')]);
  await show();
  isWanted({ ...emptyEntry(), name: 'Warfar' }, 3);
  await pass(500);
  // Who enters the next step of a dose that is lessened reads that it would ring at once.
  expect(alertText()).toMatch(/both ring/);
  for (const dose of [/ 5 mg.* Until 1 May 2029$/, / 2\.5 mg/])
    expect(screen.getByText(dose)).toBeOnTheScreen();
});

test.each([
  ['a new box of another brand', 'Comad'],
  ['a medicine that is named after its substance', 'وارفارين'],
  ['the same, as it is heard', 'ورفرين 5'],
  ['a box with its salt and its maker', 'وارفارين صوديوم فارما 5'],
  ['a tablet that holds it beside another substance', 'Comboval (Aspirin + Warfarin)'],
])('%s is asked about where the old one rings', async (_, name) => {
  const brands = [
    { id: 1, name_en: 'Folina', drug: { id: 5 } },
    { id: 2, name_en: 'Warfar', drug: { id: 6 } },
    { id: 3, name_en: 'Comad', drug: { id: 6 } },
  ];
  network.answer('GET drug-reminders', [item, { ...item, qvo_drug_reminder_id: 10, name: 'Warfar' }]);
  network.answer('GET drug-commercials/search', brands);
  const substances = [
    { id: 5, name_ar: 'حمض الفوليك', name_en: 'Folic acid' },
    { id: 6, name_ar: 'وارفارين', name_en: 'Warfarin' },
  ];
  // It is found by its letters alone.
  network.answer('GET drugs/search', ({ data }: SentRequest) =>
    substances.filter(({ name_ar, name_en }) => `${name_ar} ${name_en}`.includes(String(data?.q))),
  );
  await show();
  isWanted({ ...emptyEntry(), name }, 3);
  await pass(500);
  expect(alertText()).toMatch(/^Warfar has a reminder, and contains the same substance/);
});

test.each([
  ['Paracetamol 500', 'Calmadol (paracetamol)', true],
  ['Valsartan', 'Valsamed (Amlodipine 5 mg/Valsartan 160 mg)', true],
  ['Amlovar (Amlodipine)', 'Amlodipine + Valsartan 5/160 mg', true],
  ['Levothyroxine 50', 'Thyrocal (Levothyroxine sodium)', true],
  ['Amlodipine besilate 5 mg', 'Amlovar (Amlodipine)', true],
  ['Salinda (Sodium chloride)', 'Depavar (Sodium valproate)', false],
  ['Depavar (Valproate sodium 50 mg/ml)', 'Feldar (Diclofenac sodium 25 mg/ml)', false],
  ['Moxidar (Amoxicillin 250 mg/5 ml)', 'Calmadol (Paracetamol 120 mg/5 ml)', false],
  ['Insulin (Lantus)', 'Insulin (Novorapid)', false],
])('without the list of medicines, %s is asked about beside %s: %s', async (name, known, isAsked) => {
  network.answer('GET drug-reminders', [{ ...item, name: known }]);
  network.answer('GET drug-commercials/search', offline);
  network.answer('GET drugs/search', offline);
  await show();
  isWanted({ ...emptyEntry(), name }, 3);
  await pass(500);
  expect(/contains the same substance/.test(alertText() ?? '')).toBe(isAsked);
});

test('without the list of medicines, one in the other script is asked about beside what rings at its hour', async () => {
  const other = { ...item, qvo_drug_reminder_id: 10, name: 'فولينا', drugReminderTimes: [evening] };
  network.answer('GET drug-reminders', [{ ...item, drugReminderTimes: [morning] }, other]);
  network.answer('GET drug-commercials/search', offline);
  await show();
  const answer = isWanted({ ...withRows({ ...evening, time: '21:00' }), name: 'Glucorid' }, 3);
  await pass(500);
  expect(screen.queryByText(/instead of.*Folina/)).toBeNull();
  await press(screen.getByText(/instead of.*فولينا/).props.children);
  await pass(500);
  expect(await answer).toEqual(other);
});

test('of two strengths at one hour, the one that is left is asked about beside what replaces the other', async () => {
  const [five, one] = [5, 1].map((mg) => ({
    ...{ ...item, qvo_drug_reminder_id: mg, name: `Warfarin ${mg} mg`, drugReminderTimes: [evening] },
  }));
  network.answer('GET drug-reminders', [five, one]);
  await show();
  isWanted({ ...withRows(evening), name: 'Warfarin 6 mg' }, 3);
  await pass(500);
  await press(screen.getByText(/instead of.*Warfarin 5 mg/).props.children);
  await pass(500);
  expect(alertText()).toMatch(/^Another alarm rings for Warfarin 1 mg/);
});

test('a medicine that is typed in both scripts is asked about where it rings by its Latin name', async () => {
  network.answer('GET drug-reminders', [item, { ...item, qvo_drug_reminder_id: 10, name: 'Glucorid 850' }]);
  const glucorid = { id: 1, name_ar: 'غلوكوريد', name_en: 'Glucorid' };
  network.answer('GET drug-commercials/search', ({ data }) => (data?.q === 'جلوكوريد' ? [glucorid] : []));
  await show();
  isWanted({ ...emptyEntry(), name: 'جلوكوريد Glucorid 850' }, 3);
  await pass(500);
  expect(alertText()).toMatch(/^Glucorid 850 has a reminder already/);
});

test.each([
  ['Folina 5', 'Folina'],
  ['Warfar', undefined],
  ['اوجمنتين 625', 'حساسية بنسلين'],
  ['اموكسيسلين', 'حساسية بنسلين'],
  ['Flucloxacillin 500', 'حساسية بنسلين'],
  ['انسلين', undefined],
  ['Doxycycline', undefined],
  ['Hibiotic', 'حساسية بنسلين'],
])('%s gets an alarm only by choice where the record names an allergy to it: %s', async (name, allergy) => {
  network.answer('GET drug-reminders', []);
  const phrAllergies = ['Dust', 'Folina', 'حساسية بنسلين'].map((allergy_name) => ({ allergy_name }));
  network.answer('GET phrs/3', { phr_id: 3, phrAllergies });
  const drug = { id: 3, name_ar: 'أموكسيسيلين', name_en: 'Amoxicillin' };
  network.answer('GET drug-commercials/search', [{ id: 7, name_ar: 'هاي بيوتك', name_en: 'Hibiotic', drug }]);
  await show();
  isWanted({ ...emptyEntry(), name }, 3);
  await pass(500);
  if (allergy) expect(alertText()).toContain(`The medical record names an allergy: ${allergy}`);
  else expect(alertText()).toBeUndefined();
});

test.each(['drug-reminders', 'phrs/3'])('no alarm is added while %s could not be read', async (unread) => {
  network.answer(`GET ${unread}`, offline);
  await show();
  expect(await isWanted({ ...emptyEntry(), name: 'Folina' }, 3)).toBeFalsy();
  await pass(500);
  expect(alertText()).toBeTruthy();
});

test('of a medicine in two forms, a third one names both', async () => {
  const names = ['Depakine syrup', 'Depakine 200', 'Depamide'];
  network.answer(
    'GET drug-reminders',
    names.map((name, place) => ({ ...item, qvo_drug_reminder_id: place, name })),
  );
  await show();
  isWanted({ ...emptyEntry(), name: 'Depakine' }, 3);
  await pass(500);
  expect(alertText()).toMatch(/^Depakine syrup, Depakine 200 has a reminder/);
});

test("an alarm is read back, with whose it is, and that his programme's doctor doesn't hear of it", async () => {
  const persons = [
    { phr_id: 1, phr_relation_type_id: 5, name: 'Sara' },
    { phr_id: 3, phr_relation_type_id: 1, name: 'Mahmoud Salem' },
  ];
  await handOn();
  await signIn({ phrs: persons });
  await show();
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 10 });
  network.answer('GET phrs/1', { phr_id: 1, twUser: null });
  network.answer('GET phrs/3', {
    phr_id: 3,
    twUser: { twPatientCategories: [{ tw_patient_category_id: 60 }] },
  });
  const entry = withRows({ time: '22:00', quantity: '200 units' });
  for (const [phr_id, owner, isInProgramme] of [
    [1, 'Sara', false],
    [3, 'Mahmoud', true],
  ] as const) {
    await addReminder(entry, phr_id);
    await pass(500);
    expect(alertText()).toMatch(/10:00 PM · 200 units each time/);
    expect(alertText()).toContain(`(${owner})`);
    expect(alertText()?.includes("programme's doctor doesn't see alarms")).toBe(isInProgramme);
  }
  await press('OK');
  await reminderEditor(item)({ ...entryOf(item), name: 'Insuvar' });
  await pass(500);
  expect(alertText()).toMatch(/Insuvar.*programme's doctor doesn't see alarms/s);
});

test.each([
  [
    'a pregnant woman',
    { phrPregnancy: { id: 4, date_of_last_period_first_day: '2026-01-15' } },
    undefined,
    true,
  ],
  ['her, as a doctor of the app prescribes', { having_pregnancy: 'yes' }, [], false],
  ['the mother of a baby', { phr_relation_type_id: 5 }, undefined, true],
  ['its father', { phr_relation_type_id: 5, gender: 'male' }, undefined, false],
  ['its grandmother', { phr_relation_type_id: 2 }, undefined, false],
])('an alarm for %s says that a doctor is to be asked: %4$s', async (_, taker, left, isAsked) => {
  jest.setSystemTime(new Date(2026, 2, 5, 12));
  await signIn({ phrs: [{ phr_id: 4, phr_relation_type_id: 6, date_of_birth: '2025-11-05' }] });
  await show();
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 10 });
  network.answer('GET phrs/3', { phr_id: 3, gender: 'female', ...taker });
  for (const isSilent of [true, false]) {
    jest.spyOn(permissions, 'ask').mockResolvedValue(!isSilent);
    await addReminder({ ...entryOf(item), name: 'Roaccuvan' }, 3, left);
    await pass(500);
    if (isSilent && left === undefined) await press(t('notNow'));
    await pass(2000);
    expect((alertText() ?? '').includes(t('mayNotSuitMothers'))).toBe(isAsked);
  }
});

test('a weekly alarm that was set around midnight names the day on which it will ring', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 23, 59));
  await show();
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 10 });
  const set = { ...item, frequency: 'weekly', next_reminder: '2026-03-06' };
  network.answer('GET drug-reminders', [
    { ...set, next_reminder: '2026-03-09' },
    { ...set, qvo_drug_reminder_id: 10, name: 'Warfar' },
  ]);
  await addReminder({ ...entryOf(set), name: 'Warfar' }, 3);
  await pass(500);
  expect(alertText()).toContain('Weekly, on Friday');
});

test.each([
  ['moved to later rings', '12:00', /once more: 12:00 PM\./],
  ['moved before its hour does not', '20:30', undefined],
])('a dose of today that was %s again, and whoever moves it reads so', async (_, time, says) => {
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  await show();
  const rows = says ? [{ ...morning, time }, evening] : [morning, { ...evening, time }];
  await reminderEditor(item)(withRows(...rows));
  await pass(500);
  if (says) expect(alertText()).toMatch(says);
  else expect(alertText()).not.toContain('once more');
});

test.each([
  ['waits for an answer', undefined, /Today's dose will not ring.*08:00 AM/],
  ['was taken', true, /Folina, 08:00 AM: Taken\nIf this medicine has come in its place/],
])('whoever writes another brand over an alarm whose dose %s reads so', async (_, isDone, says) => {
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  await show();
  keepAnswer('drugReminders', '9', { at: new Date(2026, 2, 4).valueOf() });
  const at = new Date(2026, 2, 5, 8).valueOf();
  if (isDone) keepAnswer('drugReminders', '9/1/2026-03-05', { at, isDone, name: 'Folina' });
  await reminderEditor(item)({ ...entryOf(item), name: 'Bisovar' });
  await pass(500);
  expect(alertText()).toMatch(says);
  expect(doseNotice({ reminderId: 9, sentAt: at + 12 * 3_600_000 }).body?.includes(': Taken')).toBe(
    isDone === true,
  );
});

test.each([
  ['tonight', [morning, { ...evening, quantity: '3' }], true],
  ['tomorrow', [{ ...morning, quantity: '3' }, evening], false],
])('who is told a new dose "from tomorrow" reads that the alarm begins with it %s', async (_, rows, says) => {
  jest.setSystemTime(new Date(2026, 2, 5, 15));
  await show();
  await reminderEditor(item)(withRows(...rows));
  await pass(500);
  expect(alertText()?.includes('The new dose begins today: 08:00 PM.')).toBe(says);
});

test('whoever lets an ended alarm go on reads that it was silent today', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 13));
  await show();
  const ended = { ...item, end_date: '2026-03-04' };
  network.answer('GET drug-reminders', [ended]);
  await reminderEditor(ended)({ ...entryOf(ended), end_date: null });
  await pass(500);
  expect(alertText()).toContain("Today's dose will not ring, as its time has passed: 08:00 AM.");
  expect(alertText()).toContain('Next dose: Today 08:00 PM');
});

test('a second dose that was entered in the row of the first is the new one', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 12));
  await show();
  const once = { ...item, drugReminderTimes: [morning] };
  network.answer('GET drug-reminders', [once]);
  await reminderEditor(once)(withRows({ ...morning, time: '20:00' }, { time: '8:00', quantity: '1' }));
  await pass(500);
  expect(alertText()).not.toContain('once more');
});

test('whoever enters sunset first in Ramadan, where the morning stood, still has the dose of the evening today', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  await show();
  await reminderEditor(item)(withRows({ ...morning, time: '18:30' }, { ...evening, time: '4:00' }));
  await pass(500);
  expect(alertText()).not.toMatch(/once more|will not ring/);
});

describe('whoever has taken a dose reads that the next comes too soon', () => {
  const taken = (reminderId: number, day: string, name: string) => {
    const at = new Date(`${day}T08:00`).valueOf();
    keepAnswer('drugReminders', `${reminderId}/1/${day}`, { at, isDone: true });
    keepAnswer('drugReminders', `${reminderId}`, {
      at: Date.now(),
      gone: {
        ...{ ...weekly, qvo_drug_reminder_id: reminderId, phr_id: 3, name, former_reminder: day },
        drugReminderTimes: [{ ...evening, qvo_drug_reminder_time_id: 1, time: '8:00' }],
      },
    });
  };
  const weekly = { ...item, frequency: 'weekly', end_date: null, drugReminderTimes: [evening] };

  beforeEach(async () => {
    jest.setSystemTime(new Date(2026, 2, 6, 9));
    network.answer('POST drug-reminders', { qvo_drug_reminder_id: 10 });
    await show();
  });

  test.each([
    [
      'a weekly alarm was added anew on another day',
      5,
      'Folina 5',
      'weekly',
      /taken: Tuesday 3\sMarch.*Next dose: Today/,
    ],
    ['a daily one was added anew at a later hour', 5, 'Folina', 'daily', undefined],
    ['the other medicine of that week was taken', 5, 'Digoxin', 'weekly', undefined],
    ['one whose name only begins so was taken', 5, 'Folina Lantus', 'weekly', undefined],
    ['one that only sounds so was taken', 5, 'Foluna 5', 'weekly', undefined],
    ['the alarm of another weekday still stands', 11, 'Folina 5', 'weekly', undefined],
  ])('%s', async (_, by, name, frequency, says) => {
    taken(by, '2026-03-03', name);
    const added = { ...weekly, frequency, qvo_drug_reminder_id: 10, next_reminder: '2026-03-06' };
    network.answer('GET drug-reminders', [{ ...weekly, qvo_drug_reminder_id: 11 }, added]);
    await addReminder(entryOf(added), 3);
    await pass(500);
    if (says) expect(alertText()).toMatch(says);
    else expect(alertText()).not.toContain('too soon');
  });

  test.each([
    [['8:00', '20:00'], ['8:00', '20:00'], undefined],
    [['8:00', '20:00'], ['12:00', '20:00'], '12:00 PM'],
    [['8:00'], ['14:00'], '02:00 PM'],
    // Of the dose in between, only a doctor knows.
    [['8:00'], ['23:00'], 'Tomorrow 11:00 PM'],
    // There, one that is still to come.
    [['8:00', '20:00'], ['19:00', '23:00'], '11:00 PM'],
    // The dose of the evening has not been taken yet.
    [['8:00', '20:00'], ['22:00'], undefined],
  ])('an alarm at %j was deleted, and added anew at %j', async (before, hours, again) => {
    const ringsAt = (id: number, times: string[]) => ({
      ...{ ...item, qvo_drug_reminder_id: id, name: 'Folina' },
      drugReminderTimes: times.map((time, place) => ({
        ...{ qvo_drug_reminder_time_id: place + 1, time, quantity: '1' },
      })),
    });
    const added = ringsAt(10, hours);
    network.answer('GET drug-reminders', [ringsAt(5, before)], [added]);
    network.answer('DELETE drug-reminders/5', status(204));
    await readReminders();
    taken(5, '2026-03-06', 'Folina');
    await deleteReminder({ id: 5 });
    await addReminder(entryOf(added), 3);
    await pass(500);
    expect(/(?:once more|after): (.*?)\./.exec(alertText() ?? '')?.[1]).toBe(again);
  });

  test.each([
    ['9:30', true],
    ['21:30', false],
  ])('the dose of last night is to be taken at %s now', async (time, isSaid) => {
    const at = new Date('2026-03-05T22:00').valueOf();
    keepAnswer('drugReminders', '9/2/2026-03-05', { at, isDone: true });
    const nightly = { ...weekly, frequency: 'daily', drugReminderTimes: [{ ...evening, time: '22:00' }] };
    network.answer('GET drug-reminders', [nightly]);
    await reminderEditor(nightly)({
      ...entryOf(nightly),
      times: entryOf(nightly).times.map((row) => ({ ...row, time })),
    });
    await pass(500);
    expect(/too soon/.test(alertText() ?? '')).toBe(isSaid);
  });

  test('a daily alarm was made a weekly one, which also names its weekday', async () => {
    taken(9, '2026-03-06', 'Folina');
    const daily = { ...weekly, frequency: 'daily' };
    network.answer('GET drug-reminders', [daily], [{ ...weekly, next_reminder: '2026-03-07' }]);
    await reminderEditor(daily)(entryOf(weekly));
    await pass(500);
    expect(alertText()).toMatch(/Weekly, on Saturday[\s\S]*too soon/);
  });
});

test('no reminder is created for nobody', async () => {
  expect(await addReminder(entryOf(item), '')).toBe(false);
});

test.each([
  ['nothing', entryOf(item), undefined],
  ['a dose', withRows({ time: '', quantity: '1' }, evening), 'a'],
  ['the unit of a syrup', { ...withRows({ ...evening, quantity: '2.5' }), name: 'شراب ديباكين' }, 'a'],
  ['the unit of a pen', { ...withRows({ ...evening, quantity: '0.5' }), name: 'ميكستارد 30' }, 'a'],
  ['the name', { ...entryOf(item), name: ' ' }, 'name'],
  ['the end date', { ...entryOf(item), end_date: '' }, 'stopDate'],
  ['a last day that is still to come', { ...entryOf(item), end_date: '2020-05-01' }, 'stopDate'],
  ['a known frequency', entryOf({ ...item, frequency: 'hourly' }), 'frequency'],
  ['a new end, as the course is over', entryOf({ ...item, end_date: '2020-05-01' }), 'stopDate'],
])('an entry that lacks %s', (_, entry, missing) => {
  expect(firstMissing(entry)).toBe(missing);
});

test('one of a baby’s medicine is no tablet: its unit is asked for', async () => {
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4, date_of_birth: isoDay() }] });
  const missingOf = (quantity: string, phrId: number) =>
    firstMissing(withRows({ ...evening, quantity }), phrId);
  expect([missingOf('1', 4), missingOf('1 ml', 4), missingOf('1', 3)]).toEqual(['a', undefined, undefined]);
  // An earlier version of the app has kept it so.
  expect(dosesText(courseOfReminder({ ...item, phr_id: 4 }))).not.toContain('tablet');
  expect(dosesText(courseOfReminder(item))).toContain('tablet');
});

test.each([
  ['the same name, written with less care', { name: 'وارفارين' }, true],
  ['its brand in the other language', { name: 'Warfar' }, true],
  ['the brand that was picked', { name: 'Warfar 5', drugId: '12' }, true],
  ['its strength behind the name', { name: 'Warfar 5' }, true],
  ['its form behind the name', { name: 'وارفارين أقراص' }, true],
  ['what a prescription calls by its Latin name', { name: 'كوماد ٥' }, true],
  ['the same in another spelling', { name: 'Comaad' }, true],
  ['the same in the other language, as it is heard', { name: 'كومد' }, true],
  ['another medicine', { name: 'Warfadol', drugId: 13 }, false],
  ['another that begins alike', { name: 'Warfarol 5' }, false],
])('a second reminder is asked about: %s', async (_, entered, isAsked) => {
  const warfarin = {
    ...item,
    name: 'وارفارِين',
    drugCommercial: { name_en: 'Warfar' },
    drug_commercial_id: 12,
  };
  const others = [
    { ...warfarin, qvo_drug_reminder_id: 10, phr_id: 4, name: 'Warfadol' },
    { ...warfarin, qvo_drug_reminder_id: 11, drug_commercial_id: 13, end_date: '2020-01-01' },
  ];
  const prescribed = { ...item, qvo_drug_reminder_id: 12, name: 'Comad (Warfarin)' };
  network.answer('GET drug-reminders', [...others, warfarin, prescribed]);
  network.answer('GET drug-commercials/search', [{ id: 20, name_ar: '<em>كومادْ</em>', name_en: 'Comad' }]);
  await show();
  const answer = isWanted({ ...emptyEntry(), ...entered }, 3);
  await pass(500);
  expect(alertText() !== undefined).toBe(isAsked);
  if (isAsked) await press('Back');
  expect(await answer).toBe(!isAsked);
});

test.each([
  ['0.5', '0.5 tablets'],
  ['5 ml', '5 ml'],
])(
  '%s that was typed on the page of an adult, and then given to a small child, is %s',
  async (quantity, given) => {
    await signIn({ phrs: [{ phr_id: 4, date_of_birth: isoDay(today().subtract(3, 'year')) }] });
    const entry = { ...emptyEntry(), name: 'Folina', times: [{ ...noon, quantity, key: 'a' }] };
    expect(givenTo(entry, 4, 3).times[0]?.quantity).toBe(given);
    expect(givenTo(entry, 3, 3).times[0]?.quantity).toBe(quantity);
  },
);
