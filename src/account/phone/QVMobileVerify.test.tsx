import { act, fireEvent, screen } from '@testing-library/react-native';
import { QVBridge } from '#/bridge/QVBridge';
import type { FreeRecord } from '#/core/records/values';
import { Constants } from '#/core/settings/constants';
import { postConsultation } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { isLockOn } from '#/settings/shared/bioLock';
import { openScreens, pass, signIn, startWith, store, tokenPair } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVMobileVerify } from './QVMobileVerify';

jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));
let mockPage: { onMessage(text: string): void } | undefined;
jest.mock('#/platform/views/webView', () => ({
  WebView(props: typeof mockPage) {
    mockPage = props;
    return null;
  },
}));

const member = {
  userId: 7,
  member_id: 7,
  phone: '962790000003',
  phone_verified: 0 as const,
  myPhr: { phr_id: 70 },
};
const codeSent = { sent: true, remainingTime: 90, expiryTime: '2024-05-01 10:01:30', mobile: '962790000003' };

const sent = () =>
  network.requests
    .filter(({ operation }) => !/^GET countries|register-device/.test(operation))
    .map(({ operation, data }) => [operation.split(' ')[1], data]);
const isOpen = () => openScreens().length > 0;

type Case = { user?: object; request?: FreeRecord; running?: object; params?: object };

async function open({ user, request, running, params }: Case) {
  if (user) await signIn(user);
  startWith({ consultation: null });
  if (request) store.dispatch(postConsultation(request));
  if (running) await keyValue.set('pin_code_request', JSON.stringify(running));
  network.requests.length = 0;
  await showScreen(QVMobileVerify, params);
  await pass(100);
}

async function typeCode(code: string): Promise<void> {
  fireEvent.changeText(screen.getByTestId('container_digit_0'), code);
  await pass(400);
}

beforeEach(() => {
  jest.setSystemTime(Date.UTC(2024, 4, 1, 10));
  mockPage = undefined;
  Constants.ProductionMode = false;
  Constants.COUNTRY_CODE = 'JO';
  network.answer('GET countries/{id}', {});
  network.answer('POST members/register-device', {});
  network.answer('POST members/request-pin-code', codeSent);
  network.answer('POST members/verify-pin-code', { validPinCode: true, jwt: tokenPair() });
  network.answer('PUT phrs/{id}/update-phone', {});
  network.answer('GET members/current-info', { ...member, userId: undefined, phone_verified: 1 });
  network.answer('POST members/merge-accounts', { member_id: 8, phone: '962790000009' });
});

describe('in a consultation', () => {
  const request = { medium: 'Chat', verifyMethod: 'sms' };

  test('a code is asked for once: who comes back finds the time that is left', async () => {
    await open({ user: member, request: { ...request, verifyMethod: 'call' } });
    expect(sent()).toEqual([
      [
        'members/request-pin-code',
        { phone: member.phone, fcmToken: 'push-token', tokenType: 'fcm', via: 'call' },
      ],
    ]);
    expect(screen.getByText('01:30')).toBeTruthy();
    screen.unmount();

    await pass(49_500);
    await open({ user: member, request });
    expect(sent()).toEqual([]);
    expect(screen.getByText('00:40')).toBeTruthy();
    await pass(41_000);
    expect(await keyValue.get('pin_code_request')).toBeNull();
    expect(store.getState().consultation).toEqual({ medium: 'Chat', verifyMethod: null });
  });

  test('the phone reads a running code out of WhatsApp for who comes back', async () => {
    jest.replaceProperty(device, 'os', 'android');
    QVBridge.initWhatsapp = jest.fn();
    const running = { expiry: '2024-05-01 10:01:00', phone: member.phone, method: 'whatsapp' };
    await open({ user: member, request: { ...request, verifyMethod: 'whatsapp' }, running });
    expect(sent()).toEqual([]);
    expect(QVBridge.initWhatsapp).toHaveBeenCalledTimes(1);
  });

  test('an expired code is no reason to send one, but the user can ask for it at once', async () => {
    const running = { expiry: '2024-05-01 09:59:59', phone: member.phone, method: 'sms' };
    await open({ user: member, request, running });
    expect(sent()).toEqual([]);
    expect(store.getState().consultation?.verifyMethod).toBeNull();
    fireEvent.press(screen.getByTestId('btn_ResendPinCodeNew'));
    await pass(500);
    expect(sent()).toHaveLength(1);
  });

  test('goes on once with what waited for the proven phone', async () => {
    const goOn = jest.fn();
    Constants.postVerifyAction = goOn;
    await open({ user: member, request });
    await typeCode('123456');
    expect(store.getState().loggedUser?.phone_verified).toBe(1);
    expect(isOpen()).toBe(false);
    await pass(1000);
    expect(goOn).toHaveBeenCalledTimes(1);
    expect(Constants.postVerifyAction).toBeNull();
  });
});

