import type { Operations } from './operations';
import { askProcessor } from './processor';

/** Has a card turned into a token, which the service can charge. */
export const startCheckoutPayment: Operations['startCheckoutPayment'] = (card) =>
  askProcessor(card, 'tokens', {
    type: 'card',
    number: card.cNumber,
    expiry_month: Number(card.expireMonth),
    // One form asks for the year's last two digits only.
    expiry_year: Number(card.expireYear) + (card.expireYear.length <= 2 ? 2000 : 0),
    cvv: card.cvv,
    name: card.holder,
  });
