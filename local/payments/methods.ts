import { cashOnDelivery, cliq, efawateercom, fawry, weAccept } from './bills';
import { cardProcessor, olderCardProcessor } from './cards';
import { operatorPin } from './operators';
import { fortumo, insurance, mondia, myFatoora, operatorPortal, paypal, withoutPayment } from './portals';
import type { Method } from './records';

/** How each payment type is paid, by its id. */
export const methods: Partial<Record<number, Method>> = {
  9: operatorPin,
  10: olderCardProcessor,
  11: cardProcessor,
  13: withoutPayment,
  14: withoutPayment,
  16: paypal,
  17: weAccept,
  18: insurance,
  19: fawry,
  20: fortumo('old'),
  21: operatorPin,
  22: operatorPin,
  23: mondia,
  24: cashOnDelivery,
  25: myFatoora,
  26: efawateercom,
  27: fortumo('new'),
  28: withoutPayment,
  29: operatorPortal,
  31: operatorPin,
  33: cliq,
};
