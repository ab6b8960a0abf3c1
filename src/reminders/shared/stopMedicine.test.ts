import type { PhrPerson } from '#/core/records/health';
import { pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { offerToDeleteAlarm, offerToDeleteRecord } from './stopMedicine';

const alarm = (id: number, name: string, phr_id = 3, end_date: string | null = null) => ({
  ...{ qvo_drug_reminder_id: id, phr_id, name, end_date },
});
const folina = { phr_drug_id: 8, drug_id: 7, drug_name: 'Folina' };
const glucorid = {
  phr_drug_id: 9,
  drug_id: 6,
  drug_name: 'غلوكوريد',
  drugCommercial: { name_en: 'Glucorid' },
};

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn();
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [folina, glucorid] } as PhrPerson);
  network.answer('DELETE drug-reminders/{id}', status(204));
  network.answer('DELETE phr-drugs/{id}', status(204));
  await show();
});

const deleted = () => network.operations().filter((one) => one.startsWith('DELETE'));

test('a medicine that is gone from the record leaves no alarm of that person unasked', async () => {
  network.answer('GET drug-reminders', [
    alarm(1, 'Folina'),
    alarm(2, 'Glucorid (Metformin)'),
    alarm(3, 'Glucorid', 4),
    alarm(4, 'Glucorid', 3, '2026-03-04'),
  ]);
  await offerToDeleteAlarm(3, glucorid);
  await pass(500);
  expect(alertText()).toContain('Delete the alarm of Glucorid (Metformin) too?');
  await press('Yes');
  expect(deleted()).toEqual(['DELETE drug-reminders/2']);
});

test('a medicine whose alarm is gone stays in the record only by choice, or while another alarm is for it', async () => {
  const gone = alarm(2, 'Glucorid (Metformin)');
  await offerToDeleteRecord(gone, [alarm(1, 'Folina'), alarm(5, 'Glucorid')]);
  await offerToDeleteRecord(alarm(6, 'Calmadol'), []);
  await pass(500);
  expect(alertText()).toBeUndefined();
  await offerToDeleteRecord(gone, [alarm(1, 'Folina'), alarm(5, 'Glucorid', 4)]);
  await pass(500);
  expect(alertText()).toContain('Delete Glucorid (Metformin) from the medical record too?');
  await press('Yes');
  expect(deleted()).toEqual(['DELETE phr-drugs/9']);
});
