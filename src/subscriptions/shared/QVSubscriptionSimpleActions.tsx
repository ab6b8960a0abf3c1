import { View } from 'react-native';

import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { dayText } from '#/ui/text/dayText';
import { ExpiredNotice, SubscribeNotice, SuspendedNotice, UnpaidNotice } from '../status/statusNotices';
import { paidUntil } from './plans/nextPayment';
import { CARD_PROCESSOR, isRenewedByCard, paymentTypeOf } from './plans/planRules';
import { QVRenewSubscription } from './QVRenewSubscription';

const GUEST_SPACE = 30;

type Props = {
  /** Opens the screen that takes another card. */
  onRequestUpdate?: () => void;
  /** As the content of the sheet. */
  popUpMode?: boolean;
};

/** What is wrong with the member's subscription, and the next step. */
export function QVSubscriptionSimpleActions(props: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  return member ? noticeOf(member.subscription, props) : <View style={{ height: GUEST_SPACE }} />;
}

function noticeOf(subscription: Subscription | null | undefined, { popUpMode, onRequestUpdate }: Props) {
  if (!subscription?.subscriptionPlan) return <SubscribeNotice popUpMode={popUpMode} />;
  const paymentType = paymentTypeOf(subscription);
  switch (subscription.qvo_subscription_status_id) {
    case SubscriptionStatus.expired:
      return <ExpiredNotice popUpMode={popUpMode} endedOn={dayText(paidUntil(subscription))} />;
    case SubscriptionStatus.suspended: {
      const isByCard = (paymentType ?? CARD_PROCESSOR) === CARD_PROCESSOR;
      return <SuspendedNotice popUpMode={popUpMode} isByCard={isByCard} onRequestUpdate={onRequestUpdate} />;
    }
    case SubscriptionStatus.unpaid:
      return <UnpaidNotice popUpMode={popUpMode} />;
    case SubscriptionStatus.limit_exceeded:
      return isRenewedByCard(subscription) ? (
        <QVRenewSubscription source="profile" popUpMode={popUpMode} />
      ) : null;
    default:
      return null;
  }
}
