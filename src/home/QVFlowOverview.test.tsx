/*
 * Shows the home tab in the app's test harness and checks what follows from its start: the screens
 * that get opened, the stored values that get used up, the warning of a suspended card and the
 * question before leaving. The tests prepare shared state first, such as `Constants`, `keyValue`,
 * the store and the network answers, and show the tab after that. Where a duty takes effect later,
 * `pass` lets the time go by before the check. The order matters, because the duties begin as soon
 * as the tab is there.
 */
import { act, screen } from '@testing-library/react-native';
import { BackHandler } from 'react-native';

import { events } from '#/core/events';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { clearConsultation } from '#/core/store/actions';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, speak, startWith, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, pressBack, showTab } from '#/testing/screen';
import { homeParts } from './bodies/homeParts';
import { QVFlowOverview } from './QVFlowOverview';
import { isUncovered, laterParts } from './screen/laterParts';

/**
 * The payment type is written both on the plan and inside its `paymentType`, so the two agree. The
 * default of 11 is the type with which status 4 brings the warning in the table below.
 */
const withStatus = (qvo_subscription_status_id: number, payment_type_id = 11): Member => ({
  subscription: {
    qvo_subscription_status_id,
    subscriptionPlan: { payment_type_id, paymentType: { payment_type_id } },
  },
});
const showHome = () => showTab(QVFlowOverview);

// The home takes its bodies from `laterParts`, so they are put there by hand. Both consultation
// requests get a 404, so no test starts with a consultation from the server. Chat is the medium
// switched on, which is why later tests look for its buttons.
beforeEach(() => {
  laterParts.set(homeParts);
  isUncovered.set(true);
  startWith({ consultationInfo: { serviceMediums: { gsm: 0, chat: 1 } } });
  network.answer('GET banners', []);
  network.answer('GET sub-categories/recommended', {});
  network.answer('GET consultations/current', status(404));
  network.answer('GET consultations/last', status(404));
});

// Each row gives a campaign and the screens it opens, in order: a coupon comes after the plans,
// and `a_b_news-12` is split into the type `news` and the id `12`. An article without an id, an
// unhandled name and a name without a prefix open nothing. The campaign is emptied in every row,
// also when nothing opened.
test.each([
  ['a_b_subList', [{ name: 'QVSubscriptionOverview' }]],
  ['a_coupon', [{ name: 'QVSubscriptionOverview' }, { name: 'QVCouponView' }]],
  ['a_b_news-12', [{ name: 'QVArticleDetailsVC', params: { contentType: 'news', contentId: '12' } }]],
  ['a_article-', []],
  ['a_healthList', []],
  ['subList', []],
])("the partner's campaign %s is followed once", async (campaign, screens) => {
  Constants.partnerCampaign = campaign;
  await showHome();
  expect(openScreens()).toEqual(screens);
  expect(Constants.partnerCampaign).toBe('');
});

// The question already in the store holds the campaign back. It is still emptied, so it cannot
// take the member away later on.
test('whoever asks a doctor by then is not led away by the campaign', async () => {
  startWith({ consultation: { medium: 'Chat', questionBody: 'A cough' } });
  Constants.partnerCampaign = 'a_subList';
  await showHome();
  expect([openScreens(), Constants.partnerCampaign]).toEqual([[], '']);
});

// The whole record is handed on as parameters, with `followup` added: true for the record with an
// `attachmentId`, false for the one with `redirect_to`. The key is gone afterwards, so the next
// start does not open the consultation again.
test.each([
  [{ consultationId: '7', attachmentId: '3' }, true],
  [{ consultationId: '7', redirect_to: 'labs' }, false],
])('the stored consultation %j opens', async (record, followup) => {
  await keyValue.set('FollowUpAutoLogin', JSON.stringify(record));
  await showHome();
  await pass(2000);
  expect(openScreens()).toEqual([{ name: 'QVConsultationDetails', params: { ...record, followup } }]);
  expect(await keyValue.get('FollowUpAutoLogin')).toBeNull();
});

