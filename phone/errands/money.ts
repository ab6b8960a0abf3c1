import { sampleOption } from '../../journeys/samples/payments';
import { DAY, dayText } from '../../local/dates';
import { testCards } from '../../local/payments/processor';
import { pressOnPage } from '../rig/webPage';
import { type Errand, enter, MINUTE, pick, press, type Step } from './errand';

/** The checkout of one way to pay. */
const offerOf = (option: ReturnType<typeof sampleOption>) => ({ plans: [option], minimum: option });

/** From a list, or by typing where that could not be read. */
const choose = (control: string, name: string): Step => ({
  control,
  async does(phone) {
    await phone.press(control);
    await (phone.has(name) ? phone.press(name) : phone.type(control, name));
  },
});

/** On Fridays nobody takes samples at home. */
function nextSunday(): string {
  const days = 7 - new Date().getUTCDay() || 7;
  return dayText(Date.now() + days * DAY);
}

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
      // Nobody books a Friday.
      ...(new Date(Date.now() + 60 * MINUTE).getDay() === 4 ? [press('Next day')] : []),
      press('05:30 PM'),
      press('Confirm booking'),
    ],
    end: 'Your appointment is sent successfully',
    result: 'Cancel an appointment',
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
  'change to another plan, with a kept card': {
    as: 'sara',
    opens: ['QVSubscriptionOverview', { redirectPlanID: 6 }],
    steps: [
      press('Subscribe Now'),
      press('saved_card_7002'),
      { control: 'RNCWebView', does: (phone) => pressOnPage(phone, 'Confirm payment') },
    ],
    end: 'Subscription Successful',
  },
  'take a month that a coupon pays': {
    as: 'huda',
    opens: ['QVSubscriptionOverview'],
    steps: [press('couponRow'), enter('couponCode', 'FREEMONTH'), press('btn_activeTheCoupon')],
    end: 'Subscription Successful',
    result: 'Free plan',
  },
  'pay by phone credit': {
    as: 'huda',
    opens: ['QVNewCreditCard', { item: offerOf(sampleOption(9)) }],
    steps: [press('other_methods'), press(/^method_/), enter('pinCode', '123456'), press('btn_ConfirmCode')],
    end: 'Subscription Successful',
  },
  'pay in cash': {
    as: 'huda',
    opens: ['QVCashOnDelivery', { plan: sampleOption(24) }],
    steps: [
      enter('cashAddress', '12 Sea Road'),
      press('Select city'),
      press('Jeddah'),
      press('btn_we_accept_subscribe_now'),
      press('Continue'),
    ],
    end: 'Subscription Successful',
  },
  'cancel the subscription': {
    as: 'sara',
    opens: ['QVUnsubscribeVC', {}],
    steps: [enter('Notes / other reasons', 'I am moving abroad'), press('btn_cancelSubscription')],
    // On the home.
    end: /Ends on /,
  },
  'change the cart': {
    as: 'sara',
    setUp({ store, sample }) {
      const quote_id = String(sample.sara.member_id);
      store.carts.set(quote_id, [
        { item_id: 1, sku: 'VIT-01', qty: 1, quote_id },
        { item_id: 2, sku: 'SKN-03', qty: 2, quote_id },
      ]);
    },
    opens: ['QVMyCart'],
    steps: [press('quantity_plus', '3'), press(/^Remove from the cart: Vitamin D/, '21.000 JOD')],
    end: '21.000 JOD',
    result: '21.000 JOD',
  },
  'order the tests with a visit at home': {
    as: 'omar',
    opens: [
      'QVDrugDelivery',
      { consultation_id: 2991, consultationInfo: { consultation_id: 2991, phr_id: 1020 } },
    ],
    steps: [
      press('Complete blood count (CBC)'),
      press('Continue'),
      press(/^address_/),
      press(/^Home visit/),
      press('Continue'),
      pick('lab_day', nextSunday()),
      press('slot_09:00 AM'),
      press('Continue'),
      // A national number is never kept.
      enter('theNationalityID', '1023456789'),
      press('Continue'),
      press('Confirm order'),
    ],
    end: 'Your order has been sent',
  },
  "order a prescription's medicines": {
    as: 'omar',
    opens: [
      'QVDrugDelivery',
      {
        consultation_id: 2991,
        consultationInfo: { consultation_id: 2991, phr_id: 1020 },
        removeDrugSection: false,
      },
    ],
    steps: [
      press('drug_900', 'brand_11'),
      press('brand_11'),
      press('drug_901', 'brand_21'),
      press('brand_21'),
      press('Continue'),
      press(/^address_/),
      press('Confirm order'),
    ],
    end: 'Your order has been sent',
  },
  'add an address': {
    as: 'sara',
    opens: ['QVMyAddresses'],
    steps: [
      press('btn_createAddressTitle'),
      enter('AddressName', 'Office'),
      choose('select_city', 'Irbid'),
      choose('AreaName', 'الحصن'),
      enter('streetName', 'University Street'),
      press('Continue'),
    ],
    end: 'My address: Office',
    result: 'My address: Office',
  },
  'change the second address': {
    as: 'sara',
    opens: ['QVMyAddresses'],
    steps: [
      press(/^Options for the address: بيت العائلة/),
      press('Edit address'),
      choose('AreaName', 'الثنية'),
      press('Continue'),
    ],
    end: /الثنية.*Karak/,
    result: /الثنية.*Karak/,
  },
};
