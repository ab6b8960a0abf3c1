/*
 * Opens the subscription entry and chooses, anew for each linked plan, between the list of
 * packages and the exchange of the member's present plan. The outer component takes part in the
 * purchase's lifetime and looks for a coupon in the profile; the inner one reads the subscription
 * on its first render and keeps the decision in state. A member who already has the linked plan is
 * sent back with an alert instead.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import type { Navigation, ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';
import { isPlan } from '../shared/plans/planRules';
import { usePurchaseLifetime } from '../shared/usePurchaseLifetime';
import { QVSwitchSubscription } from '../upgrade/QVSwitchSubscription';
import type { PlanId } from './packageCards';
import { QVPlansVariantE } from './QVPlansVariantE';
import { takeProfileCoupon } from './useAppliedCoupon';

/** These operators' subscriptions can't be exchanged for another. */
const FIXED_METHODS: unknown[] = [paymentMethodsIDs.Idex, paymentMethodsIDs.threeANet];

type Params = {
  /** The plan that the caller wants bought. */
  redirectPlanID?: PlanId;
};

/**
 * Needs the right to unsubscribe, a plan on record and a payment method outside FIXED_METHODS.
 * Without a subscription the answer is false, which leads to the list of packages.
 */
function canChangePlan(subscription?: Subscription | null): boolean {
  const plan = subscription?.subscriptionPlan;
  return Boolean(subscription?.canUnsubscribe && plan && !FIXED_METHODS.includes(plan.payment_type_id));
}

/** An offer is followed again by one who has bought it already. At the limit of a plan it may be bought once more. */
const hasBought = (subscription?: Subscription | null, planId?: PlanId): boolean =>
  subscription?.qvo_subscription_status_id === SubscriptionStatus.active &&
  isPlan(subscription.subscriptionPlan, planId);

/** Where every purchase begins. */
export function QVSubscriptionOverview({ navigation, route }: ScreenProps<Params>) {
  const redirectPlanID = route.params?.redirectPlanID;
  usePurchaseLifetime();
  useEffect(() => void takeProfileCoupon(), []);
  // The key mounts Entry anew for another linked plan; without it the decisions held in its state
  // would still be those of the first.
  return <Entry key={redirectPlanID} navigation={navigation} redirectPlanID={redirectPlanID} />;
}

function Entry({ navigation, redirectPlanID }: Params & { navigation: Navigation }) {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  // Decided once: a first purchase must not turn the screen below its result into an upgrade.
  const [isUpgrade] = useState(Boolean(redirectPlanID) && canChangePlan(subscription));
  // Tied to isUpgrade, so a member whose plan cannot be changed is not turned away, even when the
  // link names that very plan.
  const [isBought] = useState(isUpgrade && hasBought(subscription, redirectPlanID));
  const loader = useRef<QVLoaderHandle>(null);
  const { bottom } = useSafeAreaInsets();
  // As an effect event it sees the current navigation without being a dependency of the effect
  // that calls it.
  const leave = useEffectEvent(() => {
    // No plans are read on this way out, so a link's filter would otherwise remain and narrow the
    // next entry.
    dropPackageFilter();
    navigation.goBack();
    QVAlert.show({ title: t('plan_id_valid_already_subscription') });
  });
  useEffect(() => {
    if (isBought) leave();
  }, [isBought]);

  // Stands after the hooks, which must run on every render, and before the lists, which would
  // request plans on mounting.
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

function dropPackageFilter(): void {
  Constants.filterPackageName = null;
}

const styles = createStyles({ testimonials: { marginTop: 12 } });
