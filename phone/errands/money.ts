import { sampleOption } from '../../journeys/samples/payments';
import { testCards } from '../../local/payments/processor';
import { pressOnPage } from '../rig/webPage';
import { type Errand, enter, press } from './errand';

export const moneyErrands: Record<string, Errand> = {
  'pay by card': {
    as: 'huda',
    opens: ['QVCreditCardVariantB', { item: sampleOption(11, 1) }],
    steps: [
      // A card is never kept.
      enter('CreditCardInput_cardPimber', testCards.asks.number),
      enter('CreditCardInput_MM', '12'),
      enter('CreditCardInput_YY', '45'),
      enter('CreditCardInput_CVV', '123'),
      press('card_consent'),
      press('Subscribe Now'),
      { control: 'RNCWebView', does: (phone) => pressOnPage(phone, 'Confirm payment') },
    ],
    end: 'Subscription Successful',
  },
  'book an appointment': {
    as: 'huda',
    opens: ['QVDaleelDetails', { locationId: 2002 }],
    steps: [
      press('Book an appointment'),
      press('Book a video call'),
      press('Next day'),
      press('05:30 PM'),
      press('Confirm booking'),
    ],
    end: 'Your appointment is sent successfully',
    result: 'Cancel the appointment',
  },
  'order from the cart': {
    as: 'sara',
    setUp({ store, sample }) {
      const quote_id = String(sample.sara.member_id);
      store.carts.set(quote_id, [{ item_id: 1, sku: 'VIT-01', qty: 2, quote_id }]);
    },
    opens: ['QVMyCart'],
    steps: [
      press('Confirm order', 'Pay with'),
      press('address_701'),
      press('Cash on delivery'),
      press('Confirm order'),
    ],
    end: 'Your order has been sent',
    result: /no products added/,
  },
};
