import { subscribeUser } from '#/core/endpoints/subscriptions';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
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
  const response = await subscribeUser(plan);
  if (!isSameMember()) return;
  if (isRefusal(response.code)) Constants.paymentError = getErrorMsg(response);
  navigation.navigate('QVCompleteSubscriptionPopUp', {
    methodType: 'insurance',
    isSuccess: response.code === 200,
  });
}
