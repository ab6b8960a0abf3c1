import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import type { ScreenProps } from '#/core/routes';
import { getRToken, getToken } from '#/core/session/secureStore';
import { saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay, today } from '#/core/utils/days';
import { openScreens, pass, speak, startWith, store, tokenPair } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { DateWheel } from '#/ui/fields/DateWheel';
import { dayText } from '#/ui/text/dayText';
import { QVAccountSureVC } from './QVAccountSureVC';
import { QVCompleteProfile } from './QVCompleteProfile';
import { QVMobilePassword } from './QVMobilePassword';

const REGISTER = 'POST members';

async function open<Params>(Screen: ComponentType<ScreenProps<Params>>, params: Params) {
  await showScreen(Screen, params, { QVCompleteProfile });
  await fill('mobile_num_field', '0790000001');
  await press('terms');
}

const refusal = (code: number, message: string) => status(code, [{ field: 'mobile', message }]);

const vendorUser = {
  method: 'google',
  accessToken: 'vendor-token',
  userId: 'vendor-id',
  firstName: 'Amal',
  lastName: 'Zaidan',
  email: 'amal@example.com',
};

test.each([
  { code: 422, message: 'Mobile Already Registered.', leadsOn: true },
  { code: 409, message: 'Mobile Already Registered.', leadsOn: false },
  { code: 422, message: 'Wrong number', leadsOn: false },
])('a vendor’s user with a taken phone: $code "$message"', async ({ code, message, leadsOn }) => {
  network.answer(REGISTER, refusal(code, message));
  await open(QVAccountSureVC, vendorUser);
  await press('btn_continue');
  if (!leadsOn) return expect(alertText()).toBe(message);
  const params = { mobile: '962 790000001', isMerging: false, accessToken: 'vendor-token' };
  expect(openScreens().slice(1)).toEqual([{ name: 'QVMobileVerify', params }]);
});

test('an answer without an account is not taken for one', async () => {
  network.answer(REGISTER, {});
  network.answer('POST members/login', refusal(404, 'No such user'));
  await open(QVAccountSureVC, vendorUser);
  await press('btn_continue');
  expect(openScreens()).toMatchObject([{ name: 'QVAccountSureVC' }]);
  expect(alertText()).toBe(t('errorOccurred'));
});

test('an address that the user clears is not sent', async () => {
  network.answer(REGISTER, { member_id: 7, phr_id: 70 });
  await open(QVAccountSureVC, vendorUser);
  await fill('email', '');
  fireEvent(screen.getByTestId('email'), 'blur');
  expect(screen.queryByTestId('email')).toBeNull();
  await press('btn_continue');
  expect(network.sent(REGISTER)).toEqual([
    { mobile: '962 790000001', method: 'google', access_token: 'vendor-token', user_id: 'vendor-id' },
  ]);
});

test('a sign-up: no request with a wrong password, and the old error goes with each attempt', async () => {
  network.answer(REGISTER, refusal(409, 'Mobile Already Registered.'));
  network.answer('POST members/login', refusal(422, 'Not right'));
  await open(QVMobilePassword, {});
  const attempt = async (password: string, repeated: string) => {
    const [first, second] = screen.getAllByTestId('email_login_pass_txt');
    if (first) fireEvent.changeText(first, password);
    if (second) fireEvent.changeText(second, repeated);
    await press('btn_email_login_submit_btn');
    return screen.queryAllByRole('alert').map(({ props }) => props.children);
  };
  const [tooShort, unequal] = [t('passwordValidationError'), t('profilePasswordShouldMatchError')];
  expect(await attempt('12345', '12345')).toEqual([tooShort, tooShort]);
  expect(await attempt('welcome2', 'welcome3')).toEqual([unequal]);
  expect(network.requests).toEqual([]);
  expect(await attempt('welcome2', 'welcome2')).toEqual([t('mobileAlreadyRegistered')]);
  expect(network.sent(REGISTER)).toEqual([{ mobile: '962 790000001', password: 'welcome2' }]);
  expect(await attempt('welcome2', 'welcome3')).toEqual([unequal]);
});

test('who has an account already signs in with the number that they have typed', async () => {
  network.answer(REGISTER, refusal(422, 'Mobile Already Registered.'));
  network.answer('POST members/login', refusal(422, 'Not right'));
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  fireEvent.press(screen.getByText(t('SignIn')));
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVAuthMethods',
    params: { phone: '962 790000001' },
  });
});

test.each([
  { phone: '0790000001', accounts: 1 },
  { phone: '0790000002', accounts: 2 },
])('back from the profile and on again with $phone makes $accounts accounts', async ({ phone, accounts }) => {
  network.answer(REGISTER, { member_id: 7, jwt: tokenPair() });
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  expect(screen.getByTestId('change_phone')).toHaveTextContent(/962 790 000 001/);
  await press('change_phone');
  await pass(1000);
  await fill('mobile_num_field', phone);
  await press('btn_email_login_submit_btn');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVCompleteProfile', params: { userId: 7 } });
  expect(network.sent(REGISTER)).toHaveLength(accounts);
});

