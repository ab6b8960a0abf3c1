/*
 * Checks the short name that patientOf reads from records filled by withPatient, for the same phrs
 * the member signs in with.
 */
import { withPatient } from '#/consultation/patient/withPatient';
import { signIn, speak } from '#/testing/app';
import { patientOf } from './PatientChip';

test('the head of a chat names the patient whom the question was asked for as every other screen does', async () => {
  // Pins the clock because the expected names hold ages: months count from zero, so on 5 March
  // 2026 birth dates of 2 January 1952 and 2018 give 74 and 8.
  jest.setSystemTime(new Date(2026, 2, 5));
  speak('ar');
  const phrs = [
    { phr_id: 1, phr_relation_type_id: 5, gender: 'female', name: '' },
    { phr_id: 2, phr_relation_type_id: 1, name: 'أحمد سالم', date_of_birth: '1952-01-02' },
    { phr_id: 3, phr_relation_type_id: 6, name: 'أحمد سالم', date_of_birth: '2018-01-02' },
  ];
  await signIn({ phrs });
  const asked = phrs.map((person) => patientOf(withPatient({}, person)));
  expect(asked).toEqual(['صاحبة الحساب', 'أحمد (74 سنة)', 'أحمد (8 سنوات)']);
});
