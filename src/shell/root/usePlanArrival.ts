import { useEffect, useRef } from 'react';

import { isFlowOpen, isRoom } from '#/consultation/flow/steps';
import { whenFree } from '#/consultation/shared/whenFree';
import { navigate, stackRoutes } from '#/core/navigation';
import type { RouteName } from '#/core/routes';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { dropQuestion, removeAfterPlan } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { endBills } from '#/payments/shared/openBill';
import { whatWaits } from '#/subscriptions/result/resume';
import { hasArrivedSince } from '#/subscriptions/shared/earlierPayment';
import { isBuying } from '#/subscriptions/shared/isBuying';
import { openOver } from '#/ui/overlays/openOver';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showToast } from '#/ui/overlays/toast';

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
  const planId = useAppSelector(({ loggedUser }) => loggedUser?.subscription?.qvo_subscription_plan_id);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the family may change the plan for which a courier is on his way
  useEffect(() => {
    if (hasAccess) endBills();
  }, [hasAccess, planId]);

  const before = useRef<boolean | null>(undefined);
  useEffect(() => {
    const isStart = before.current === undefined;
    const isNew = isStart ? isScreenWaiting() : before.current === false;
    const isBought = hasAccess && hasArrivedSince();
    before.current = hasAccess;
    if (!isBought && !(hasAccess && isNew)) return undefined;
    // A plan that has renewed itself would be taken for a second one.
    const title = t(isBought ? 'subscriptionSuccessNote' : 'planServesNow');
    // A purchase that has ended meanwhile has led on by itself.
    const leadsOn = isBuying();
    const isSameMember = rememberMember();
    const timer = setTimeout(async () => {
      if (leadsOn && !(await whenFree(isSameMember, isInRoom))) return;
      if (isBuying()) endPurchase();
      else if (!leadsOn) offerWhatWaits(title);
    }, OTHERS_GO_FIRST);
    return () => clearTimeout(timer);
  }, [hasAccess]);
}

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

function offerWhatWaits(title: string): void {
  const waiting = whatWaits();
  if (!waiting || isAsking()) return void showToast(title);
  const goOn = (close: () => void) => {
    close();
    waiting.goOn();
  };
  // A question stays among the drafts, and the next start sends none by itself.
  const later = (close: () => void) => {
    close();
    Constants.store?.dispatch(removeAfterPlan());
    Constants.store?.dispatch(dropQuestion());
  };
  QVAlert.show({
    title,
    body: waiting.text,
    buttons: [
      { label: t('continue'), action: goOn },
      { label: t('LaterTxt'), secondary: true, action: later },
    ],
  });
}
