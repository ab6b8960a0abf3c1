import { subscribeUser } from '#/core/endpoints/subscriptions';
import { rememberMember } from '#/core/session/rememberMember';
import type { PaymentContext } from './paymentContext';

export type InsuranceRecord = {
  plan_id?: number;
  payment_type_id?: number;
  /** The insurer's place in the directory. */
  location_id?: number;
  insurance_no?: string;
  policy_number?: string;
  date_of_birth?: string;
  name?: string;
  staticName: 'tawuniya' | 'bupa';
};

export async function subscribeViaInsurance(context: PaymentContext<InsuranceRecord>): Promise<void> {
  const { plan_id, payment_type_id, location_id, insurance_no, policy_number, date_of_birth } = context.plan;
  context.startLoading();
  const isSameMember = rememberMember();
  const { code } = await subscribeUser({
    plan_id,
    payment_type_id,
    location_id,
    insurance_no,
    policy_number,
    date_of_birth,
  });
  context.stopLoading();
  if (!isSameMember()) return;
  const isSuccess = code === 200;
  context.navigation.navigate('QVCompleteSubscriptionPopUp', {
    methodType: 'insurance',
    subMethodType: '',
    isSuccess,
    ...(isSuccess && { insuranceName: context.plan.name, staticName: context.plan.staticName }),
  });
}
