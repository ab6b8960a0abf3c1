import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { usePurchaseLifetime } from '#/subscriptions/shared/usePurchaseLifetime';
import { MethodTiles } from './MethodTiles';

type Params = {
  /** By their number of days. */
  plans?: Record<number, PlanPaymentOption[]>;
};

/** The plans that belong to no package, the shortest first. */
export function QVPlansDurations({ navigation, route }: ScreenProps<Params>) {
  usePurchaseLifetime();
  // Keys that are whole numbers come in ascending order, however they were added.
  const options = Object.values(route.params.plans ?? {}).flat();
  return (
    <PaymentFrame title={t('24hours')}>
      <MethodTiles
        navigation={navigation}
        title={t('otherPlans')}
        subTitle={t('payPayWalletTitleDescription')}
        options={options}
        onChoose={({ id }) => trackEvent('Other Plan Selected', { plan_id: id })}
      />
    </PaymentFrame>
  );
}
