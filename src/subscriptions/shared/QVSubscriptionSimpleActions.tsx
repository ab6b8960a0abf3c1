import { type StyleProp, View, type ViewStyle } from 'react-native';

import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { ExpiredNotice, SubscribeNotice, SuspendedNotice, UnpaidNotice } from '../status/statusNotices';
import { CARD_PROCESSOR, paymentTypeOf } from './planRules';
import { QVRenewSubscription } from './QVRenewSubscription';

const GUEST_SPACE = 30;

type Props = {
  /** Opens the screen that takes another card. */
  onRequestUpdate?: () => void;
  customContainer?: StyleProp<ViewStyle>;
  /** As the content of the sheet. */
  popUpMode?: boolean;
};

/** What is wrong with the member's subscription, and the next step. */
export function QVSubscriptionSimpleActions({ customContainer, ...props }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  if (!member) return <View style={{ height: GUEST_SPACE }} />;
  const notice = noticeOf(member.subscription, props);
  return notice === undefined ? null : <View style={customContainer}>{notice}</View>;
}

/** Null leaves the box empty; undefined leaves it out. */
function noticeOf(subscription: Subscription | null | undefined, { popUpMode, onRequestUpdate }: Props) {
  if (!subscription?.subscriptionPlan) return <SubscribeNotice popUpMode={popUpMode} />;
  const paymentType = paymentTypeOf(subscription);
  switch (subscription.qvo_subscription_status_id) {
    case SubscriptionStatus.active:
      return null;
    case SubscriptionStatus.expired:
      return <ExpiredNotice popUpMode={popUpMode} endedAt={subscription.next_payment_date} />;
    case SubscriptionStatus.suspended: {
      const isByCard = (paymentType ?? CARD_PROCESSOR) === CARD_PROCESSOR;
      return <SuspendedNotice popUpMode={popUpMode} isByCard={isByCard} onRequestUpdate={onRequestUpdate} />;
    }
    case SubscriptionStatus.unpaid:
      return <UnpaidNotice popUpMode={popUpMode} />;
    case SubscriptionStatus.limit_exceeded:
      return <QVRenewSubscription source="profile" popUpMode={popUpMode} />;
    default:
      return undefined;
  }
}
