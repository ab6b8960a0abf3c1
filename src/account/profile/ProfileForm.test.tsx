import { act, screen } from '@testing-library/react-native';
import { showChangePhonePopUp } from '#/account/codes/QVChangePhonePopUp';
import { PhoneOfMember } from '#/account/phone/PhoneOfMember';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { keepReminders, updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { openScreens, signIn, speak, store } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVEditProfileVC } from './QVEditProfileVC';

const SAVE = 'PUT members/7';
/** Answers with the screens that are open when the booking goes on. */
const onCompleteInfo = jest.fn(openScreens);
const member = {
  userId: 7,
  first_name: 'Sara',
  last_name: 'Haddad',
  gender: 'ذكر',
  date_of_birth: '1990-05-01',
  email: 'sara@example.com',
};

async function open(changes = {}) {
  await signIn({ ...member, ...changes });
  await showScreen(QVEditProfileVC, { hideNonBookingFields: true, onCompleteInfo });
}

const Profile = ({ route }: ScreenProps<Member>) => <PhoneOfMember member={route.params ?? {}} />;

const save = () => press('btn_profile_save_btn');
const errors = () => screen.queryAllByRole('alert').map(({ props }) => props.children);

test.each([
  ['is', { ...member, member_id: 7 }],
  ["can't be", offline],
])('a booking goes on once the profile is saved and closed, and %s read again', async (_, read) => {
  network.answer(SAVE, {});
  network.answer('GET members/current-info', read);
  await open();
  await fill('lastName', "Al-Masri O'Neil Şahin");
  // On another phone.
  act(() => void store.dispatch(updateUserField({ first_name: 'Sarah', date_of_birth: '1991-05-01' })));
  await save();
  expect(network.sent(SAVE)).toEqual([{ last_name: "Al-Masri O'Neil Şahin" }]);
  expect(onCompleteInfo.mock.results).toEqual([{ type: 'return', value: [] }]);
});

test('who slipped onto "male" when she signed up in the pregnancy edition corrects it there', async () => {
  speak('en', 'pregnancy');
  network.answer(SAVE, {});
  network.answer('GET members/current-info', offline);
  await open();
  await press('female');
  await save();
  expect(network.sent(SAVE)).toEqual([{ gender: 'female' }]);
});

test('who takes over a used phone does not become the member with her illnesses', async () => {
  await open({ gender: 'female' });
  await fill('firstName', 'Zuhair');
  await press('male');
  await save();
  await press(t('yesAnotherPerson'));
  expect(network.sent(SAVE)).toEqual([]);
  expect(openScreens()).toMatchObject([
    {
      name: 'QVAddEditPHRPerson',
      params: { phr: { name: 'Zuhair Haddad', gender: 'male', date_of_birth: undefined } },
    },
  ]);
});

test('another sex and birth date are those of another person, though the name was left', async () => {
  await open({ gender: 'female', date_of_birth: '2002-05-01' });
  await press('male');
  act(() => screen.UNSAFE_getByProps({ type: 'date' }).props.onChangeText('1965-05-01'));
  await save();
  expect(alertText()).toContain('Haddad');
  expect(network.sent(SAVE)).toEqual([]);
});

test.each([
  ['another year', { having_disease: 'yes' }, '2003-05-01', 'female', true],
  ['another sex', { having_allergy: 'no' }, '1960-05-01', 'male', true],
  ['another day', { having_disease: 'yes' }, '1960-09-12', 'female', false],
  ['another year, beside an alarm', { phr_id: 2 }, '2003-05-01', 'female', true],
  ['another sex, beside a pregnancy', { having_pregnancy: 'yes' }, '1960-05-01', 'male', true],
  ["both, while only a child's alarm is there", { phr_id: 1 }, '2003-05-01', 'male', false],
])(
  'who signed up with the age and sex of a patient, and now gives a name with %s',
  async (_, myPhr, date, gender, isAsked) => {
    network.answer(SAVE, {});
    network.answer('GET members/current-info', offline);
    store.dispatch(keepReminders({ all: [{ qvo_drug_reminder_id: 5, phr_id: 2 }], readAt: 0 }));
    await open({ first_name: '', last_name: '', gender: 'female', date_of_birth: '1960-05-01', myPhr });
    await fill('firstName', 'Rima');
    await fill('lastName', 'Haddad');
    await press(gender);
    act(() => screen.UNSAFE_getByProps({ type: 'date' }).props.onChangeText(date));
    await save();
    expect([alertText()?.includes('“a woman born in 1960”') ?? false, network.sent(SAVE).length]).toEqual(
      isAsked ? [true, 0] : [false, 1],
    );
    if (!isAsked) return;
    await press(t('yesAnotherPerson'));
    expect(openScreens()).toMatchObject([{ params: { phr: { name: 'Rima Haddad' } } }]);
  },
);