test('an account whose answer was lost is signed in to with what was typed', async () => {
  network.answer(REGISTER, offline, refusal(422, 'Mobile Already Registered.'));
  const jwt = tokenPair();
  network.answer('POST members/login', offline, { user: { id: 7, phr_id: 70, jwt } });
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  await press('alert_action_0');
  await pass(500);
  await press('btn_email_login_submit_btn');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVCompleteProfile',
    params: { userId: 7, phrId: 70, jwt },
  });
  expect(network.sent('POST members/login').at(-1)).toMatchObject({
    mobile: '962790000001',
    password: 'welcome2',
  });
  expect(network.sent(REGISTER)).toHaveLength(1);
});

test.each([
  { what: 'number', phone: '0790000002', password: 'welcome2', isTaken: false },
  { what: 'password', phone: '0790000001', password: 'welcome3', isTaken: true },
])('another $what after a lost answer is sent at once', async ({ phone, password, isTaken }) => {
  const taken = refusal(422, 'Mobile Already Registered.');
  network.answer(REGISTER, offline, isTaken ? taken : { member_id: 8, jwt: tokenPair() });
  network.answer('POST members/login', offline, refusal(422, 'Not right'));
  await open(QVMobilePassword, {});
  const submit = async (typed: string) => {
    for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, typed);
    await press('btn_email_login_submit_btn');
  };
  await submit('welcome2');
  await press('alert_action_0');
  await pass(500);
  await fill('mobile_num_field', phone);
  await submit(password);
  expect(alertText()).toBeUndefined();
  expect(screen.queryByText(t('mobileAlreadyRegistered')) !== null).toBe(isTaken);
  expect(openScreens().at(-1)).toMatchObject(
    isTaken ? { name: 'QVMobilePassword' } : { name: 'QVCompleteProfile', params: { userId: 8 } },
  );
});

test.each([
  { gender: null, next: 'QVCompleteProfile' },
  { gender: 'female', next: 'QVMobilePassword' },
])('who signs up again, with an account of the gender $gender, is on $next', async ({ gender, next }) => {
  network.answer(REGISTER, refusal(422, 'Mobile Already Registered.'));
  network.answer('POST members/login', { user: { id: 7, gender, jwt: tokenPair() } });
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  expect(openScreens().at(-1)?.name).toBe(next);
});

test.each([
  {
    what: 'free',
    answer: {},
    next: { name: 'QVCompleteProfile', params: { userId: 7, msisdn: '962 790000002' } },
  },
  {
    what: 'taken',
    answer: refusal(422, 'Mobile Already Registered.'),
    next: { name: 'QVMobileVerify', params: { mobile: '962 790000002', isMerging: true } },
  },
])('a vendor’s user keeps one account, whose other number is $what', async ({ answer, next }) => {
  const jwt = tokenPair();
  network.answer(REGISTER, offline);
  network.answer('POST members/login', offline, { user: { id: 7, jwt } });
  network.answer('PUT members/7', offline, answer);
  await open(QVAccountSureVC, vendorUser);
  for (const phone of ['0790000001', '0790000002', '0790000002']) {
    await fill('mobile_num_field', phone);
    await press('btn_continue');
    if (alertText()) await press('alert_action_0');
    await pass(500);
  }
  expect(openScreens().at(-1)).toMatchObject(next);
  expect(network.sent(REGISTER)).toHaveLength(1);
  expect(network.sent('PUT members/7')).toEqual([{ phone: '962 790000002' }, { phone: '962 790000002' }]);
});

describe('the tokens of an account that still lacks its phone', () => {
  const goBack = async () => {
    act(() => Constants.navigator?.goBack());
    await pass();
  };
  const told = { member_id: 7, gender: 'male', date_of_birth: '1990-05-04' };
  async function addPhone(answer: Parameters<typeof after>[1], read: object = told) {
    network.answer('PUT members/7', answer);
    network.answer('GET members/current-info', read);
    await saveJWT(tokenPair());
    await showScreen(QVAccountSureVC, { registeredUserToken: true, registeredUserId: 7, isMerging: true });
    await fill('mobile_num_field', '0790000001');
    await press('btn_continue');
  }

  test.each([told, status(500, { message: 'Busy' })])('stay once it is added', async (read) => {
    await addPhone({}, read);
    expect(openScreens()).toEqual([]);
    expect(await getToken()).toBeDefined();
  });

  test('stay while an account that was left half made is asked whose it is', async () => {
    await addPhone({}, { ...told, date_of_birth: null });
    expect(openScreens().at(-1)?.name).toBe('QVCompleteProfile');
    expect([store.getState().loggedUser, Boolean(await getToken())]).toEqual([null, true]);
  });

  test('go when the user backs out, and a late answer signs nobody in', async () => {
    await addPhone(after(500, {}));
    await goBack();
    await pass(500);
    expect([await getToken(), await getRToken()]).toEqual([undefined, undefined]);
    expect(store.getState().loggedUser).toBeNull();
  });
});

