import { act } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Constants, deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { inAppBrowser } from '#/platform/links/inAppBrowser';
import { links } from '#/platform/links/links';
import { WebView } from '#/platform/views/webView';
import { openScreens, shownTab } from '#/testing/app';
import { alertText, showScreen } from '#/testing/screen';
import { QVWebView } from './QVWebView';
import { checkBodyOnly, webRule } from './webRules';

jest.mock('#/platform/device', () => ({ device: { os: 'android' } }));
jest.mock('#/platform/links/inAppBrowser', () => ({
  inAppBrowser: { isAvailable: jest.fn(), open: jest.fn() },
}));
jest.mock('#/platform/links/links', () => ({ links: { canOpen: jest.fn(), open: jest.fn() } }));
jest.mock('#/platform/permissions', () => ({ permissions: { ask: jest.fn() } }));
jest.mock('#/platform/views/webView', () => ({ WebView: jest.fn(() => null) }));

const site = `https://${deployment.webSiteHost}`;
const stack = () => openScreens().map(({ name }) => name);
const page = () => jest.mocked(WebView).mock.lastCall?.[0] as ComponentProps<typeof WebView>;

const open = (url: string, params = {}) => showScreen(QVWebView, { url, ...params });

beforeEach(() => {
  Constants.COUNTRY_CODE = 'JO';
});

test.each([
  [`${site}/a`, `${site}/a?bodyOnly=true`],
  [`${site}/a?b=1`, `${site}/a?b=1&&bodyOnly=true`],
  [`${site}/a?bodyOnly=false`, `${site}/a?bodyOnly=false`],
])('asks for the page alone: %s', (url, marked) => {
  expect(checkBodyOnly(url)).toBe(marked);
});

const booking = `${site}/member/appointment-force-login?bodyOnly=true`;
test.each([
  { to: 'https://drive.example.com/consultation/1', rule: 'openOutside' },
  { to: `https://${deployment.whatsAppHost}/send?text=a`, rule: 'openOutsideAndClose' },
  { from: booking, to: `${site}/payment/index`, rule: undefined },
  { from: booking, to: `${site}/payment/index`, rule: 'openOutsideAndClose', os: 'ios' },
  { from: booking, to: `${site}/payment/payment-com`, rule: 'closeSoon' },
  { to: `${site}/r/abc`, rule: 'close' },
  { to: `${site}/%D8%AA%D8%B7%D8%A8%D9%8A%D9%82-%D8%A7%D9%84%D8%AD%D9%85%D9%84`, rule: 'close' },
  { from: `${site}/forget-password`, to: `${site}/member/login`, rule: 'close' },
  { from: `${site}/forget-password`, to: `${site}/member/login?a`, rule: undefined },
  { to: 'tel:911', rule: 'call' },
  { to: `${site}/consultation/new`, rule: 'subscribe' },
  { to: `${site}/consultation/new`, rule: undefined, isSupported: false },
])('$to asks for $rule', ({ from = site, to, rule, os = 'android', isSupported = true }) => {
  jest.replaceProperty(device, 'os', os as typeof device.os);
  expect(webRule(to, from, isSupported)).toBe(rule);
});

test('a page reached without the marker loads again with it', async () => {
  await open(`${site}/a`);
  act(() => page().onAddress?.(`${site}/b`));
  expect(page().url).toBe(`${site}/b?bodyOnly=true`);
});

test('a guest signs in first, then subscribes, and the screen closes once', async () => {
  await open(`${site}/a`);
  const { staysAt, onAddress } = page();
  act(() => expect(staysAt?.(`${site}/consultation/new`)).toBe(true));
  act(() => onAddress?.(`${site}/consultation/new`));
  expect(stack()).toEqual(['QVAuthLandingPage']);
  act(() => Constants.navigator?.goBack());
  act(() => Constants.postLoginAction?.());
  expect(stack()).toEqual(['QVSubscriptionInfoVC']);
  expect(shownTab()).toBe('QVMenuTab');
});

test('the last page of a payment loads, and the screen closes after it', async () => {
  await open(booking, { isBooking: true });
  const paid = `${site}/payment/payment-com`;
  expect(page().staysAt?.(paid)).toBe(false);
  act(() => page().onAddress?.(paid));
  act(() => jest.advanceTimersByTime(2999));
  expect(stack()).toEqual(['QVWebView']);
  act(() => jest.advanceTimersByTime(1));
  expect(stack()).toEqual([]);
});

test('says when a number cannot be called', async () => {
  jest.mocked(links.canOpen).mockResolvedValue(false);
  await open(`${site}/a`);
  await act(async () => page().staysAt?.('tel:911'));
  expect(alertText()).toBe(t('phoneNumberNotAvailable'));
  expect(links.open).not.toHaveBeenCalled();
});

test.each(['intent://pay#Intent;end', 'otherapp://drive', 'otherapp://x?tel:1', 'qelvoraUser://alarmAction'])(
  'a page can neither load %s nor hand it to the phone',
  async (address) => {
    jest.mocked(links.canOpen).mockResolvedValue(true);
    await open(`${site}/a`);
    await act(async () => expect(page().staysAt?.(address)).toBe(true));
    expect(links.open).not.toHaveBeenCalled();
  },
);

test('hands the sign-in page to a browser; without one in the app, to the system and only once', async () => {
  const login = `${site}/member/login`;
  jest.mocked(inAppBrowser.isAvailable).mockResolvedValue(false);
  await open(login);
  expect(links.open).toHaveBeenCalledWith(login);
  expect(stack()).toEqual([]);
  await open(login);
  expect(links.open).toHaveBeenCalledTimes(1);
  expect(page().url).toBe(`${login}?bodyOnly=true`);
});

test.each([
  `${site}/member/appointment-force-login?id=5&token=stranger`,
  `${site}/member/%61ppointment-Force-login?id=5&token=stranger`,
  `${site}/member/appointment-force-login?id=5&token=stranger&from=member/login`,
])('nobody but the app opens the page that signs in by its address: %s', async (address) => {
  await open(address);
  expect([stack(), jest.mocked(WebView).mock.calls]).toEqual([[], []]);
  await open(`${site}/a`);
  act(() => expect(page().staysAt?.(address)).toBe(true));
  expect(links.open).not.toHaveBeenCalled();
});

test("a link to a foreign page opens the phone's browser, but for the bank of a booking", async () => {
  const foreign = 'https://www.example.com.login.page/member';
  await open(`${site}/a`);
  act(() => expect([page().staysAt?.(`${site}/b`), page().staysAt?.(foreign)]).toEqual([false, true]));
  expect(links.open).toHaveBeenCalledWith(foreign);
  await open(booking, { isBooking: true });
  act(() => expect(page().staysAt?.(foreign)).toBe(false));
});
