import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { momentOf } from '#/core/utils/moments';
import { speak } from '#/testing/app';
import { adviceFor } from './recommended';

/** What stands beside the alarm of a medicine for these amounts, of which a doctor has written so. */
function adviceOf(name: string, quantities: string[], ...tags: PrescribedDrug[]) {
  const drugReminderTimes = quantities.map((quantity, place) => ({ time: `1${place}:00`, quantity }));
  const alarm = { qvo_drug_reminder_id: 9, name, frequency: 'daily', drugReminderTimes };
  const consultation = {
    recommended_at: momentOf('2026-03-05 09:00:00'),
    recommendationInfo: { fda_drugs: { tags } },
  };
  return adviceFor(alarm as DrugReminder, [consultation as unknown as Consultation]);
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
