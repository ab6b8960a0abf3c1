import { subscribeUser } from '#/core/endpoints/subscriptions';
import { rememberMember } from '#/core/session/rememberMember';
import type { PaymentContext } from './paymentContext';

type InsuranceRecord = {
  plan_id?: number;
  payment_type_id?: number;
  /** The insurer's place in the directory. */
  location_id?: number;
  insurance_no?: string;
  policy_number?: string;
  date_of_birth?: string;
};

export async function subscribeViaInsurance({
  plan,
  navigation,
}: PaymentContext<InsuranceRecord>): Promise<void> {
  const isSameMember = rememberMember();
  const { code } = await subscribeUser(plan);
  if (!isSameMember()) return;
  navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: 'insurance', isSuccess: code === 200 });
}
