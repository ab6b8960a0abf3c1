/*
 * Renders the member header, once alone and once beside the subscribe banner, and checks which
 * text shows and which screen a press on it opens.
 */
import { screen } from '@testing-library/react-native';
import { QVLoginSubscribeBanner } from '#/home/cards/QVLoginSubscribeBanner';
import { keepBill } from '#/payments/shared/openBill';
import { openScreens, signIn } from '#/testing/app';
import { planOf, subscribedTo } from '#/testing/plans';
import { press, show } from '#/testing/screen';
import { MemberHeader } from './MemberHeader';

test.each([
  ['a new bill', 0, /has not begun: .*9 JOD/, 'QVSubscriptionInfoVC'],
  ['a bill that was left', 8, /^Not subscribed$/, 'QVSubscriptionOverview'],
  ['no bill', undefined, /^Not subscribed$/, 'QVSubscriptionOverview'],
])('a member without a plan who has %s, %s days old, reads %s', async (_, days, text, leadsTo) => {
  const member = { member_id: 7, canAccessService: false };
  await signIn(member);
  // Compared with undefined, since 0 days stands for a bill made just now and not for none.
  if (days !== undefined)
    keepBill({ screen: 'QVWeAcceptPayment', plan: { ...planOf(1, 9), id: '1' }, reference: 7400 });
  // The clock moves only after the bill is kept; with 8 days, the bill then lies that far back.
  jest.setSystemTime(Date.now() + (days ?? 0) * 24 * 60 * 60_000);
  await show(<MemberHeader member={member} />);
  // The pattern covers only part of the text, so press is given the text as it was rendered.
  await press(screen.getByText(text).props.children);
  expect(openScreens().at(-1)?.name).toBe(leadsTo);
});

test('as long as a used-up plan takes money, the home says when and how much, also where it offers the next', async () => {
  const member = subscribedTo(planOf(1, 9), 6);
  await signIn(member);
  await show(
    <>
      <MemberHeader member={member} />
      <QVLoginSubscribeBanner isLogged />
    </>,
  );
  // The two patterns begin differently, which keeps the header's and the banner's similar texts
  // apart.
  expect(screen.getByText(/reached the limit Renews on .*01-02-2030.*9 JOD/)).toBeTruthy();
  await press(screen.getByText(/0 of 3 left Renews on .*01-02-2030.*9 JOD/).props.children);
  // There it can be cancelled.
  expect(openScreens().at(-1)?.name).toBe('QVSubscriptionInfoVC');
});
