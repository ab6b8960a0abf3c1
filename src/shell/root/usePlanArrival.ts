import { useEffect, useRef } from 'react';

import { isFlowOpen, isRoom } from '#/consultation/flow/steps';
import { whenFree } from '#/consultation/shared/whenFree';
import { navigate, stackRoutes } from '#/core/navigation';
import type { RouteName } from '#/core/routes';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { removeAfterPlan } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { whatWaits } from '#/subscriptions/result/resume';
import { openOver } from '#/ui/overlays/openOver';
import { QVAlert } from '#/ui/overlays/QVAlert';

const PURCHASE: RouteName[] = [
  'QVSubscriptionOverview',
  'QVPlansDurations',
  'QVNewCreditCard',
  'QVCreditCardPayment',
  'QVCompleteSubscriptionPopUp',
];
/** They find out by themselves that the money has come, and lead on. */
const LEAD_ON: RouteName[] = ['QV3DSecurePaymentVC', 'QVSTCPayPortalVC', 'QVCompleteSubscriptionPopUp'];
/** At a start, a question that was left goes on by itself. */
const OTHERS_GO_FIRST = 1500;

/** A bill may be paid a day later, and a bank may approve late: then the member hears of it, and can go on. */
export function usePlanArrival(): void {
  // What a sign-in brings doesn't tell it yet.
  const hasAccess = useAppSelector(({ loggedUser }) =>
    loggedUser && !loggedUser.loading ? Boolean(loggedUser.canAccessService) : null,
  );
  const before = useRef<boolean | null>(undefined);
  useEffect(() => {
    const isStart = before.current === undefined;
    const hasArrived = hasAccess && (isStart ? isScreenWaiting() : before.current === false);
    before.current = hasAccess;
    if (!hasArrived) return undefined;
    // A purchase that has ended meanwhile has led on by itself.
    const leadsOn = isBuying();
    const isSameMember = rememberMember();
    const timer = setTimeout(async () => {
      if (leadsOn && !(await whenFree(isSameMember, isInRoom))) return;
      if (isBuying()) endPurchase();
      else if (!leadsOn) offerWhatWaits();
    }, OTHERS_GO_FIRST);
    return () => clearTimeout(timer);
  }, [hasAccess]);
}

const isBuying = () => stackRoutes().some(({ name }) => PURCHASE.includes(name));

/** The doctor comes first. */
const isInRoom = () => isRoom(stackRoutes().at(-1)?.name ?? '');

/** They have gone on with the question by themselves, and may be writing on. */
const isAsking = () => isFlowOpen() || stackRoutes().some(({ name }) => name === 'QVAskFreeQuestion');

const isScreenWaiting = () => Constants.store?.getState().flow.afterPlan !== undefined;

/** Whoever still looks at the plans, or types a card's number, would pay a second time. */
function endPurchase(): void {
  if (LEAD_ON.some((name) => name === stackRoutes().at(-1)?.name)) return;
  openOver(() => navigate('QVCompleteSubscriptionPopUp', { isSuccess: true }));
}

function offerWhatWaits(): void {
  const waiting = whatWaits();
  if (!waiting || isAsking()) return;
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
