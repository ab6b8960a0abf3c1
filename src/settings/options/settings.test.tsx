/*
 * Tests the settings screens by rendering them and pressing what a user would press. The network
 * gives prepared answers, and pass() lets pending work and timers run. Results are read from the
 * store, the stored entries, the requests sent and the open screens, so the tests cover the
 * effects of leaving, switching language, locking and changing a password as well as the texts
 * shown.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { navigate } from '#/core/navigation';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { loginUser } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import * as language from '#/platform/language';
import { biometrics } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { setLock } from '#/settings/shared/bioLock';
import { openScreens, pass, shownTab, signIn, speak, store, tracked } from '#/testing/app';
import { after, network, offline, silence, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { logout } from './logout';
import { QVAuthOptionsSettings } from './QVAuthOptionsSettings';
import { QVChangeLanguageVC } from './QVChangeLanguageVC';
import { QVEditPasswordVC } from './QVEditPasswordVC';
import { QVSettingVC } from './QVSettingVC';

const isSignedIn = () => store.getState().loggedUser !== null;

// The empty object is enough for a plan, because the screen only asks whether a subscription is
// there. With null the row must be missing.
test.each([
  ['whoever has a plan', {}, 1],
  ['nobody without one', null, 0],
])('in a country without the service, %s finds it in the settings', async (_, subscription, rows) => {
  Constants.COUNTRY_CODE = 'FR';
  await signIn({ subscription });
  await showScreen(QVSettingVC);
  expect(screen.queryAllByText('Subscription & Payment')).toHaveLength(rows);
});

test('whoever has taken off the lock of their phone can still take off that of the app', async () => {
  // With no sensor to report, it is the lock stored by the app that has to bring the row up.
  jest.spyOn(biometrics, 'sensor').mockResolvedValue(null);
  await signIn();
  await setLock(true);
  await showScreen(QVSettingVC);
  expect(screen.getByText(t('authLoginOptions'))).toBeVisible();
});

describe('leaving', () => {
  // Sets the lock both in storage and in the running app, so that whatIsLeft() can show whether
  // each copy was cleared.
  const openSettings = async (member = {}) => {
    await signIn(member);
    await keyValue.set('bioAuthSettings', '{"seen":true,"active":true}');
    Constants.BIO_AUTH_ACTIVE = true;
    await showScreen(QVSettingVC);
  };
  // The first button of the alert is the one that confirms.
  const confirm = async (row: string) => {
    await press(row);
    await press('alert_action_0');
  };
  const whatIsLeft = async () => [
    await getToken(),
    await keyValue.get('bioAuthSettings'),
    Constants.BIO_AUTH_ACTIVE,
  ];
  // In the order of whatIsLeft(): no token, no stored lock entry, and the lock off in memory.
  const NOTHING = [undefined, null, false];

  // With restartApp replaced, the tests can count restarts without running one.
  beforeEach(() => {
    jest.replaceProperty(device, 'os', 'ios');
    jest.spyOn(push, 'getToken').mockResolvedValue('push');
    jest.spyOn(language, 'restartApp').mockImplementation();
  });

  test('a logout holds at once, and waits for no server', async () => {
    speak('ar', 'pregnancy');
    network.answer('POST members/logout', silence);
    await signIn();
    Constants.BIO_AUTH_ACTIVE = true;
    // Not awaited on purpose of the next line: logout() dispatches to the store before its first
    // await, so the member must be gone as soon as the call returns.
    logout();
    expect(isSignedIn()).toBe(false);
    // Lifting the lock is asynchronous, so storage is read only after pending work has run.
    await pass();
    expect(await whatIsLeft()).toEqual(NOTHING);
    expect(network.sent('POST members/logout')).toHaveLength(1);
    // Matches the 1000 ms that logout() waits before it resets the pregnancy tab.
    await pass(1000);
    expect(shownTab()).toBe('QVPregnancyLifeTab');
  });

  // One refusal by the server and one lost connection. Both must leave the session alone.
  test.each([status(422, [{ message: 'An order is open' }]), offline])(
    'a deletion that fails is told, and the member stays',
    async (answer) => {
      network.answer('DELETE members', answer);
      network.answer('GET members/current-info', { member_id: 7 });
      await openSettings();
      await confirm('Delete account');
      // Shared by both cases, so it accepts either message.
      expect(['An order is open', t('connectionIssue')]).toContain(alertText());
      // Far longer than the 200 ms before a restart, so a delayed one would be caught too.
      await pass(10_000);
      expect(isSignedIn()).toBe(true);
      expect(language.restartApp).not.toHaveBeenCalled();
    },
  );

  test('after a deletion the app restarts only once nothing is left', async () => {
    // A 204 has no body, yet deleteAccount() takes it for success just like a 200.
    network.answer('DELETE members', status(204));
    network.answer('POST members/logout', silence);
    await openSettings();
    // These entries have nothing to do with the lock or the token, and show that deletion clears
    // more than those.
    for (const entry of ['currentMoodItem', 'SearchHistory'] as const)
      await keyValue.set(entry, '["insomnia"]');
    await confirm('Delete account');
    expect(language.restartApp).not.toHaveBeenCalled();
    // The restart timer of 200 ms starts only after the logout and the saving of the state, so 300
    // ms is enough to see it fire once.
    await pass(300);
    expect(language.restartApp).toHaveBeenCalledTimes(1);
    expect(await whatIsLeft()).toEqual(NOTHING);
    expect([await keyValue.get('currentMoodItem'), await keyValue.get('SearchHistory')]).toEqual([
      null,
      null,
    ]);
  });

  test('who pays through the operator that would go on charging cancels first', async () => {
    const subscriptionPlan = { paymentType: { payment_type_id: 22 } };
    await openSettings({ subscription: { canUnsubscribe: true, subscriptionPlan } });
    await confirm('Delete account');
    // Confirming opens the screen for cancelling, and the empty list shows that no deletion was
    // requested.
    expect([openScreens().at(-1)?.name, network.operations()]).toEqual(['QVUnsubscribeVC', []]);
  });
});

test.each`
  edition        | country | rows
  ${'main'}      | ${'JO'} | ${['personal_information', 'subInformation', 'shopping_cart', 'newAddresses', 'changeLanguage', 'supportNew', 'inviteFriend', 'logout']}
  ${'pregnancy'} | ${'GB'} | ${['personal_information', 'support_pregNew', 'inviteFriend', 'logout']}
`('the settings of $edition on an Android phone in $country', async ({ edition, country, rows }) => {
  jest.replaceProperty(device, 'os', 'android');
  speak('ar', edition);
  // JO is on the delivery list and GB is not, which matches the shop rows expected above.
  Object.assign(Constants, { COUNTRY_CODE: country, DRUG_DELIVERY_COUNTRY_STRINGS: 'JO,SA' });
  await signIn();
  await showScreen(QVSettingVC);
  // "menu_ic_" has eight characters, so "menu_ic_inviteFriend" becomes "inviteFriend". Comparing
  // whole lists checks the order of the rows as well as their presence.
  expect(screen.getAllByTestId(/^menu_ic_/).map(({ props }) => props.testID.slice(8))).toEqual(rows);
});

test('a guest signs in for the profile, which opens after that', async () => {
  network.answer('POST members/register-device', {});
  await showScreen(QVSettingVC);
  expect(screen.queryByText('Log Out')).toBeNull();
  await press('Profile details');
  expect(openScreens().at(-1)?.name).toBe('QVAuthLandingPage');
  // Stands in for a finished sign-in. The navigation that asMember held back must follow from the
  // change in the store alone.
  act(() => void store.dispatch(loginUser({ userId: 7 })));
  expect(openScreens().at(-1)?.name).toBe('QVEditProfileVC');
});

// English is the current language here, so the first press must do nothing. The single call with
// "ar" comes from the second.
test('only the other language restarts the app, without the currency of the old one', async () => {
  const switchLanguage = jest.spyOn(language, 'switchLanguage').mockImplementation();
  // Stored beforehand, so that null at the end proves a removal.
  await keyValue.set('lastCurrencyCheck', '{}');
  await showScreen(QVChangeLanguageVC);
  await press('English');
  await press('Arabic');
  await pass(1000);
  expect(switchLanguage.mock.calls).toEqual([['ar']]);
  expect(tracked('Change Language Clicked')).toMatchObject([
    { Language: 'Arabic', Source: 'Change Language' },
  ]);
  expect(await keyValue.get('lastCurrencyCheck')).toBeNull();
});

test('the switch turns the lock on and off at once, and reports only the former', async () => {
  jest.replaceProperty(device, 'os', 'android');
  await showScreen(QVAuthOptionsSettings);
  // One round switches the lock on and the next switches it off, checking storage and memory after
  // each.
  for (const active of [true, false]) {
    await pass(1000);
    fireEvent.press(screen.getByRole('switch'));
    await pass();
    // A missing entry becomes an empty string, on which JSON.parse throws, so the test can't pass
    // without a stored value.
    const stored = JSON.parse((await keyValue.get('bioAuthSettings')) ?? '');
    expect([stored, Constants.BIO_AUTH_ACTIVE]).toEqual([
      { seen: true, authType: 'fingerprint', active },
      active,
    ]);
  }
  expect(tracked('Biometric Activated')).toHaveLength(1);
});

describe('a new password', () => {
  const save = async (password: string, again: string) => {
    await signIn();
    await showScreen(QVEditPasswordVC);
    await fill('new_password', password);
    await fill('new_password_again', again);
    await press('Save');
  };

  // The number is how many fields show the message. Five characters fail in both, while seventeen
  // fail only in the first, which alone has the upper limit of 16. "sec" is too short as well, but
  // the mismatch is what gets reported.
  test.each([
    ['12345', '12345', 'passwordValidationError', 2],
    ['12345678901234567', '12345678901234567', 'passwordValidationError', 1],
    ['secret1', 'secret2', 'profilePasswordShouldMatchError', 1],
    ['secret1', 'sec', 'profilePasswordShouldMatchError', 1],
    ['', '', 'requiredField', 2],
  ] as const)('"%s" with "%s" is refused', async (password, again, message, fields) => {
    await save(password, again);
    expect(screen.getAllByText(t(message))).toHaveLength(fields);
    expect(network.requests).toEqual([]);
  });

  test('is sent as typed, and the screen stays until the server has taken it', async () => {
    // The answers are used in turn: the first attempt is refused, the second succeeds.
    network.answer('PUT members/7', status(422, [{ message: 'Too common' }]), {});
    await save('١٢٣٤٥٦', '١٢٣٤٥٦');
    expect([alertText(), openScreens().length]).toEqual(['Too common', 1]);
    await press('alert_action_0');
    await press('Save');
    expect([alertText(), openScreens().length]).toEqual(['Submitted Successfully', 0]);
    // The six Arabic digits count as six characters and must reach the server without being turned
    // into Latin ones.
    expect(network.sent('PUT members/7').at(-1)).toEqual({ password: '١٢٣٤٥٦' });
  });

  test('that is saved once a call has come closes its own screen, and not the call', async () => {
    // The answer takes 3 seconds, which leaves time to open the call page above the password
    // screen before the save completes.
    network.answer('PUT members/7', after(3000, {}));
    await save('secret1', 'secret1');
    act(() => navigate('QVVoIPPage'));
    await pass(5000);
    expect(openScreens().map(({ name }) => name)).toEqual(['QVVoIPPage']);
  });
});
