import { useEffect, useRef } from 'react';

import { isFlowOpen } from '#/consultation/flow/steps';
import { stackRoutes } from '#/core/navigation';
import type { RouteName } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { removeAfterPlan } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { forgetBill } from '#/payments/shared/openBill';
import { whatWaits } from '#/subscriptions/result/resume';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** There the result of the purchase leads on. */
const PURCHASE: RouteName[] = [
  'QVSubscriptionOverview',
  'QVPlansDurations',
  'QVNewCreditCard',
  'QVCreditCardPayment',
  'QVCompleteSubscriptionPopUp',
];
/** At a start, a question that was left goes on by itself. */
const OTHERS_GO_FIRST = 1500;

/** A bill may be paid a day later, and a bank may approve late: then the member hears of it, and can go on. */
export function usePlanArrival(): void {
  const hasAccess = useAppSelector(({ loggedUser }) => loggedUser && Boolean(loggedUser.canAccessService));
  const before = useRef<boolean | null>(undefined);
  useEffect(() => {
    const isStart = before.current === undefined;
    const hasArrived = hasAccess && (isStart ? isScreenWaiting() : before.current === false);
    before.current = hasAccess;
    if (hasAccess) forgetBill();
    if (!hasArrived || isBuying()) return undefined;
    const timer = setTimeout(offerWhatWaits, OTHERS_GO_FIRST);
    return () => clearTimeout(timer);
  }, [hasAccess]);
}

const isBuying = () => stackRoutes().some(({ name }) => PURCHASE.includes(name));

const isScreenWaiting = () => Constants.store?.getState().flow.afterPlan !== undefined;

function offerWhatWaits(): void {
  const waiting = whatWaits();
  if (!waiting || isBuying() || isFlowOpen()) return;
  const goOn = (close: () => void) => {
    close();
    waiting.goOn();
  };
  // A question stays among the drafts.
  const later = (close: () => void) => {
    close();
    Constants.store?.dispatch(removeAfterPlan());
  };
  QVAlert.show({
    title: t('subscriptionSuccessNote'),
    body: waiting.text,
    buttons: [
      { label: t('continue'), action: goOn },
      { label: t('LaterTxt'), secondary: true, action: later },
    ],
  });
}
