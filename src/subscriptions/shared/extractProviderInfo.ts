import { pending } from '#/core/pending';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { IconName } from '#/ui/icons/registry';

/** The picture of a way of paying. */
export type ProviderInfo = (
  | { type: 'svg'; source: IconName | undefined }
  | { type: 'image'; source: { uri: string } | number }
) & {
  resizeMode?: 'contain';
  style?: { width: number; height: number; marginTop?: number };
  isAppleOrGooglePay?: boolean;
};

export function extractProviderInfo(_option: PlanPaymentOption): ProviderInfo {
  pending('extractProviderInfo');
  return { type: 'svg', source: 'payment_icon_credit_card' };
}