test.each([
  ['the member can’t be read after it', ['GET members/current-info'], {}],
  ['its first answer was lost', ['POST members/verify-pin-code'], { validPinCode: false }],
])('a right code leads on to the doctor when %s', async (_, [operation = ''], answer) => {
  network.answer(operation, offline, answer);
  await open({ user: member, request: { medium: 'Chat', verifyMethod: 'sms' } });
  await typeCode('123456');
  if (isOpen()) {
    await pass(1000);
    await typeCode('123456');
  }
  expect(isOpen()).toBe(false);
  expect(store.getState().loggedUser?.phone_verified).toBe(1);
});

test('a number other than the account’s becomes that of the member’s own person', async () => {
  await open({ user: member, request: { updatedPhone: '0790000055' } });
  await typeCode('123456');
  expect(sent()[1]).toEqual(['phrs/70/update-phone', { phone: '0790000055', pincode: '123456' }]);
});

test('a member who names another number gets the code there', async () => {
  await open({ user: member });
  await press('change_phone');
  await fill('mobile_num_field', '0790000055');
  await press('btn_ensureMobileNumber');
  expect(sent().map(([, data]) => data)).toMatchObject([{ phone: member.phone }, { phone: '962 790000055' }]);
});

test('the account’s own number may be written in another way', async () => {
  await open({ user: { ...member, phone: '+962 790000003' }, request: { updatedPhone: member.phone } });
  await typeCode('123456');
  expect(sent()[1]?.[0]).toBe('members/verify-pin-code');
});

test('a guest’s account goes over into the one that has the phone', async () => {
  const params = { mobile: '962 790000009', isMerging: true, accessToken: 'of the other' };
  await open({ params, request: { medium: 'Chat', updatedPhone: '962790000001' } });
  await typeCode('123456');
  expect(sent()).toEqual([
    ['members/request-pin-code', expect.objectContaining({ phone: params.mobile, forceAnonymous: true })],
    ['members/verify-pin-code', { phone: params.mobile, pinCode: '123456' }],
    ['members/merge-accounts', { access_token: 'of the other' }],
  ]);
  // By this id the account is saved from now on.
  expect(store.getState().loggedUser?.userId).toBe(8);
});

test('who signs in by the phone of their account goes on with what they wanted, behind the lock that they chose', async () => {
  const book = jest.fn();
  Constants.postLoginAction = book;
  Constants.ACTIVE_FACE_ID = true;
  await open({ params: { mobile: '962 790000003', accessToken: 'vendor-token' } });
  await typeCode('123456');
  await pass(0);
  expect(book).toHaveBeenCalledTimes(1);
  expect(isOpen()).toBe(false);
  expect(await isLockOn()).toBe(true);
});

test('a guest changes the number on the form that asked for it', async () => {
  await open({ params: { mobile: '962 790000009', isMerging: true, accessToken: 'of the other' } });
  fireEvent.press(screen.getByTestId('change_phone'));
  expect(isOpen()).toBe(false);
});

test('a right code signs nobody in without a member', async () => {
  network.answer('GET members/current-info', {});
  await open({ params: { mobile: '962 790000009' } });
  await typeCode('123456');
  expect(store.getState().loggedUser).toBeNull();
  expect(isOpen()).toBe(true);
});

test('a refused code says so, makes room for the next, and never counts as right', async () => {
  network.answer('POST members/verify-pin-code', { validPinCode: false });
  await open({ params: { mobile: '962 790000009' } });
  await typeCode('111111');
  expect(screen.getByText(t('wrongAlert'))).toBeTruthy();
  expect(screen.getByTestId('container_digit_0').props.value).toBe('');
  expect(isOpen()).toBe(true);
  await pass(1000);
  expect(screen.getByTestId('container_digit_0').props.editable).toBe(true);
});

test.each([
  ['its page gives up', () => mockPage?.onMessage('{"token":null}')],
  ['the user closes it', () => fireEvent.press(screen.getByTestId('touchable_ic_close_new'))],
  ['it never answers', () => jest.advanceTimersByTimeAsync(120_000)],
])('a check for persons that ends without a token, since %s, can be tried again', async (_, end) => {
  Constants.ProductionMode = true;
  await open({ params: { mobile: '962 790000009' } });
  const resend = () => screen.getByTestId('btn_ResendPinCodeNew', { includeHiddenElements: true });
  expect(resend()).toBeDisabled();
  await act(async () => void (await end()));
  await pass(0);
  expect(sent()).toEqual([]);
  expect(screen.getByText(t('wrongAlert'))).toBeTruthy();

  fireEvent.press(resend());
  await pass(300);
  await act(async () => mockPage?.onMessage('{"token":"passed"}'));
  await pass(0);
  expect(sent()[0]?.[1]).toMatchObject({ fcmToken: 'passed', tokenType: 'recaptcha' });
  expect(screen.getByText('01:30')).toBeTruthy();
});
