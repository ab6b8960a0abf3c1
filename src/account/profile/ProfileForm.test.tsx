/*
 * Runs the profile screen against a fake network and the real store, mostly through what it sends
 * and which screens stay open. The cases cover the booking variant, validation, leaving with
 * edits, the phone row, the Saudi fields and the removal of the picture. A recurring point is that
 * a save sends only the fields that the member changed.
 */
import { act, screen } from '@testing-library/react-native';
import { PhoneOfMember } from '#/account/phone/PhoneOfMember';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { openScreens, signIn, store } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import { QVEditProfileVC } from './QVEditProfileVC';

const SAVE = 'PUT members/7';
/** Answers with the screens that are open when the booking goes on. */
const onCompleteInfo = jest.fn(openScreens);
/**
 * The gender is stored as an Arabic word. The form turns it into a key on both sides of its
 * comparison, so it does not count as a change.
 */
const member = {
  userId: 7,
  first_name: 'Sara',
  last_name: 'Haddad',
  gender: 'ذكر',
  date_of_birth: '1990-05-01',
  email: 'sara@example.com',
};

/**
 * Opens the booking variant, which leaves out the picture, the password link and the Saudi fields.
 */
async function open(changes = {}) {
  await signIn({ ...member, ...changes });
  await showScreen(QVEditProfileVC, { hideNonBookingFields: true, onCompleteInfo });
}

const save = () => press('btn_profile_save_btn');
const errors = () => screen.queryAllByRole('alert').map(({ props }) => props.children);

test('a booking goes on once the profile is saved and closed', async () => {
  network.answer(SAVE, {});
  network.answer('GET members/current-info', { ...member, member_id: 7 });
  await open();
  await fill('lastName', "Al-Masri O'Neil Şahin");
  // On another phone.
  act(() => void store.dispatch(updateUserField({ first_name: 'Sarah', date_of_birth: '1991-05-01' })));
  await save();
  // The first name and birth date that changed in the store meanwhile are not sent back, because
  // only the last name was edited here.
  expect(network.sent(SAVE)).toEqual([{ last_name: "Al-Masri O'Neil Şahin" }]);
  // The callback returns the open screens, so an empty list proves that the form had closed before
  // the callback ran.
  expect(onCompleteInfo.mock.results).toEqual([{ type: 'return', value: [] }]);
});

// A booking needs an e-mail address as well. The name cases show that a digit, a leading blank and
// an empty text all fail the same rule, while an Arabic name of two words passes.
test.each([
  [{ email: null }, ['requiredField']],
  [{ date_of_birth: null, gender: null }, ['requiredField', 'requiredField']],
  [{ first_name: 'سارة ١', last_name: ' Haddad' }, ['inputValidationError', 'inputValidationError']],
  [{ first_name: '', last_name: 'بنت حداد' }, ['inputValidationError']],
])('%j is not enough', async (changes, expected) => {
  await open(changes);
  await save();
  expect(errors()).toEqual(expected.map((key) => t(key)));
  expect(network.requests).toEqual([]);
});

// Typing the stored name again is an edit without a difference, so leaving with "Sara" asks
// nothing.
test.each([
  { name: 'Sara', asks: false },
  { name: 'Sarah', asks: true },
])('leaving asks only when something would be lost: $name', async ({ name, asks }) => {
  await open();
  await fill('firstName', name);
  await pressBack();
  expect(openScreens()).toHaveLength(asks ? 1 : 0);
  expect(alertText()).toBe(asks ? t('confirmBackMsg') : undefined);
  if (asks) await press('alert_action_0');
  expect(openScreens()).toEqual([]);
});

test.each([
  ['takes the fee', SubscriptionStatus.active, true],
  ['once took the fee', SubscriptionStatus.expired, false],
])('a number through which the operator %s', async (_, qvo_subscription_status_id, stays) => {
  const subscription = {
    qvo_subscription_status_id,
    subscriptionPlan: { paymentType: { payment_type_id: 9 } },
  };
  await show(<PhoneOfMember member={{ ...member, phone: '962790000001', subscription }} />);
  await press('profile_phone');
  // No alert at all gives undefined, which counts here as the title not being shown.
  expect(alertText()?.includes(t('profileCantEditMobileTitle')) ?? false).toBe(stays);
});

test('an address that is emptied goes, and an id that never was is not sent', async () => {
  // This has to be set before the screen is shown, because the form decides only once, on
  // mounting, whether to read the Saudi details.
  Constants.COUNTRY_CODE = 'SA';
  const myPhr = { nationality_id: 45, phrAddress: { address: 'Olaya Street' } };
  network.answer('GET members/current-info', { ...member, member_id: 7, myPhr });
  network.answer(SAVE, {});
  await signIn(member);
  await showScreen(QVEditProfileVC, {});
  await fill('profile_address', '');
  await save();
  // An emptied address is a real change and goes out as an empty text. The national id is missing
  // both before and after, so it is left out.
  expect(network.sent(SAVE)).toEqual([{ address: '' }]);
});

// Being offline differs from a refusal: a refused removal counts as having no picture, but without
// any answer the member has to be told.
test('who removes their picture without a line hears that it is still there', async () => {
  network.answer('DELETE members/delete-account-image', offline);
  await signIn(member);
  await showScreen(QVEditProfileVC, {});
  await press('profile_image');
  await press(t('profile_remove_image_btn'));
  expect(alertText()).toBe(t('connectionIssue'));
});
