import type { PrescribedDrug } from '#/core/records/consultations';
import { speak } from '#/testing/app';
import { courseOfReminder, sayCourse, sayPrescription } from './course';
import { frequencyText, scheduleOf } from './frequency';

/** Without the marks that keep its parts in order, and without what is empty. */
const said = (parts: string[]) =>
  parts.map((part) => part.replace(/[\u200E\u200F\u2066-\u2069]/g, '')).filter(Boolean);

beforeEach(() => void jest.setSystemTime(new Date(2026, 2, 5, 10, 15)));

test.each<[PrescribedDrug, string[]]>([
  [
    { dosage: 1, unit_of_dose: 'capsules', frequency: 'Three times daily', relation_with_food: 'after food' },
    ['1 capsule · Three times daily · after food'],
  ],
  [
    {
      dosage: '0.50',
      unit_of_dose: 'IU',
      frequency: 'Every 36 Hours',
      duration: 1,
      route_of_administration: 'oral',
    },
    ['0.50 IU · Every 36 Hours', 'Duration: 1 day', 'How to use: By mouth'],
  ],
  [{ special_instructions: 'thin layer, not on the face' }, ['(thin layer, not on the face)']],
  [{ dosage: 1, unit_of_dose: 'tablets', frequency: null }, ['1 tablet']],
])('the prescription %j', (drug, lines) => {
  expect(said(Object.values(sayPrescription(drug)))).toEqual(lines);
});

test('a cream without a dose has no empty line in Arabic', () => {
  speak('ar');
  const { dose, instructions } = sayPrescription({ special_instructions: 'طبقة رقيقة' });
  expect([dose, instructions]).toEqual(['', '(طبقة رقيقة)']);
});

test.each([
  ['.5', '0.5'],
  ['1 1/2', '1 1/2'],
  ['1/2-1', '1/2-1'],
])('the amount %j stands in one piece among Arabic letters', (dosage, amount) => {
  speak('ar');
  expect(sayPrescription({ dosage, unit_of_dose: 'tablets' }).dose).toContain(`\u2066${amount}\u2069 قرص`);
});

test.each([
  ['en', 'weekly', '2 ml', '08:00 AM 2 ml each time · Weekly'],
  ['ar', 'weekly', '2 tablets', '8:00 صباحاً قرصان في كل مرة · أسبوعياً'],
  ['ar', 'daily', '1-2 puffs', '8:00 صباحاً 1-2 بخّة في كل مرة · يومياً'],
  ['en', 'every other day', '0.5', '08:00 AM 0.5 each time · Every other day'],
] as const)('a reminder in %s, %s, of %s', (language, frequency, quantity, line) => {
  speak(language);
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 1, time: '8', quantity }];
  const { doses } = sayCourse(
    courseOfReminder({ frequency, next_reminder: '2026-03-09', drugReminderTimes }),
  );
  expect(said(doses.map(({ time, text }) => `${time} ${text}`))).toEqual([line]);
});

test.each([
  ['Two times daily', 'Twice daily', { frequency: 'daily', doses: 2 }],
  ['Every 8 hours', 'Every 8 hours', { frequency: 'daily', doses: 3 }],
  ['Every 36 hours', 'Every 36 hours', undefined],
  ['Once weekly', 'Weekly', { frequency: 'weekly', doses: 1 }],
  ['Twice a month', 'Twice a month', { frequency: 'twice a month', doses: 1 }],
  ['upon need', 'As needed', undefined],
  [null, '', undefined],
])('%s', (words, text, schedule) => {
  expect([frequencyText(words), scheduleOf(words)]).toEqual([text, schedule]);
});
