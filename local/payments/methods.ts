import { cardProcessor, olderCardProcessor } from './cards';
import { fortumo, mondia, myFatoora, operatorPortal, paypal, withoutPayment } from './portals';
import type { Method } from './records';

/** How each payment type is paid, by its id. */
export const methods: Partial<Record<number, Method>> = {
  10: olderCardProcessor,
  11: cardProcessor,
  13: withoutPayment,
  14: withoutPayment,
  16: paypal,
  20: fortumo('old'),
  23: mondia,
  25: myFatoora,
  27: fortumo('new'),
  28: withoutPayment,
  29: operatorPortal,
};
