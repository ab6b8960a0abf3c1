import type { Operations } from './operations';
import { askProcessor } from './processor';

/** Hands a card in for a checkout that the service has opened. The payment is completed on the page that it names. */
export const submitTransaction: Operations['submitTransaction'] = (card) =>
  askProcessor(card, `checkouts/${encodeURIComponent(card.checkoutID)}/payment`, {
    brand: card.paymentBrand,
    number: card.cNumber,
    expiry_month: Number(card.expireMonth),
    expiry_year: Number(card.expireYear),
    cvv: card.cvv,
    name: card.holder,
  });
