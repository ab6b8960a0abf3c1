import { screen } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { signIn } from '#/testing/app';
import { show } from '#/testing/screen';
import { HourThere } from './HourThere';

const scheduled_to = momentOf(new Date(2027, 0, 6, 0, 30));

test.each([
  // In Amman as this phone is, behind it across midnight, and where the clocks change.
  ['962795551234', undefined],
  ['213 551234567', 'By the clock in Algeria: Tuesday 5\u00A0January, 10:30 - 11:30 PM'],
  ['+20 1001234567', t('hourOfThisPhone')],
])('whose father is called at %s reads: %s', async (phone, expected) => {
  await signIn({ phone: '962790000001', myPhr: { phr_id: 1 } });
  await show(<HourThere consultation={{ consultation_id: 9, scheduled_to, phr_id: 2, phr: { phone } }} />);
  expect(screen.queryByText(/./)?.props.children).toBe(expected);
});

test.each([
  ['Cairo', 2, 3, 0],
  ['Berlin', 1, 2, 1],
  ['Tripoli', 2, 2, 1],
])('a phone in %s, with the Egyptian number of its account', async (_, january, july, told) => {
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    return (this.getUTCMonth() === 6 ? july : january) * -60;
  });
  await signIn({ phone: '201001234567', myPhr: { phr_id: 1 } });
  await show(<HourThere consultation={{ consultation_id: 9, scheduled_to, phr_id: 1 }} />);
  expect(screen.queryAllByText(t('hourOfThisPhone'))).toHaveLength(told);
});
