import { act, fireEvent, screen } from '@testing-library/react-native';

import { navigate } from '#/core/navigation';
import { begunHere, wasLeftHere } from '#/core/session/begunHere';
import { setLock } from '#/core/session/bioLock';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { keepDraft, loginUser } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { timeOfDay } from '#/core/utils/dates';
import { localMoment, momentOf } from '#/core/utils/moments';
import { device } from '#/platform/device';
import * as language from '#/platform/language';
import { biometrics } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { openScreens, pass, shownTab, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, silence, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { logout, tellOfDeletion } from './logout';
import { QVAuthOptionsSettings } from './QVAuthOptionsSettings';
import { QVChangeLanguageVC } from './QVChangeLanguageVC';
import { QVEditPasswordVC } from './QVEditPasswordVC';
import { QVSettingVC } from './QVSettingVC';

const isSignedIn = () => store.getState().loggedUser !== null;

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
  jest.spyOn(biometrics, 'sensor').mockResolvedValue(null);
  await signIn();
  await setLock(true);
  await showScreen(QVSettingVC);
  expect(screen.getByText(t('authLoginOptions'))).toBeVisible();
});

describe('leaving', () => {
  const openSettings = async (member = {}) => {
    await signIn(member);
    await keyValue.set('bioAuthSettings', '{"seen":true,"active":true}');
    Constants.BIO_AUTH_ACTIVE = true;
    await showScreen(QVSettingVC);
  };
  const confirm = async (row: string) => {
    await press(row);
    await press('alert_action_0');
    // Asked twice, and the second time it lies elsewhere.
    if (row === 'Delete account') await press('alert_action_1');
  };
  const whatIsLeft = async () => [
    await getToken(),
    await keyValue.get('bioAuthSettings'),
    Constants.BIO_AUTH_ACTIVE,
  ];
  const NOTHING = [undefined, null, false];

  beforeEach(() => {
    jest.replaceProperty(device, 'os', 'ios');
    jest.spyOn(push, 'getToken').mockResolvedValue('push');
    jest.spyOn(language, 'restartApp').mockImplementation();
  });

  test('who signs somebody else out reads who it is, and what those lose', async () => {
    const scheduled_to = momentOf(Date.now() + 2 * 3_600_000);
    startWith({ consultationInfo: { booked: { consultation_id: 4, status: 'scheduled', scheduled_to } } });
    await openSettings({ myPhr: { phr_id: 7, name: 'Jihad Salem' } });
    act(() => void store.dispatch(keepDraft({ key: 'chat/3001', content: { messages: [{}] } })));
    await press(t('logout'));
    const hour = timeOfDay(localMoment(scheduled_to));
    expect(alertText()).toMatch(new RegExp(`Jihad Salem[^]*${hour}[^]*${t('logoutDropsWords')}`));
  });

  test.each([
    ['backToConsultation', true, 0],
    ['cancelConsultation', false, 1],
    ['talksOnOtherPhone', false, 0],
  ] as const)('whoever logs out while a doctor is awaited: %s', async (answer, stays, cancelled) => {
    begunHere.add(5);
    startWith({ consultation: { id: 5, reached: 'sent' } });
    network.answer('PUT consultations/5/cancel', {});
    network.answer('POST members/logout', {});
    await openSettings();
    await confirm(t('logout'));
    expect(isSignedIn()).toBe(true);
    await press(t(answer));
    await pass(1000);
    expect(isSignedIn()).toBe(stays);
    expect(network.sent('PUT consultations/5/cancel')).toHaveLength(cancelled);
    // Signed in again, they are not led back into the talk of another.
    expect(wasLeftHere(5)).toBe(answer === 'talksOnOtherPhone');
  });

  test('an account without a name and a phone is known by its e-mail address', async () => {
    await openSettings({ myPhr: { phr_id: 7 }, phone: undefined, email: 'salem@example.com' });
    await press(t('logout'));
    expect(alertText()).toContain('salem@example.com');
  });

  test('a logout holds at once, and waits for no server', async () => {
    speak('ar', 'pregnancy');
    network.answer('POST members/logout', silence);
    await signIn();
    Constants.BIO_AUTH_ACTIVE = true;
    logout();
    expect(isSignedIn()).toBe(false);
    await pass();
    expect(await whatIsLeft()).toEqual(NOTHING);
    expect(network.sent('POST members/logout')).toHaveLength(1);
    await pass(1000);
    expect(shownTab()).toBe('QVPregnancyLifeTab');
  });

  test.each([status(422, [{ message: 'An order is open' }]), offline])(
    'a deletion that fails is told, and the member stays',
    async (answer) => {
      network.answer('DELETE members', answer);
      network.answer('GET members/current-info', { member_id: 7 });
      await openSettings();
      await confirm('Delete account');
      expect(['An order is open', t('connectionIssue')]).toContain(alertText());
      await pass(10_000);
      expect(isSignedIn()).toBe(true);
      expect(language.restartApp).not.toHaveBeenCalled();
    },
  );

  test('after a deletion the app restarts only once nothing is left', async () => {
    network.answer('DELETE members', status(204));
    network.answer('POST members/logout', silence);
    await openSettings();
    for (const entry of ['currentMoodItem', 'SearchHistory'] as const)
      await keyValue.set(entry, '["insomnia"]');
    await confirm('Delete account');
    expect(language.restartApp).not.toHaveBeenCalled();
    await pass(300);
    expect(language.restartApp).toHaveBeenCalledTimes(1);
    expect(await whatIsLeft()).toEqual(NOTHING);
    expect([await keyValue.get('currentMoodItem'), await keyValue.get('SearchHistory')]).toEqual([
      null,
      null,
    ]);
    for (const told of [t('accountIsDeleted'), undefined]) {
      await act(tellOfDeletion);
      expect(alertText()).toBe(told);
      act(QVAlert.hide);
      await pass(1000);
    }
  });

  test.each([
    [9, true],
    [22, true],
    [11, false],
  ])(
    'who pays by way %i, where an operator would go on charging, cancels first: %s',
    async (way, cancels) => {
      const subscriptionPlan = { type: 'recurring', paymentType: { payment_type_id: way } };
      await openSettings({ subscription: { canUnsubscribe: true, subscriptionPlan } });
      for (const button of ['Delete account', 'alert_action_0']) await press(button);
      expect([openScreens().at(-1)?.name === 'QVUnsubscribeVC', network.operations()]).toEqual([cancels, []]);
    },
  );

  test('who pays where the app can stop nothing hears it before the account goes', async () => {
    const subscription = { qvo_subscription_status_id: 1, subscriptionPlan: { auto_renew: true } };
    await openSettings({ subscription });
    await press('Delete account');
    expect(alertText()).toMatch(/Delete your account for good.*can't be cancelled in the app/s);
  });
});

test.each`
  edition        | country | rows
  ${'main'}      | ${'JO'} | ${['personal_information', 'subInformation', 'shopping_cart', 'newAddresses', 'changeLanguage', 'supportNew', 'inviteFriend', 'logout']}
  ${'pregnancy'} | ${'GB'} | ${['personal_information', 'support_pregNew', 'inviteFriend', 'logout']}
`('the settings of $edition on an Android phone in $country', async ({ edition, country, rows }) => {
  jest.replaceProperty(device, 'os', 'android');
  speak('ar', edition);
  Object.assign(Constants, { COUNTRY_CODE: country, DRUG_DELIVERY_COUNTRY_STRINGS: 'JO,SA' });
  await signIn();
  await showScreen(QVSettingVC);
  expect(screen.getAllByTestId(/^menu_ic_/).map(({ props }) => props.testID.slice(8))).toEqual(rows);
});

test('a guest signs in for the profile, which opens after that', async () => {
  network.answer('POST members/register-device', {});
  await showScreen(QVSettingVC);
  expect(screen.queryByText('Log Out')).toBeNull();
  await press('Profile details');
  expect(openScreens().at(-1)?.name).toBe('QVAuthLandingPage');
  act(() => void store.dispatch(loginUser({ userId: 7 })));
  expect(openScreens().at(-1)?.name).toBe('QVEditProfileVC');
});

test('only the other language restarts the app, without the currency of the old one', async () => {
  const switchLanguage = jest.spyOn(language, 'switchLanguage').mockImplementation();
  await keyValue.set('lastCurrencyCheck', '{}');
  await showScreen(QVChangeLanguageVC);
  await press('English');
  await press('العربية');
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
  for (const active of [true, false]) {
    await pass(1000);
    fireEvent.press(screen.getByRole('switch'));
    await pass();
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
    network.answer('PUT members/7', offline, status(422, [{ message: 'Too common' }]), {});
    await save('١٢٣٤٥٦', '١٢٣٤٥٦');
    expect([alertText(), openScreens().length]).toEqual([t('passwordInDoubt'), 1]);
    await press('alert_action_0');
    await press('Save');
    expect([alertText(), openScreens().length]).toEqual(['Too common', 1]);
    await press('alert_action_0');
    await press('Save');
    expect([alertText(), openScreens().length]).toEqual(['Submitted Successfully', 0]);
    expect(network.sent('PUT members/7').at(-1)).toEqual({ password: '١٢٣٤٥٦' });
  });

  test('that is saved once a call has come closes its own screen, and not the call', async () => {
    network.answer('PUT members/7', after(3000, {}));
    await save('secret1', 'secret1');
    act(() => navigate('QVVoIPPage'));
    await pass(5000);
    expect(openScreens().map(({ name }) => name)).toEqual(['QVVoIPPage']);
  });
});