// The last value is not JSON, yet it ends like the others: the choice of medium appears and the
// key is removed. A stored `GSM` does not skip the choice either.
test.each(['{"medium":"GSM"}', '{"phr_selection":true}', 'broken'])(
  'the stored start %s lets the member choose a medium',
  async (stored) => {
    await keyValue.set('@consultationRedirect', stored);
    await showHome();
    await pass(2000);
    expect(screen.getByTestId('medium_Chat')).toBeTruthy();
    expect(await keyValue.get('@consultationRedirect')).toBeNull();
  },
);

// Here the value is written after the tab is shown, the reverse of the test above. The 3000 ms are
// longer than the 2000 after which that test found its value used up.
test('what a link stores while the home shows is kept for after its restart', async () => {
  await showHome();
  await keyValue.set('@consultationRedirect', '{"medium":"Chat"}');
  await pass(3000);
  expect(await keyValue.get('@consultationRedirect')).not.toBeNull();
});

// `postLoginAction` is called by hand in place of a real sign-in. The exact match at the end shows
// that the landing page is gone and the plans stand alone.
test("a guest's coupon link leads to the plans after the sign-in", async () => {
  Constants.adjustData = { creative: 'SAVE' };
  await showHome();
  act(() => events.emit('openAuthFlow'));
  expect(openScreens()).toMatchObject([{ name: 'QVAuthLandingPage' }]);
  act(() => Constants.postLoginAction?.());
  expect(openScreens()).toEqual([{ name: 'QVSubscriptionOverview' }]);
});

// Each of the last three rows differs from the first in one value, so each shows one condition
// that alone prevents the warning: told before, another payment type, another status.
test.each([
  [4, 11, false, true],
  [4, 11, true, false],
  [4, 3, false, false],
  [1, 11, false, false],
])(
  'status %d, payment type %d, told before: %s; the card is warned of: %s',
  async (state, type, wasTold, isTold) => {
    // Set for every row, so that the outcome does not hang on what an earlier row left in
    // `Constants`.
    Constants.suspendedAlertShow = wasTold;
    await signIn(withStatus(state, type));
    await showHome();
    await pass(5000);
    expect(screen.queryByTestId('account_suspended_popup_title') !== null).toBe(isTold);
  },
);

// Eight seconds pass without the warning, though five are enough in the table above. Once the
// consultation is cleared it does come, so it is put off and not dropped.
test('the warning of the card does not come over a consultation', async () => {
  await signIn(withStatus(4));
  startWith({ consultation: { id: 9, medium: 'GSM', questionBody: 'A cough', reached: 'sent' } });
  await showHome();
  await pass(8000);
  expect(screen.queryByTestId('account_suspended_popup_title')).toBeNull();
  // `void` keeps the result of the dispatch from `act`, which would take a returned promise for
  // asynchronous work.
  act(() => void store.dispatch(clearConsultation()));
  await pass(5000);
  expect(screen.getByTestId('account_suspended_popup_title')).toBeOnTheScreen();
});

// English is set because the button is found by its label `Yes`. Neither press calls `exitApp` by
// itself; only the answer to the alert does.
test('the second press of the back button asks before the app is left', async () => {
  speak('en');
  const exit = jest.spyOn(BackHandler, 'exitApp');
  await showHome();
  await pressBack();
  expect(alertText()).toBeUndefined();
  await pressBack();
  expect(exit).not.toHaveBeenCalled();
  await press('Yes');
  expect(exit).toHaveBeenCalled();
});

// The name is an object where a text is expected, which breaks the interests card. Arabic is
// needed, as `QVHomeSubscribed` leaves that card out in left-to-right languages and its absence
// would then prove nothing. The plan card comes after it in the list, so finding it shows that the
// break did not spread.
test('a card that breaks leaves the rest of a cancelled subscription’s home standing', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  speak('ar');
  network.answer('GET sub-category', [{ sub_category_id: 1, name: { not: 'a text' } }]);
  await signIn(withStatus(3));
  await showHome();
  expect(await screen.findByTestId('plan_card')).toBeTruthy();
  expect(screen.queryByTestId('interests_card')).toBeNull();
  expect(screen.getByTestId('home_medium_Chat')).toBeTruthy();
});
