import { screen } from '@testing-library/react-native';
import { keepBill } from '#/payments/shared/openBill';
import { openScreens, signIn } from '#/testing/app';
import { planOf } from '#/testing/plans';
import { press, show } from '#/testing/screen';
import { MemberHeader } from './MemberHeader';

test.each([
  [true, /open bill: .*9 JOD/, 'QVSubscriptionInfoVC'],
  [false, /^Not subscribed$/, 'QVSubscriptionOverview'],
])('a member without a plan who has a bill to pay (%s) reads %s', async (hasBill, text, leadsTo) => {
  const member = { member_id: 7, canAccessService: false };
  await signIn(member);
  if (hasBill) keepBill({ screen: 'QVWeAcceptPayment', plan: { ...planOf(1, 9), id: '1' }, reference: 7400 });
  await show(<MemberHeader member={member} />);
  await press(screen.getByText(text).props.children);
  expect(openScreens().at(-1)?.name).toBe(leadsTo);
});
