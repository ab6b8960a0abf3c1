import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { pass, signIn } from '#/testing/app';
import { after, network } from '#/testing/network';
import { cardPlan, packageOf, subscribedTo } from '#/testing/plans';
import { show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVRenewSubscription } from './QVRenewSubscription';

const present = cardPlan(1, { packages: [packageOf(2, 'Family')] });
const larger = cardPlan(3, { number_of_consultations: 20, packages: [packageOf(7, 'Plus')] });

test('a screen reader is led to the plans that take the place of the notice', async () => {
  const focusOn = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
  const focus = () => (focusOn.mock.lastCall?.[0] as { props?: { children?: string } })?.props?.children;
  network.answer('GET subscriptions/plans', after(3000, [present, larger]));
  await signIn(subscribedTo(present, 6));
  await show();
  act(() =>
    QVActionSheet.show({ customView: <QVRenewSubscription ActionSheetStyle source="consultation" /> }),
  );
  await pass(1000);
  expect(focus()).toBe('You have reached your consulting limit!');
  // Who can wait for that day pays once.
  expect(screen.getByText(/Renews on .*01-02-2030.*9 JOD/)).toBeVisible();
  await pass(3000);
  expect(focus()).toBe('Renewal Subscription');
  expect(screen.getByText(/Renews on .*01-02-2030.*9 JOD/)).toBeVisible();
});
