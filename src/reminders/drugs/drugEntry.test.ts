import { courseOfPrescription } from '#/core/medicine/course';
import { asPrescribed, emptyRow, entryOf, hourChosenTwice } from './drugEntry';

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
  ['becomes what the doctor has said', { dosage: '10', unit_of_dose: 'ml' }, '10 ml'],
  ['is asked for where the doctor has named no unit', { dosage: '10' }, ''],
  ['stays where the doctor has named none', { frequency: 'Once daily' }, '5 ml'],
])('the quantity of a known alarm %s', (_, drug, quantity) => {
  const { times } = asPrescribed(known, courseOfPrescription(drug, {}));
  expect(times).toMatchObject([{ time: '08:00:00', quantity }]);
});