test('who signed up by phone books without an e-mail address', async () => {
  network.answer(SAVE, {});
  network.answer('GET members/current-info', offline);
  await open({ email: null });
  await fill('firstName', 'Salma');
  await save();
  expect(onCompleteInfo).toHaveBeenCalledTimes(1);
});

test.each([
  [{ date_of_birth: null, gender: null }, ['requiredField', 'requiredField']],
  [{ first_name: 'سارة ١', last_name: ' Haddad' }, ['inputValidationError', 'inputValidationError']],
  [{ first_name: '', last_name: 'بنت حداد' }, ['requiredField']],
])('%j is not enough', async (changes, expected) => {
  await open(changes);
  await save();
  expect(errors()).toEqual(expected.map((key) => t(key)));
  expect(network.requests).toEqual([]);
});

test.each([
  { name: 'Sara', asks: false },
  { name: 'Sarah', asks: true },
])('leaving asks only when something would be lost: $name', async ({ name, asks }) => {
  await open();
  await fill('firstName', name);
  await pressBack();
  expect(openScreens()).toHaveLength(asks ? 1 : 0);
  expect(alertText() !== undefined).toBe(asks);
});

test.each([
  ['active', true],
  ['suspended', true],
  ['unsubscribe', false],
  ['expired', false],
] as const)(
  'a number through which the operator takes the fee of a plan that is %s',
  async (status, stays) => {
    const subscription = {
      qvo_subscription_status_id: SubscriptionStatus[status],
      subscriptionPlan: { paymentType: { payment_type_id: 9 } },
    };
    await showScreen(Profile, { ...member, phone: '962790000001', subscription });
    await press('profile_phone');
    expect(alertText()?.includes(t('profileCantEditMobileTitle')) ?? false).toBe(stays);
    // It is free once the plan is cancelled.
    if (stays) await press(t('profileViewPaymentAndSubscription'));
    expect(openScreens().at(-1)?.name).toBe(stays ? 'QVSubscriptionDetails' : 'QVChangeMobile');

    // Nor is it changed on the way to a doctor, where it is confirmed.
    await signIn({ ...member, subscription });
    await act(async () => showChangePhonePopUp({ onConfirm: jest.fn() }));
    expect(screen.queryByText(t('changePhoneNumberTitle')) === null).toBe(stays);
  },
);

test.each([
  ['Continue', 'QVChangeMobile'],
  ['Cancel my present plan', 'QVSubscriptionDetails'],
])('who changes the number of a SIM that goes on paying is told so first: "%s"', async (answer, opens) => {
  const subscription = {
    qvo_subscription_status_id: SubscriptionStatus.active,
    canUnsubscribe: true,
    subscriptionPlan: { type: 'recurring', paymentType: { payment_type_id: 22 } },
  };
  await signIn({ ...member, subscription });
  await showScreen(Profile, { ...member, phone: '962790000001', subscription });
  await press('profile_phone');
  expect([alertText(), openScreens().length]).toEqual([expect.stringContaining('the same SIM'), 1]);
  await press(answer);
  expect(openScreens().at(-1)?.name).toBe(opens);
});

test('an address that is emptied goes, and an id that never was is not sent', async () => {
  Constants.COUNTRY_CODE = 'SA';
  const myPhr = { nationality_id: 45, phrAddress: { address: 'Olaya Street' } };
  network.answer('GET members/current-info', { ...member, member_id: 7, myPhr });
  network.answer(SAVE, {});
  await signIn(member);
  await showScreen(QVEditProfileVC, {});
  await fill('profile_address', '');
  await save();
  expect(network.sent(SAVE)).toEqual([{ address: '' }]);
});

test('who removes their picture without a line hears that it is still there', async () => {
  network.answer('DELETE members/delete-account-image', offline);
  await signIn(member);
  await showScreen(QVEditProfileVC, {});
  await press('profile_image');
  await press(t('profile_remove_image_btn'));
  expect(alertText()).toBe(t('connectionIssue'));
});
