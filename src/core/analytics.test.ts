/*
 * Checks the event, profile and install-link functions against spies on the two vendor services.
 * Much of that work runs on after the call returns, so tests wait for it before they look at
 * storage or spies. Settings and stored values are shared between tests and set back before each
 * one.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { engagement } from '#/platform/vendors/engagement';

import {
  cleverTapLogin,
  cleverTapProfileSet,
  engagementField,
  extractInstallURL,
  leaveEngagement,
  trackEvent,
} from './analytics';
import { events } from './events';
import { Constants } from './settings/constants';
import { upward } from './upward';

const logEvent = jest.spyOn(analytics, 'logEvent');
const recordEvent = jest.spyOn(engagement, 'recordEvent');
const updateProfile = jest.spyOn(engagement, 'updateProfile');

/**
 * `setImmediate` fires after the promise callbacks already queued, which lets work finish that
 * `extractInstallURL` and `cleverTapLogin` start without returning a promise.
 */
const settled = () => new Promise((resolve) => setImmediate(resolve));
/**
 * Gives null when nothing has been stored, so the table below can state that as an expected value.
 */
const stored = async () => JSON.parse((await keyValue.get('ADJUST_VALUES')) ?? 'null');

// Each test has to start without a stored campaign, because `keepFirst` writes nothing once there
// is one.
beforeEach(async () => {
  Constants.forcePregnancy = false;
  Constants.adjustData = {};
  await AsyncStorage.clear();
});

test('an event carries the edition, the variants and the campaign, whatever the caller says', async () => {
  await keyValue.set('ADJUST_VALUES', JSON.stringify({ campaign: 'spring' }));
  // `OS` is spread in after the caller's properties and wins, while `Plan Type` has no rival and
  // stays. The last check makes sure that the caller's object isn't changed.
  const own = { OS: 'mine', 'Plan Type': 2 };
  await trackEvent('Plans Presented', own);
  const props = {
    'Plan Type': 2,
    AppType: 'User',
    OS: 'ios',
    ASK_DOCTOR_CTA: 'A',
    install_campaign: 'spring',
  };
  expect(recordEvent).toHaveBeenCalledWith('Plans Presented', expect.objectContaining(props));
  expect(logEvent).toHaveBeenCalledWith(
    'plans_presented',
    expect.objectContaining({ plan_type: 2, apptype: 'User', ask_doctor_cta: 'A' }),
  );
  expect(own).toEqual({ OS: 'mine', 'Plan Type': 2 });
});

test('an event off the list, and a damaged campaign, still reach the engagement service', async () => {
  // Parses as JSON, but to null, so no install fields can be read from it.
  await keyValue.set('ADJUST_VALUES', 'null');
  await trackEvent('API Error');
  expect(recordEvent).toHaveBeenCalledTimes(1);
  expect(logEvent).not.toHaveBeenCalled();
});

test('what is done between a logout and the next sign-in counts as the next member’s', async () => {
  // One list for all three spies, so that the order between logins, events and profile updates
  // shows. Updates without a height are left out, since each login sends one too.
  const told: unknown[] = [];
  jest.spyOn(engagement, 'profileProperty').mockResolvedValue('OFFER-FOR-SARA');
  const login = jest.spyOn(engagement, 'login').mockImplementation(async ({ Name }) => void told.push(Name));
  recordEvent.mockImplementation(async (name) => void told.push(name));
  updateProfile.mockImplementation(async ({ Height }) => void (Height && told.push(Height)));

  cleverTapLogin({ Name: 'Sara' });
  // Still reading the campaign when Sara leaves. It noted before that wait that a member was
  // there, so it is sent as hers and not held back.
  const last = trackEvent('Asked by Sara');
  leaveEngagement();
  await last;
  await trackEvent('Read by somebody');
  cleverTapProfileSet({ Height: 181 });
  expect(told).toEqual(['Sara', 'Asked by Sara']);
  expect(await engagementField('coupon')).toBeNull();

  cleverTapLogin({ Name: 'Omar' });
  await trackEvent('Asked by Omar');
  // `login` comes first, then the held-back calls in the order they were made, and only then
  // Omar's own event.
  expect(told.slice(2)).toEqual(['Omar', 'Read by somebody', 181, 'Asked by Omar']);
  expect(await engagementField('coupon')).toBe('OFFER-FOR-SARA');
  // The spies outlive this test, and their implementations would go on writing to its list.
  for (const spy of [login, recordEvent, updateProfile]) spy.mockReset();
});

