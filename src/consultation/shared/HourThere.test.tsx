import { screen } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { signIn } from '#/testing/app';
import { show } from '#/testing/screen';
import { HourThere } from './HourThere';

test.each([
  // In Amman as this phone is, behind it across midnight, and where the clocks change.
  ['962795551234', undefined],
  ['213 551234567', 'By the clock in Algeria: Tuesday 5\u00A0January, 10:30 - 11:30 PM'],
  ['+20 1001234567', t('hourOfThisPhone')],
])('whose father is called at %s reads: %s', async (phone, expected) => {
  await signIn({ phone: '962790000001', myPhr: { phr_id: 1 } });
  const scheduled_to = momentOf(new Date(2027, 0, 6, 0, 30));
  await show(<HourThere consultation={{ consultation_id: 9, scheduled_to, phr_id: 2, phr: { phone } }} />);
  expect(screen.queryByText(/./)?.props.children).toBe(expected);
});
