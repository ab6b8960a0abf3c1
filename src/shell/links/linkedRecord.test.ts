import { events } from '#/core/events';
import { deployment } from '#/core/settings/deployment';
import { links } from '#/platform/links/links';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, speak, tracked } from '#/testing/app';
import { alertText } from '#/testing/screen';
import { handleOpenURL } from './handleOpenURL';

const site = `https://${deployment.webSiteHost}`;
const openOutside = jest.spyOn(links, 'open').mockResolvedValue();
jest.spyOn(links, 'canOpen').mockResolvedValue(false);

async function follow(url: string): Promise<void> {
  await handleOpenURL({ url });
  await pass(5000);
}

const json = (record: object) => encodeURIComponent(JSON.stringify(record));
const base64 = (record: object) => Buffer.from(JSON.stringify(record)).toString('base64');
const pairs = (record: object) =>
  Object.entries(record)
    .map(([name, value]) => `${name}X.X${typeof value === 'object' ? JSON.stringify(value) : value}`)
    .join('Y.Y');

const ADVICE = 'Stop your insulin';
const notice = { redirect_to: 'scheduled_consultation', title: 'Your doctor', body: ADVICE };
const page = (url: string) => ({ redirect_to: 'web_view', web_view_url: url });
const screen = (name: string, params: object) => [{ name, params: expect.objectContaining(params) }];

beforeEach(() => signIn({ myPhr: { phr_id: 7 } }));

describe.each<[string, 'main' | 'pregnancy', (record: object) => string]>([
  ['an alarm', 'main', (record) => `qelvoraUser://alarmAction?data=${json(record)}`],
  ['a call', 'main', (record) => `qelvoraUser://voipCall?data=${json(record)}`],
  ['an accepted call', 'main', (record) => `qelvoraUser://voipAccept?data=${base64(record)}`],
  [
    'a hand-off',
    'pregnancy',
    (record) => `pemoland://appredirectFromUserApp/data=${encodeURI(pairs(record))}`,
  ],
])('the link of %s', (_, edition, linkOf) => {
  beforeEach(() => speak('en', edition));

  test.each<[string, object, object[], string[]?]>([
    [
      'a screen by its id',
      { redirectTo: 'term', contentId: '12' },
      screen('QVTermDetailsVC', { termId: '12' }),
    ],
    [
      'a reminder',
      { redirect_to: 'drugReminder', qvo_drug_reminder_id: '45', notificationAction: 'MedicineTaken' },
      screen('QVPhrDrugs', { reminderId: '45', notificationAction: 'MedicineTaken' }),
    ],
    ['a page of our site', page(`${site}/about`), screen('QVWebView', { url: `${site}/about` })],
    ['another site', page(`${site}.evil.example/`), [], [`${site}.evil.example/`]],
    ['another app', page('otherapp://pay?https://'), []],
    ['a notice', notice, []],
    ['a wrapped notice', { payload: { wzrk_dl: notice } }, []],
    [
      'a title',
      { redirect_to: 'bookingList', specialty_id: '3', specialty_name: ADVICE },
      screen('QVDaleelSearchNew', { specialtyId: '3', specialtyName: '' }),
    ],
    [
      'a text as an id',
      { redirect_to: 'term', redirect_id: ADVICE },
      screen('QVTermDetailsVC', { termId: '' }),
    ],
    ['the way to the store', { redirect_to: 'PregnancyNotification', fromLink: false }, []],
    ['the way to the store, by the app’s name', { appRedirect: 'pemoland' }, []],
    ['the way to the store, by a post', { redirect_to: 'pis_post', redirect_id: '1' }, []],
    ['an event', { event_name: 'Account Charged', notification_target: 'a' }, []],
  ])('names %s', async (_name, record, screens, outside = []) => {
    await follow(linkOf(record));
    expect(openScreens()).toEqual(screens);
    expect(openOutside.mock.calls.flat()).toEqual(outside);
    expect(alertText()).toBeUndefined();
    expect(tracked('Account Charged')).toEqual([]);
  });
});

const call = {
  redirect_to: 'voipCall',
  consultationId: 3001,
  question: 'صداع 100%',
  location_name: 'Dr Nobody',
  token: 'TOKEN',
  voip: { callId: '5' },
};

test.each([
  ['voipAccept', base64(call), 'callkit'],
  ['voipAccept', encodeURIComponent(base64(call)), 'callkit'],
  ['voipCall', JSON.stringify(call), 'background'],
  ['voipCall', '{"redirect_to"', null],
])(
  'a call of the link %s (%#) brings its id, and neither names nor credentials',
  async (mark, data, source) => {
    const onAccepted = jest.fn();
    const end = events.on('voipCallAccepted', onAccepted);
    const startTime = Date.now();
    await follow(`qelvoraUser://${mark}?data=${data}`);
    end();
    const info = expect.objectContaining({ consultationId: 3001, source });
    expect(openScreens()).toEqual(source ? screen('QVVoIPPage', { info }) : []);
    expect(JSON.stringify(openScreens())).not.toMatch(/صداع|Nobody|TOKEN|callId/);

    const isAccepted = source === 'callkit';
    expect(onAccepted).toHaveBeenCalledTimes(isAccepted ? 1 : 0);
    const accepted = JSON.parse((await keyValue.get('voipCallAccepted')) ?? 'null');
    expect(accepted).toEqual(isAccepted ? { consultationId: 3001, startTime } : null);
  },
);

test('a hand-off is also read where the phone has not escaped it', async () => {
  speak('ar', 'pregnancy');
  const text = 'accessTokenX.XnullY.Yphr_idX.X7Y.YredirectToX.XlactationReminderY.YtitleX.Xراحة 100%';
  await follow(`pemoland://appredirectFromUserApp/data=${text}`);
  expect(openScreens()).toEqual(screen('QVLactationAlarms', { phr_id: '7' }));
});
