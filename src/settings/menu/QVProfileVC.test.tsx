/*
 * Checks the menu as a user meets it: which entries each edition and language shows, what a press
 * does for a guest and for a member with the lock on, what the card says of a plan, and which
 * address the WhatsApp support opens. The tests of the menu set language, session and constants
 * before they show the screen, because the lists are built from these while rendering. Navigation
 * is judged by the screens that openScreens reports, and the delay after a sign-in by moving time
 * forward with pass.
 */
import { act, screen } from '@testing-library/react-native';
import type { Subscription } from '#/core/records/subscriptions';
import { loginAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { links } from '#/platform/links/links';
import { biometrics } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { network } from '#/testing/network';
import { press, show, showScreen } from '#/testing/screen';
import { planFacts } from './planFacts';
import { QVProfileVC } from './QVProfileVC';

/**
 * Cuts the ten characters of "main_list_" off each test id, so "main_list_6" gives 6. The numbers
 * come in screen order and start again with the second list.
 */
const places = () => screen.getAllByTestId(/^main_list_/).map(({ props }) => Number(props.testID.slice(10)));
const topScreen = () => openScreens().at(-1);

// The numbers are positions in the full lists, gaps included. In English the main edition drops
// personal places 0, 1, 4 and 6, which lack showInEnglish, and gains 5, the medical files, which
// Arabic lacks. A guest loses about place 5, the rating.
test.each`
  edition        | language | isMember | personal              | about
  ${'main'}      | ${'ar'}  | ${true}  | ${[0, 1, 2, 3, 4, 6]} | ${[0, 1, 4, 5, 6]}
  ${'main'}      | ${'en'}  | ${true}  | ${[2, 3, 5]}          | ${[0, 1, 5, 6]}
  ${'main'}      | ${'en'}  | ${false} | ${[2, 3, 5]}          | ${[0, 1, 6]}
  ${'pregnancy'} | ${'ar'}  | ${true}  | ${[0, 1, 2, 3, 4, 6]} | ${[1, 2, 3, 5, 6]}
`('the entries of $edition in $language, member: $isMember', async (row) => {
  speak(row.language, row.edition);
  if (row.isMember) await signIn();
  await showScreen(QVProfileVC);
  expect(places()).toEqual([...row.personal, ...row.about]);
});

test.each([
  ['JO', true],
  ['EG', false],
])('a member in %s is offered the programmes: %s', async (COUNTRY_CODE, isOffered) => {
  // Has to come before the screen is shown, since useOffers reads Constants at the first render
  // and then only on its events. The list splits into SA and JO, so the lower-case "jo" still
  // matches JO, while EG finds nothing.
  Object.assign(Constants, { COUNTRY_CODE, enable_cdm: 'true', cmd_countries: 'sa, jo' });
  await signIn();
  await showScreen(QVProfileVC);
  expect(screen.queryByText(t('healthPlanPrograms')) !== null).toBe(isOffered);
});

describe('a guest', () => {
  const myPhr = { phr_id: 31 };
  // Stops right after the sign-in, with whatever was put off until then still pending, so each
  // test decides how much time passes.
  const pressAndSignIn = async (label: string) => {
    speak('ar');
    await showScreen(QVProfileVC);
    await press(label);
    expect(topScreen()?.name).toBe('QVAuthLandingPage');
    act(() => loginAction(store.dispatch, { userId: 7, myPhr }));
  };

  test("gets to the entry after the sign-in, with the new member's record", async () => {
    await pressAndSignIn('السجل الطبي');
    // One millisecond short of the 1500 that listItemOnPress waits, so the entry must not have
    // opened yet. The next millisecond opens it, with phrId 31 taken from the record that arrived
    // during the sign-in.
    await pass(1499);
    expect(topScreen()?.name).toBe('QVAuthLandingPage');
    await pass(1);
    expect(topScreen()).toEqual({ name: 'QVPHRHome', params: { phr: myPhr, phrId: 31 } });
  });

  test('lands on the menu after the entry of the reminders', async () => {
    await pressAndSignIn('منبّه الأدوية');
    // Longer than the 1500 ms wait, so an entry opened late would show up in the list.
    await pass(2000);
    expect(openScreens()).toEqual([]);
  });
});

// The crown is there only because the test signs in with an active subscription. The family list
// is the one entry here without checkBioAuth, so it opens at the first press.
test.each([
  ['crown', 'QVEditProfileVC', true],
  ['ملفي الشخصي', 'QVEditProfileVC', true],
  ['استشاراتي الطبية', 'QVConsultationInbox', true],
  ['الإعدادات', 'QVSettingVC', true],
  ['أفراد العائلة', 'QVPHRFamilyList', false],
])('with the lock on, "%s" opens %s; after a check: %s', async (entry, target, isGuarded) => {
  speak('ar');
  await signIn({ subscription: { qvo_subscription_status_id: 1 } });
  await keyValue.set('bioAuthSettings', '{"seen":true,"active":true}');
  jest.spyOn(biometrics, 'sensor').mockResolvedValue('fingerprint');
  // The first check is dismissed and later ones pass. A guarded entry must therefore leave the
  // menu on top until the second try.
  jest.spyOn(biometrics, 'check').mockResolvedValueOnce('dismissed').mockResolvedValue('passed');
  await showScreen(QVProfileVC);

  await press(entry);
  if (isGuarded) {
    expect(topScreen()?.name).toBe('QVProfileVC');
    await press(t('verifyToLogin'));
  }
  expect(topScreen()?.name).toBe(target);
});

describe('the facts of a plan', () => {
  // The card shows the 3 consultations of the subscription, not the 10 of the plan. The end date
  // is the start plus the plan's days: 15 January and 30 days give 14 February.
  const subscription = (status: number, plan: Subscription['subscriptionPlan']): Subscription => ({
    qvo_subscription_status_id: status,
    number_of_consultations: 3,
    start_date: momentOf('2026-01-15 10:00:00'),
    subscriptionPlan: plan,
  });
  const plan = { number_of_days: 30, number_of_consultations: 10, english_name: 'Package Gold Plus' };

  // Facts are compared by position, so the key order of planFacts' result matters: consultations,
  // renewal, package. Status 2 isn't running and loses the first and last, but the renewal doesn't
  // depend on that and still tells the end date. "Package Gold Plus" gives its second word, and
  // the single word "Gold" gives itself. The left-to-right marks are invisible and are stripped
  // before comparing.
  test.each([
    [subscription(1, plan), ['3', 'Ends on 14-02-2026', 'Gold']],
    [subscription(6, { ...plan, english_name: 'Gold' }), ['3', 'Ends on 14-02-2026', 'Gold']],
    // Cancelled, and paid until then.
    [subscription(3, plan), ['3', 'Ends on 14-02-2026', 'Gold']],
    [subscription(2, plan), ['-', 'Ended on 14-02-2026', '-']],
    [subscription(1, undefined), ['-', '-', '']],
    [null, ['-', '-', '-']],
  ])('%#', (given, facts) =>
    expect(Object.values(planFacts(given)).map((fact) => fact?.replace(/\u200E/g, ''))).toEqual(facts),
  );
});

describe('support on WhatsApp', () => {
  const AGENT = 'https://agent.example.com/chat';
  const CHAT = 'https://api.whatsapp.com/send?phone=962700';
  const SUPPORT = 'Technical support';

  // Without an agent page the first press already opens the chat. With one, a choice has to be
  // confirmed, and only medical inquiries lead to the agent.
  test.each([
    [undefined, [], CHAT],
    [AGENT, [SUPPORT, 'confirm'], CHAT],
    [AGENT, [SUPPORT, 'Medical inquiries', 'confirm'], AGENT],
  ])('with the agent page %s, %j opens %s', async (page, presses, address) => {
    const open = jest.spyOn(links, 'open').mockResolvedValue();
    Constants.CHAT_AGENT_URL_SA = page;
    // The number in the chat address comes from this answer, so it is set before the component is
    // shown.
    network.answer('GET countries/app-init', { whatsappContactNumber: '962700' });
    await show(<QVContactWhatsapp />);
    for (const name of [t('contact_using_whatapp'), ...presses]) await press(name);
    expect(open.mock.calls).toEqual([[address]]);
  });

  test('is not offered without a number', async () => {
    network.answer('GET countries/app-init', { whatsappContactNumber: '' });
    await show(<QVContactWhatsapp />);
    expect(screen.getAllByRole('link')).toHaveLength(1);
  });
});
