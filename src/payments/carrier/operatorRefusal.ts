import type { PreparedPayment } from '#/core/records/payments';
import type { ApiResponse } from '#/core/service/serviceClient';

/** For these an operator sends a text that is meant for the member. */
const GROUPS = [
  'Invalid_MobileNumber',
  'Invalid_MobileOrOperator',
  'Invalid_Operator',
  'Generic_Error_Retry',
  'Generic_Error_NoRetry',
  'Insufficient_Funds',
  'Hit_Limits',
  'Operation_Rejected',
  'Operation_Rejected_Operator',
  'Invalid_PIN',
  'Expired_PIN',
  'Mobile_AlreadySubscribed',
  'OperatorIssue_SMSNotSent',
  'Expired_Card',
];

/** Why an operator takes no money, in its own words. Nothing where it has none for the member. */
export function operatorRefusal({ data }: ApiResponse<unknown>): string | undefined {
  const { errorGroup = '', errorMask } = (data ?? {}) as PreparedPayment;
  return (GROUPS.includes(errorGroup) && errorMask) || undefined;
}
