import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { momentOf } from '#/core/utils/moments';
import { signIn, speak } from '#/testing/app';
import { network } from '#/testing/network';
import { readReminders } from '../readReminders';
import { adviceFor } from './recommended';

const prescribing = (tags: PrescribedDrug[]) =>
  ({
    recommended_at: momentOf('2026-03-05 09:00:00'),
    recommendationInfo: { fda_drugs: { tags } },
  }) as unknown as Consultation;

/** What stands beside the alarm of a medicine for these amounts, of which a doctor has written so. */
function adviceOf(name: string, quantities: string[], ...tags: PrescribedDrug[]) {
  const drugReminderTimes = quantities.map((quantity, place) => ({ time: `1${place}:00`, quantity }));
  const alarm = { qvo_drug_reminder_id: 9, name, frequency: 'daily', drugReminderTimes };
  return adviceFor(alarm as DrugReminder, [prescribing(tags)]);
}

beforeEach(() => speak('en'));

test.each([
  ['14 units', /^before sleep$/],
  ['14 units (before sleep)', undefined],
  // What was written before.
  ['14 units (after dinner)', /^A doctor wrote on 5 March 2026: .*before sleep/s],
  ['after dinner', /^A doctor wrote on 5 March 2026: .*before sleep/s],
  // Beside another dose, "14 units" alone would be read as this one.
  ['18 units', /^A doctor wrote on 5 March 2026: .*14 units .*before sleep/s],
  // Many write the same words beside the new dose.
  ['18 units (before sleep)', /^A doctor wrote on 5 March 2026: .*14 units .*before sleep/s],
])('an alarm of %s has beside it what the doctor wrote: %s', (quantity, said) => {
  const { instructions } = adviceOf('Insuline', [quantity], {
    ...{ fdaDrug: { trade_name: 'Insuline' }, dosage: '14', unit_of_dose: 'units', frequency: 'Once daily' },
    special_instructions: 'before sleep',
  });
  if (said) expect(instructions).toMatch(said);
  else expect(instructions).toBeUndefined();
});

test.each<[string, string, PrescribedDrug, RegExp]>([
  ['what stops it', 'Ramivar', { special_instructions: 'يوقف' }, /يوقف/],
  [
    'another strength',
    'Cardivar (Bisoprolol 5 mg)',
    {
      fdaDrug: { trade_name: 'Cardivar', generic_name: 'Bisoprolol 2.5 mg' },
      ...{ dosage: '1', unit_of_dose: 'tablets', frequency: 'Once daily' },
    },
    /Bisoprolol 2.5 mg/,
  ],
  [
    'half of the strength that its tablets have',
    'Cardivar 5',
    { fdaDrug: { trade_name: 'Cardivar' }, dosage: '2.5', unit_of_dose: 'mg', frequency: 'Once daily' },
    /2\.5 mg/,
  ],
])('%s is no advice on how to take what rings, and has its day', (_, name, drug, said) => {
  const { instructions } = adviceOf(name, ['1'], { fdaDrug: { trade_name: name }, ...drug });
  expect(instructions).toMatch(/^A doctor wrote on 5 March 2026: /);
  expect(instructions).toMatch(said);
});

test.each([
  ['4 times', 4, 'in the right eye'],
  // Each was for one of them.
  ['twice', 2, undefined],
])('drops for each eye have the words of their own alarm: %s', (_, doses, instructions) => {
  const entry = (frequency: string, special_instructions: string) => ({
    ...{ fdaDrug: { trade_name: 'Timovar' }, dosage: '1', unit_of_dose: 'drops' },
    ...{ frequency, special_instructions },
  });
  const advice = adviceOf(
    'Timovar',
    Array(doses).fill('1 drops'),
    entry('Four times daily', 'in the right eye'),
    entry('Two times daily', 'in the left eye'),
    entry('Two times daily', 'before sleep'),
  );
  expect(advice.instructions).toBe(instructions);
});

test.each([
  ['oral', ''],
  ['vaginal', 'In the vagina'],
])('beside the alarm of a tablet stands how it is taken, unless it is swallowed: %s', (route, way) => {
  const drug = { fdaDrug: { trade_name: 'Gynocal' }, dosage: '1', route_of_administration: route };
  expect(adviceOf('Gynocal', ['1'], drug).food).toBe(way);
});

test('a tablet before breakfast and one after dinner, each with its alarm, are not both said to come before food', () => {
  const foodOf = (...foods: string[]) =>
    adviceOf(
      'Timovar',
      ['1'],
      ...foods.map((relation_with_food) => ({
        ...{ fdaDrug: { trade_name: 'Timovar' }, dosage: '1', unit_of_dose: 'tablets' },
        ...{ frequency: 'Once daily', relation_with_food },
      })),
    ).food;
  expect(foodOf('Before food', 'Before food')).toBe('Before food');
  expect(foodOf('Before food', 'After food')).toBe('');
});

test.each<[string, string[], string[], RegExp[]]>([
  [
    'one of them',
    ['Tacrovar (Tacrolimus 1 mg)', 'Tacrovar (0.5 mg)'],
    ['1'],
    [/: .*1 mg/s, /not name this strength/],
  ],
  [
    'both',
    ['Tacrovar (Tacrolimus 1 mg)', 'Tacrovar 0.5'],
    ['1', '0.5'],
    [/: (?!.*0\.5 mg)/s, /: (?!.* 1 mg)/s],
  ],
  // The new strength may take the place of the old one.
  ['another', ['Tacrovar (Tacrolimus 0.5 mg)'], ['1'], [/: .*1 mg/s]],
])('of a medicine in two strengths, each alarm has what is prescribed of its own: %s', async (...row) => {
  const [, names, strengths, says] = row;
  const alarms = names.map((name, place) => ({
    ...{ qvo_drug_reminder_id: place + 1, phr_id: 3, name, frequency: 'daily', end_date: null },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: place, time: '08:00', quantity: '1' }],
  }));
  await signIn();
  network.answer('GET drug-reminders', alarms);
  await readReminders();
  const tags = strengths.map((strength) => ({
    fdaDrug: { trade_name: 'Tacrovar', generic_name: `Tacrolimus ${strength} mg` },
    ...{ dosage: '2', unit_of_dose: 'capsules', frequency: 'Every 12 hours' },
  }));
  const said = alarms.map((one) => adviceFor(one, [prescribing(tags)]).instructions);
  expect(said).toEqual(says.map((words) => expect.stringMatching(words)));
});
