import type { Consultation } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { momentOf } from '#/core/utils/moments';
import { speak } from '#/testing/app';
import { adviceFor } from './recommended';

test.each([
  ['14 units', /^before sleep$/],
  ['14 units (before sleep)', undefined],
  // What was written before.
  ['14 units (after dinner)', /^A doctor wrote on 5 March 2026: .*before sleep/s],
  ['after dinner', /^A doctor wrote on 5 March 2026: .*before sleep/s],
  // Beside another dose, "14 units" alone would be read as this one.
  ['18 units', /^A doctor wrote on 5 March 2026: .*14 units .*before sleep/s],
])('an alarm of %s has beside it what the doctor wrote: %s', (quantity, said) => {
  speak('en');
  const alarm = {
    ...{ qvo_drug_reminder_id: 9, name: 'Insuline', frequency: 'daily' },
    drugReminderTimes: [{ time: '22:00', quantity }],
  };
  const drug = {
    ...{ fdaDrug: { trade_name: 'Insuline' }, dosage: '14', unit_of_dose: 'units', frequency: 'Once daily' },
    special_instructions: 'before sleep',
  };
  const consultation = {
    recommended_at: momentOf('2026-03-05 09:00:00'),
    recommendationInfo: { fda_drugs: { tags: [drug] } },
  };
  const { instructions } = adviceFor(alarm as DrugReminder, [consultation as unknown as Consultation]);
  if (said) expect(instructions).toMatch(said);
  else expect(instructions).toBeUndefined();
});

test('what a doctor stops in words alone is no advice on how to take it', () => {
  speak('en');
  const alarm = {
    ...{ qvo_drug_reminder_id: 9, name: 'Ramivar', frequency: 'daily' },
    drugReminderTimes: [{ time: '08:00', quantity: '1' }],
  };
  const consultation = {
    recommended_at: momentOf('2026-03-03 09:00:00'),
    recommendationInfo: {
      fda_drugs: { tags: [{ fdaDrug: { trade_name: 'Ramivar' }, special_instructions: 'يوقف' }] },
    },
  };
  const advice = adviceFor(alarm as DrugReminder, [consultation as unknown as Consultation]);
  expect(advice).toMatchObject({
    instructions: expect.stringMatching(/^A doctor wrote on 3 March 2026: .*يوقف/s),
  });
});

test('a strength that is prescribed anew stands beside the alarm of the old one', () => {
  speak('en');
  const alarm = {
    ...{ qvo_drug_reminder_id: 9, name: 'Cardivar (Bisoprolol 5 mg)', frequency: 'daily' },
    drugReminderTimes: [{ time: '08:00', quantity: '1' }],
  };
  const drug = {
    fdaDrug: { trade_name: 'Cardivar', generic_name: 'Bisoprolol 2.5 mg' },
    ...{ dosage: '1', unit_of_dose: 'tablets', frequency: 'Once daily' },
  };
  const consultation = {
    recommended_at: momentOf('2026-03-03 09:00:00'),
    recommendationInfo: { fda_drugs: { tags: [drug] } },
  };
  const { instructions } = adviceFor(alarm as DrugReminder, [consultation as unknown as Consultation]);
  expect(instructions).toMatch(/3 March 2026: .*Bisoprolol 2.5 mg/);
});

test.each([
  ['4 times', ['1', '2', '3', '4'], 'in the right eye'],
  // Each was for one of them.
  ['twice', ['1', '2'], undefined],
])('drops for each eye have the words of their own alarm: %s', (_, hours, instructions) => {
  const entry = (frequency: string, special_instructions: string) => ({
    ...{ fdaDrug: { trade_name: 'Timovar' }, dosage: '1', unit_of_dose: 'drops' },
    ...{ frequency, special_instructions },
  });
  const tags = [
    entry('Four times daily', 'in the right eye'),
    entry('Two times daily', 'in the left eye'),
    entry('Two times daily', 'before sleep'),
  ];
  const consultation = { recommendationInfo: { fda_drugs: { tags } } } as unknown as Consultation;
  const drugReminderTimes = hours.map((time) => ({ time: `1${time}:00`, quantity: '1 drops' }));
  const alarm = { name: 'Timovar', frequency: 'daily', drugReminderTimes } as DrugReminder;
  expect(adviceFor(alarm, [consultation]).instructions).toBe(instructions);
});

test.each([
  ['oral', ''],
  ['vaginal', 'In the vagina'],
])('beside the alarm of a tablet stands how it is taken, unless it is swallowed: %s', (route, way) => {
  speak('en');
  const drug = { fdaDrug: { trade_name: 'Gynocal' }, dosage: '1', route_of_administration: route };
  const consultation = { recommendationInfo: { fda_drugs: { tags: [drug] } } } as unknown as Consultation;
  expect(adviceFor({ name: 'Gynocal' } as DrugReminder, [consultation]).food).toBe(way);
});

test('a tablet before breakfast and one after dinner, each with its alarm, are not both said to come before food', () => {
  const entry = (relation_with_food: string) => ({
    ...{ fdaDrug: { trade_name: 'Timovar' }, dosage: '1', unit_of_dose: 'tablets' },
    ...{ frequency: 'Once daily', relation_with_food },
  });
  const adviceOf = (...foods: string[]) =>
    adviceFor(
      {
        name: 'Timovar',
        frequency: 'daily',
        drugReminderTimes: [{ time: '20:00', quantity: '1' }],
      } as DrugReminder,
      [{ recommendationInfo: { fda_drugs: { tags: foods.map(entry) } } } as unknown as Consultation],
    ).food;
  expect(adviceOf('Before food', 'Before food')).toBe('Before food');
  expect(adviceOf('Before food', 'After food')).toBe('');
});