test('a login tells when the app was first used, if that is known', async () => {
  const date = new Date(2024, 1, 1);
  // The first login gets a date and the second none, so just one update may carry
  // `AppLaunchedDate`.
  jest.spyOn(engagement, 'firstSeen').mockResolvedValueOnce(date).mockResolvedValueOnce(null);
  cleverTapLogin({ Name: 'Sara' });
  cleverTapLogin({ Name: 'Sara' });
  await settled();
  expect(updateProfile.mock.calls.filter(([fields]) => 'AppLaunchedDate' in fields)).toEqual([
    [{ AppLaunchedDate: date }],
  ]);
});

const magic = { campaign: 'Magic_link', install_campaign: 'Magic_link' };
const handOff = { campaign: 'pregnancy_Instal_Redirect_Campaign' };

// For `/r/` links the last part of the path becomes `creative`, even over one in the query, and is
// left out of what is stored. A campaign in the query survives only as `install_campaign`. Without
// any campaign nothing is stored, though the settings still get the data.
test.each([
  // link, edition, attribution, what is stored of it, event
  ['https://a.example/r/c0de/?creative=x', false, { ...magic, creative: 'c0de' }, magic, 'handleAutoLogin'],
  [
    'https://a.example/r/c0de?campaign=mail%20one',
    false,
    { ...magic, install_campaign: 'mail one', creative: 'c0de' },
    { ...magic, install_campaign: 'mail one' },
    'handleAutoLogin',
  ],
  ['app://open?adgroup=coupon', false, { adgroup: 'coupon' }, null, 'openAuthFlow'],
  ['app://open?referral_code=R1', false, {}, null, null],
  ['app://open?referral_code=R1', true, { campaign: 'R1' }, { campaign: 'R1' }, null],
  [
    `app://open?campaign=${handOff.campaign}&creative=accessTokenX.Xabc`,
    true,
    { ...handOff, install_campaign: handOff.campaign, creative: 'accessTokenX.Xabc' },
    { ...handOff, install_campaign: handOff.campaign },
    'handlePregInstallRedirect',
  ],
])('the install link %s (pregnancy: %s)', async (link, pregnancy, data, kept, event) => {
  Constants.forcePregnancy = pregnancy;
  const emit = jest.spyOn(events, 'emit');
  extractInstallURL(link);
  // Listeners read the settings at once.
  expect(Constants.adjustData).toEqual(data);
  expect(emit.mock.calls).toEqual(event ? [[event]] : []);
  await settled();
  expect(await stored()).toEqual(kept);
});

test('the first campaign stays, a later link only counts for this run, an empty one for nothing', async () => {
  extractInstallURL('app://open?campaign=first');
  // The first link has to be stored before the second comes, as `keepFirst` looks for an existing
  // campaign before it writes.
  await settled();
  extractInstallURL('app://open?campaign=second');
  // Returns before it touches the settings, so the second campaign is still there below.
  extractInstallURL('');
  await settled();
  expect((await stored()).campaign).toBe('first');
  expect(Constants.adjustData.campaign).toBe('second');
});

test('a web link is opened as a deep link, outside the app when it has no screen', async () => {
  const target = { redirectAction: 'QVArticleDetailsVC' } as const;
  jest.spyOn(upward, 'exportContentDeepLinking').mockResolvedValue(target);
  const open = jest.spyOn(upward, 'handleDeepLinkingRedirect');
  extractInstallURL('https://www.example.com/article/5');
  await settled();
  expect(open).toHaveBeenCalledWith(target, expect.any(Function), true);
});
