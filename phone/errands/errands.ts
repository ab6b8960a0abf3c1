import { sampleOption } from '../../journeys/samples/payments';
import type { Edition } from '../../journeys/samples/sample';
import type { SampleName } from '../../local/data/members';
import { testCards } from '../../local/payments/processor';
import type { World } from '../../local/world';
import { pickDate } from '../rig/datePicker';
import type { Phone } from '../rig/phone';
import { pressOnPage } from '../rig/webPage';

/** One thing that a user does with a control. It is left out while what it brings is in view already. */
export type Step = {
  control: string | RegExp;
  does: (phone: Phone) => Promise<unknown>;
  brings?: string | RegExp;
  /** What is written there. Nobody should have to write it again. */
  text?: string;
};

export type Errand = {
  as: SampleName;
  edition?: Edition;
  setUp?: (world: World) => void;
  opens: [route: string, params?: object];
  steps: Step[];
  /** What says that all is done. */
  end: string | RegExp;
  /** What the first screen shows to who comes back after it. */
  result?: string | RegExp;
};

const press = (control: string | RegExp, brings?: string | RegExp): Step => ({
  control,
  does: (phone) => phone.press(control),
  brings,
});
const enter = (control: string, text: string): Step => ({
  control,
  does: (phone) => phone.type(control, text),
});
const type = (control: string, text: string): Step => ({ ...enter(control, text), text });
const pick = (control: string, date: string): Step => ({
  control,
  does: (phone) => pickDate(phone, control, date),
});

const FATHER = 1014;

export const errands: Record<string, Errand> = {
  'ask a doctor for the father': {
    as: 'sara',
    setUp(world) {
      world.doctor.hold();
      world.consultations = [];
    },
    opens: ['HomePage'],
    steps: [
      press('home_medium_Chat'),
      type('askConsultationTxt', 'He has had a headache since yesterday evening'),
      press('btn_askConsultationBtn'),
      press(/محمود سالم/),
      press('Continue'),
    ],
    end: 'new_waiting_room',
  },
  'add a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [
      press('Add new reminder'),
      type('drugName', 'Fol'),
      press('Folina'),
      press('frequency'),
      press('Weekly'),
      press('Add another dose', 'time_1'),
      pick('time_0', '08:00'),
      press('quantity_0'),
      press('0.5'),
      pick('time_1', '20:00'),
      press('quantity_1'),
      press('1.5'),
      press('Add alarm'),
    ],
    end: 'Added',
    result: 'Folina',
  },
  'add a child': {
    as: 'sara',
    opens: ['QVPHRFamilyList'],
    steps: [
      press('add_person'),
      type('Full name', 'Nour Haddad'),
      pick('birthdayPlaceholder', '2024-05-17'),
      press('phr_relationType'),
      press('Child'),
      press('gender_female'),
      press('btn_profile_save_btn'),
    ],
    end: 'Submitted Successfully',
    result: 'Nour Haddad',
  },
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
  'correct and send a free question': {
    as: 'sara',
    opens: ['QVQuestionsInbox'],
    steps: [
      press('Edit Question'),
      type('questionBody', 'My right knee hurts on the stairs since last month.'),
      press('btn_sendQuestion'),
      press('Continue'),
      press('Next'),
      press('Next'),
      press('Next'),
      press('btn_sendAnyway'),
    ],
    end: 'Main Menu',
    result: /right knee/,
  },
  'add an allergy': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Medical Record'),
      press('Allergies'),
      press('Add'),
      press('Allergy name'),
      // It only searches. What was picked stays.
      enter('pre_question_allergy_placeholder_male', 'Peanut allergy'),
      press('item_0'),
      press('Save'),
    ],
    end: /^(Added|This is on the list already.)$/,
  },
  'save a weight': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Medical Record'),
      press('Personal Information'),
      type('weight', '64'),
      press('btn_profile_save_btn'),
    ],
    end: 'Submitted Successfully',
  },
  'write a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['HomePage'],
    steps: [
      press('addPostButton'),
      type('PISPostText', 'Which colour for the room?'),
      press('btn_createNow'),
    ],
    end: 'Which colour for the room?',
  },
  'comment on a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVPostDetails', { post_id: 906 }],
    steps: [type('addComment_txt', 'How lovely'), press('sendComment')],
    end: 'How lovely',
    result: 'How lovely',
  },
  'add a reading': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: FATHER }],
    steps: [
      press('allReadingTitle'),
      press('Blood sugar'),
      press('Add a reading'),
      // Tomorrow it would pass for a reading of that day.
      enter('reading_value', '98.5'),
      press('Fasting'),
      press('Continue'),
    ],
    end: /98\.5/,
    result: /98\.5/,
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
