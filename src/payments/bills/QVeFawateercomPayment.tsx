import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { BillFrame, BillSteps } from './BillFrame';
import { createPayment } from './createPayment';
import { PlanCard } from './PlanCard';
import { Reference } from './Reference';
import { useBillStatus } from './useBillStatus';

const STEPS = [1, 2, 3, 4, 5, 6, 7, 8, 9] as const;

/** A bill that is paid by its number, in a bank's app or at an office. */
export function QVeFawateercomPayment({ navigation, route }: ScreenProps<{ plan: PlanPaymentOption }>) {
  const { plan } = route.params;
  const bill = useReply(() => createPayment(plan), plan.qvo_subscription_plan_id, {
    onFailure: showAllResponseMessage,
    isAskedByHand: true,
  });
  useBillStatus(navigation, 'eFawateercom', bill.data);
  const reference = bill.data?.qvo_efawateercom_request_initiation_id;

  return (
    <BillFrame title={t('24hours')}>
      <PlanCard plan={plan} />
      <BillSteps
        title={t('toEnableService')}
        steps={STEPS.map((step) => t(`efawaterkomSteps${step}`, reference))}
      />
      <Reference reference={reference} isLoading={bill.isLoading} onRetry={bill.reload} />
    </BillFrame>
  );
}