test('who has counted her weeks as a guest only says that she is pregnant, and a "no" is asked about', async () => {
  speak('ar', 'pregnancy');
  const lastPeriod = isoDay(new Date(Date.now() - 60 * 24 * 60 * 60 * 1000));
  startWith({
    pregnancy: { pregnancyType: 'fake', isGuests: true, date_of_last_period_first_day: lastPeriod },
  });
  await showScreen(QVCompleteProfile, { userId: 7, msisdn: '962 790000001', phrId: 70 });
  await press('female');
  expect(screen.queryByTestId('date_ic_pregnant_question_time')).toBeNull();
  await press('no');
  expect(alertText()).toContain(t('Pregnancy_over'));
  await press('alert_action_0');
  await pass(500);
  expect(screen.getByTestId('date_ic_pregnant_question_time')).toHaveTextContent(dayText(lastPeriod));

  await press('no');
  await press(t('isOthersPregnancy'));
  await pass(500);
  const { pregnancy, lastPregnancy } = store.getState();
  expect([pregnancy, lastPregnancy, screen.queryByTestId('date_ic_pregnant_question_time')]).toEqual([
    null,
    null,
    null,
  ]);
});

test('who puts her last period right reads the due date that follows, and says which holds', async () => {
  speak('ar', 'pregnancy');
  const [byUltrasound, remembered] = [85, 68].map((days) => isoDay(today().subtract(days, 'day')));
  startWith({
    pregnancy: { pregnancyType: 'fake', isGuests: true, date_of_last_period_first_day: byUltrasound },
  });
  for (const request of ['PUT members/7', 'PUT phrs/70', 'POST pregnancies']) network.answer(request, {});
  await showScreen(QVCompleteProfile, { userId: 7, msisdn: '962 790000001', phrId: 70, jwt: tokenPair() });
  await press('date_ic_calendar_reskin');
  fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', new Date(1990, 0, 1));
  for (const step of ['save_date', 'female', 'yes', 'alert_action_0', 'date_ic_pregnant_question_time'])
    await press(step);
  fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', dateOfDay(remembered));
  await press('save_date');
  await pass(500);
  expect(screen.getByText(/الحمل الحالي: 9/)).toBeTruthy();
  await press('btn_next');
  expect(alertText()).toContain(t('whichDueDate'));
  await press('alert_action_0');
  await pass(500);
  expect(network.sent('POST pregnancies')).toMatchObject([{ date_of_last_period_first_day: byUltrasound }]);
});

test('who signs up on the phone of another pregnant woman says that those weeks are not hers', async () => {
  speak('ar', 'pregnancy');
  const date_of_last_period_first_day = isoDay(today().subtract(8, 'week'));
  startWith({ pregnancy: { pregnancyType: 'fake', isGuests: true, date_of_last_period_first_day } });
  for (const request of ['PUT members/7', 'PUT phrs/70', 'POST pregnancies']) network.answer(request, {});
  await showScreen(QVCompleteProfile, { userId: 7, msisdn: '962 790000001', phrId: 70, jwt: tokenPair() });
  await press('date_ic_calendar_reskin');
  fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', new Date(1990, 0, 1));
  for (const step of ['save_date', 'female', 'yes']) await press(step);
  await press('alert_action_1');
  await press('btn_next');
  expect(network.sent('POST pregnancies')).toEqual([]);
  expect(network.sent('PUT phrs/70')).toMatchObject([{ having_pregnancy: 'yes' }]);
  expect(store.getState().pregnancy).toBeNull();
});

test('who signs up after a birth is offered to add the child', async () => {
  speak('ar', 'pregnancy');
  const date_of_last_period_first_day = isoDay(today().subtract(38, 'week'));
  startWith({ pregnancy: { pregnancyType: 'fake', isGuests: true, date_of_last_period_first_day } });
  await showScreen(QVCompleteProfile, { userId: 7, msisdn: '962 790000001', phrId: 70 });
  for (const step of ['female', 'no', t('delivery_method_normal'), 'btn_today', 'save_date'])
    await press(step);
  await pass(500);
  expect([store.getState().pregnancy, store.getState().awaitsChild]).toEqual([null, true]);
});

test('a father who signs up in the pregnancy edition is a man, and keeps the weeks that he has counted', async () => {
  speak('ar', 'pregnancy');
  network.answer('PUT members/7', {});
  startWith({ pregnancy: { pregnancyType: 'fake', date_of_last_period_first_day: isoDay() } });
  await showScreen(QVCompleteProfile, {
    userId: 7,
    msisdn: '962 790000001',
    phrId: 70,
    jwt: tokenPair(),
  });
  await press('date_ic_calendar_reskin');
  fireEvent(screen.UNSAFE_getByType(DateWheel), 'change', new Date(1990, 0, 1));
  await press('save_date');
  await press('male');
  await press('btn_next');
  expect(network.sent('PUT members/7')).toMatchObject([{ gender: 'male' }]);
  expect(network.sent('PUT phrs/70')).toEqual([]);
  expect(store.getState().pregnancy).not.toBeNull();
});
