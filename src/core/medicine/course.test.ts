import type { PrescribedDrug } from '#/core/records/consultations';
import { momentOf } from '#/core/utils/moments';
import { speak } from '#/testing/app';
import { courseOfPrescription, courseOfReminder, sayCourse } from './course';
import { frequencyText, scheduleOf } from './frequency';

/** Without the marks that keep its parts in order, and without what is empty. */
const said = (course: Parameters<typeof sayCourse>[0]) => {
  const { doses, ...rest } = sayCourse(course);
  const lines = [...doses.map(({ time, text }) => `${time} ${text}`.trim()), ...Object.values(rest)];
  return lines.map((line) => line.replace(/[\u200E\u200F\u2066-\u2069]/g, '')).filter(Boolean);
};

beforeEach(() => void jest.setSystemTime(new Date(2026, 2, 5, 10, 15)));

test.each<[PrescribedDrug, string[]]>([
  [
    { dosage: 1, unit_of_dose: 'capsules', frequency: 'Three times daily', relation_with_food: 'after food' },
    ['1 capsule each time · Three times daily · after food'],
  ],
  [
    { dosage: '0.50', unit_of_dose: 'IU', frequency: 'Every 36 Hours', duration: 1 },
    ['0.50 IU each time · Every 36 Hours', 'Duration: 1 day'],
  ],
  [{ special_instructions: 'thin layer, not on the face' }, ['(thin layer, not on the face)']],
  [{ dosage: 1, unit_of_dose: 'tablets', frequency: null }, ['1 tablet each time']],
])('the prescription %j', (drug, lines) => {
  // Late in the evening, by the phone's clock.
  const recommended_at = momentOf(new Date(2026, 2, 4, 23, 50));
  expect(
    said(courseOfPrescription(drug, { recommended_at, date_added: momentOf(new Date(2026, 2, 1)) })),
  ).toEqual(lines);
});

test('a prescription is over once its last dose must have been taken, and not in the night that it is from', () => {
  // Nobody knows at which hour it is taken.
  const recommended_at = momentOf(new Date(2026, 2, 4, 22, 40));
  const lines = [5, 6].map((day) => {
    jest.setSystemTime(new Date(2026, 2, day, 10, 40));
    return said(courseOfPrescription({ duration: 1 }, { recommended_at }));
  });
  expect(lines).toEqual([['Duration: 1 day'], ['Duration: 1 day · Ended on 5 March 2026']]);
});

test('a cream without a dose has no empty line in Arabic', () => {
  speak('ar');
  const { doses, instructions } = sayCourse(courseOfPrescription({ special_instructions: 'طبقة رقيقة' }, {}));
  expect([doses[0]?.text, instructions]).toEqual(['', '(طبقة رقيقة)']);
});

test.each([
  ['.5', '0.5'],
  ['1 1/2', '1 1/2'],
  ['1/2-1', '1/2-1'],
])('the amount %j stands in one piece among Arabic letters', (dosage, amount) => {
  speak('ar');
  const { doses } = sayCourse(courseOfPrescription({ dosage, unit_of_dose: 'tablets' }, {}));
  expect(doses[0]?.text).toContain(`\u2066${amount}\u2069 قرص`);
});

test.each([
  ['en', 'weekly', '2 ml', '08:00 AM 2 ml each time · Weekly, on Monday'],
  ['ar', 'weekly', '2 tablets', '8:00 صباحاً قرصان في كل مرة · أسبوعياً، يوم الاثنين'],
  ['ar', 'daily', '1-2 puffs', '8:00 صباحاً 1-2 بخّة في كل مرة · يومياً'],
  ['en', 'every other day', '0.5', '08:00 AM 0.5 each time · Every other day, next on 9 March'],
] as const)('a reminder in %s, %s, of %s', (language, frequency, quantity, line) => {
  speak(language);
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 1, time: '8', quantity }];
  const course = courseOfReminder({ frequency, next_reminder: '2026-03-09', drugReminderTimes });
  expect(said(course)).toEqual([line]);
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
