/*
 * Checks the amounts from `feesOf` in both languages. The number is the first word of the fee and
 * the unit comes from the country, so '20.00 JD' becomes '20.00 JOD'.
 */
import { speak } from '#/testing/app';
import { feesOf } from './fees';

const country = { currency: 'JOD', translatedCurrency: 'دينار أردني' };

test.each([
  [
    'en',
    {
      country,
      visit_fees: '20.00 JD',
      inclinic_service_fee: '9.00',
      appointment_types: ['Walk-in', 'Video'],
    },
    ['20.00 JOD'],
  ],
  [
    'ar',
    { country, inclinic_service_fee: '9.00', appointment_types: [{ name: 'Video' }] },
    ['9.00 دينار أردني'],
  ],
  ['en', { country, visit_fees: '0.00 JOD', appointment_types: ['Video'] }, ['Not defined', 'Not defined']],
  ['en', { country: { translatedCurrency: 'دينار أردني' }, visit_fees: '20.00' }, ['20.00 دينار']],
] satisfies ['ar' | 'en', object, string[]][])('in %s the fees of %j', (language, doctor, amounts) => {
  // Has to come first, because `feesOf` picks the unit when it is called.
  speak(language);
  expect(feesOf(doctor).map(({ amount }) => amount)).toEqual(amounts);
});
