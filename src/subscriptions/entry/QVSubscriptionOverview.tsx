import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Member } from '#/core/records/member';
import type { Subscription } from '#/core/records/subscriptions';
import type { Navigation, ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';
import { isPlan, isSubscribed } from '../shared/planRules';
import { usePurchaseLifetime } from '../shared/usePurchaseLifetime';
import { QVSwitchSubscription } from '../upgrade/QVSwitchSubscription';
import type { PlanId } from './packageCards';
import { QVPlansVariantE } from './QVPlansVariantE';
import { takeProfileCoupon } from './useAppliedCoupon';
import { leaveWithPlan } from './withoutPlans';

/** These operators' subscriptions can't be exchanged for another. */
const FIXED_METHODS: unknown[] = [paymentMethodsIDs.Idex, paymentMethodsIDs.threeANet];

type Params = {
  /** The plan that the caller wants bought. */
  redirectPlanID?: PlanId;
};

function canChangePlan(subscription?: Subscription | null): boolean {
  const plan = subscription?.subscriptionPlan;
  return Boolean(subscription?.canUnsubscribe && plan && !FIXED_METHODS.includes(plan.payment_type_id));
}

/** An offer is followed again by one who has bought it already. At the limit of a plan it may be bought once more. */
const hasBought = (member: Member | null, planId?: PlanId): boolean =>
  isSubscribed(member) && isPlan(member?.subscription?.subscriptionPlan, planId);

/** Where every purchase begins. */
export function QVSubscriptionOverview({ navigation, route }: ScreenProps<Params>) {
  const redirectPlanID = route.params?.redirectPlanID;
  usePurchaseLifetime();
  useEffect(() => void takeProfileCoupon(), []);
  return <Entry key={redirectPlanID} navigation={navigation} redirectPlanID={redirectPlanID} />;
}

function Entry({ navigation, redirectPlanID }: Params & { navigation: Navigation }) {
  const member = useAppSelector((state) => state.loggedUser);
  // Decided once: a first purchase must not turn the screen below its result into an upgrade.
  const [isUpgrade] = useState(Boolean(redirectPlanID) && canChangePlan(member?.subscription));
  const [isBought] = useState(isUpgrade && hasBought(member, redirectPlanID));
  const loader = useRef<QVLoaderHandle>(null);
  const { bottom } = useSafeAreaInsets();
  const leave = useEffectEvent(() => {
    Constants.filterPackageName = null;
    leaveWithPlan(navigation);
  });
  useEffect(() => {
    if (isBought) leave();
  }, [isBought]);

  if (isBought) return null;
  return (
    <PaymentFrame title={isUpgrade ? t('change_subscription') : t('24hours')}>
      <ScrollView bounces={false} contentContainerStyle={{ paddingBottom: bottom + 20 }}>
        {isUpgrade ? (
          <QVSwitchSubscription navigation={navigation} redirectPlanID={redirectPlanID} />
        ) : (
          <QVPlansVariantE navigation={navigation} redirectPlanID={redirectPlanID} loader={loader} />
        )}
        {Constants.TESTIMONIALS_IN_SUBSCRIPTION && (
          <QVTestimonials showIndicator leftSpace={20} containerStyle={styles.testimonials} />
        )}
      </ScrollView>
      <QVLoader ref={loader} />
    </PaymentFrame>
  );
}

const styles = createStyles({ testimonials: { marginTop: 12 } });
