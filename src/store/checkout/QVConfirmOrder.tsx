import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';
import type { CheckoutParams } from './checkoutParams';

export function QVConfirmOrder(_: ScreenProps<CheckoutParams>) {
  pending('QVConfirmOrder');
  return null;
}
