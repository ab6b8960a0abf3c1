import { act, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { isRefused } from '#/consultation/follow_up/advice';
import { BookedFollowUp } from '#/consultation/shared/BookedFollowUp';
import { checkCurrentAndLatest } from '#/consultation/shared/checkCurrentAndLatest';
import { QVLastConsultationBanners } from '#/consultation/shared/QVLastConsultationBanners';
import { truth } from '#/consultation/tracking/look';
import type { Consultation } from '#/core/records/consultations';
import { learnServerTime } from '#/core/session/serverClock';
import { deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { links } from '#/platform/links';
import { checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';
import { keyValue } from '#/platform/storage/keyValue';
import { say } from '#/platform/views/screenReader';
import { pass, signIn, startWith } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { chooseBanner } from './chooseBanner';
import { hiddenBanners, hideBanner } from './hideBanner';
import { QVDoctorInfoHeader } from './QVDoctorInfoHeader';

jest.mock('#/platform/media/microphone', () => ({ checkMicPermission: jest.fn() }));

beforeEach(() => learnServerTime(Date.now()));

const hoursAgo = (hours: number) => momentOf(dayjs().subtract(hours, 'hour'));

/** Completed and rated, in Saudi Arabia, with labs and drugs. */
const last = (fields: Partial<Consultation> = {}, hours = 1): Consultation => ({
  consultation_id: 5,
  parent_consultation_id: 3,
  status: 'closed',
  date_added: hoursAgo(hours),
  callCompleted: 1,
  location: { name: 'Dr Rana' },
  memberServiceRating: { rating_score: 5 },
  country_id: 45,
  recommendationInfo: { lab_codes: { tags: [{}] }, fda_drugs: { tags: [{}] } },
  ...fields,
});

const courseOf = (...days: number[]) => ({
  recommended_at: hoursAgo(15 * 24),
  recommendationInfo: { fda_drugs: { tags: days.map((duration) => ({ duration })) } },
});

const brokenOff = { callCompleted: 0 } as const;

test.each<[string, Partial<Consultation>, string[], unknown]>([
  ['still running', { status: 'in_progress' }, [], undefined],
  ['an unreadable date', { date_added: undefined }, [], undefined],
  ['no doctor took it', { ...brokenOff, location: null, doctorRating: null }, [], 'Call Completion'],
  ['broken off, the rating null', { ...brokenOff, doctorRating: null }, [], null],
  ['broken off, the rating absent', brokenOff, [], 'Call Completion'],
  ['broken off and declined', brokenOff, ['Call Completion'], undefined],
  ['booked and cancelled', { ...brokenOff, scheduled_to: hoursAgo(1) }, [], undefined],
  ['not rated', { memberServiceRating: null }, [], 'Rating'],
  ['rated', {}, [], 'Labs'],
  ['outside Saudi Arabia', { country_id: 14 }, [], 'Drugs'],
  ['after the labs', {}, ['Labs'], 'Drugs'],
  ['after the drugs', {}, ['Labs', 'Drugs'], 'Follow Up'],
  ['after all', {}, ['Labs', 'Drugs', 'Follow Up'], undefined],
  [
    'only what is taken when needed',
    { recommendationInfo: { fda_drugs: { tags: [{ frequency: 'Upon need' }] } } },
    [],
    'Follow Up',
  ],
  ['a course that is over', { ...courseOf(5), date_added: hoursAgo(15 * 24) }, ['Labs'], 'Follow Up'],
  ['the last step of a course', { ...courseOf(5, 5), date_added: hoursAgo(15 * 24) }, ['Labs'], 'Drugs'],
  ['a course that may go on', { ...courseOf(9), date_added: hoursAgo(15 * 24) }, ['Labs'], 'Drugs'],
])('the banner of a consultation: %s', (_, fields, hidden, kind) => {
  expect(chooseBanner(last(fields), hidden)).toBe(kind);
});

test("a consultation has one day, the phone's", async () => {
  await show(<QVDoctorInfoHeader consultationDate={momentOf('2030-03-10 21:30:00')} />);
  expect(screen.getByText(/11-03-2030/)).toBeOnTheScreen();
});

test('two dismissals at once are both kept, also over a damaged entry', async () => {
  await keyValue.set('consultationStoredBanners_5', '{');
  hideBanner(5, 'Labs');
  hideBanner(5, 'Drugs');
  await hiddenBanners(5);
  expect(await keyValue.get('consultationStoredBanners_5')).toBe('["Labs","Drugs"]');
});

async function showBanner(lastConsultationInfo: Consultation, ...advised: Consultation[]): Promise<void> {
  await signIn();
  startWith({ consultationInfo: { lastConsultationInfo } });
  await show(<QVLastConsultationBanners advised={advised} />);
}

/** As a home reads them, on any phone of the account. */
async function missedOf(...rows: Consultation[]) {
  network.answer('GET consultations/current', status(404));
  network.answer('GET consultations', rows);
  return (await checkCurrentAndLatest()).data?.missed;
}

test('each patient whom no doctor has reached today has a card, until somebody asks for them again', async () => {
  const rows = [
    last({ consultation_id: 19, phr_id: 1 }),
    last({ consultation_id: 18, phr_id: 2, ...brokenOff }, 2),
    last({ consultation_id: 17, phr_id: 3, ...brokenOff }, 3),
    last({ consultation_id: 16, phr_id: 1, ...brokenOff }, 4),
    last({ consultation_id: 15, phr_id: 4, ...brokenOff }, 30),
  ];
  await signIn();
  expect((await missedOf(...rows))?.map(({ consultation_id }) => consultation_id)).toEqual([18, 17]);
});

test.each<Partial<Consultation>>([{ country_id: 14 }, { memberServiceRating: null }, brokenOff])(
  'whom it is about stands on the banner of %j',
  async (fields) => {
    await showBanner(last({ ...fields, info: { patient: { name: 'Yousef Haddad' } } }));
    expect(screen.getByText('Yousef')).toBeOnTheScreen();
  },
);

test('whoever is at the home when the hour of a follow-up comes reads and hears that the doctor may come, or that the line is gone', async () => {
  await signIn();
  const booked = { consultation_id: 6, status: 'scheduled', scheduled_to: hoursAgo(-0.35) } as const;
  await show(<QVLastConsultationBanners scheduledConsultation={booked} />);
  expect(screen.queryByText(t('followUpIsNow'))).toBeNull();
  await pass(6 * 60_000 + 60_000);
  expect(screen.getByText(t('followUpIsNow'))).toBeOnTheScreen();
  expect(jest.mocked(say).mock.lastCall?.[0]).toBe(t('followUpIsNow'));
  // Nobody can come then.
  act(() => truth.set({ isOutOfReach: true }));
  expect(screen.getByText(t('lineIsGone'))).toBeOnTheScreen();
  // So does who looks among the consultations.
  await show(<BookedFollowUp consultation={booked} />);
  expect(screen.getByText(t('lineIsGone'))).toBeOnTheScreen();
});

test('a phone that stays silent tells of it the day before a doctor calls, and asks for the microphone, though another one has booked', async () => {
  await signIn();
  // The doctors' calls were silenced alone, as Android offers on each notice.
  jest.spyOn(permissions, 'ask').mockImplementation(async (_, channel) => channel !== 'calls');
  const booked = { consultation_id: 6, status: 'scheduled', medium: 'GSM' } as const;
  await show(
    <QVLastConsultationBanners scheduledConsultation={{ ...booked, scheduled_to: hoursAgo(-72) }} />,
  );
  expect(QVAlert.isShowing()).toBe(false);
  expect(checkMicPermission).not.toHaveBeenCalled();
  await show(
    <QVLastConsultationBanners scheduledConsultation={{ ...booked, scheduled_to: hoursAgo(-20) }} />,
  );
  expect(alertText()).toContain(t('doctorIsNotHeard'));
  expect(checkMicPermission).toHaveBeenCalledTimes(1);
});

test('a home that stays open tells of the silent phone the day before, on the day and at the hour, and not when no doctor came', async () => {
  jest.setSystemTime(dayjs().hour(12).valueOf());
  learnServerTime(Date.now());
  await signIn();
  jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  const alerts = jest.spyOn(QVAlert, 'show');
  const booked = { consultation_id: 7, status: 'scheduled', scheduled_to: hoursAgo(-25) } as const;
  await show(<QVLastConsultationBanners scheduledConsultation={booked} />);
  for (const [hours, isClosed, times] of [
    [0.5, true, 0],
    [1, true, 1],
    // It covers nothing that is open.
    [12, false, 1],
    [0, true, 2],
    [12, true, 3],
    [4, true, 3],
  ] as const) {
    if (isClosed) act(() => QVAlert.discard());
    await pass(hours * 3_600_000);
    await pass(2000);
    expect(alerts).toHaveBeenCalledTimes(times);
  }
});

test('what was missed and what is booked stand before what is to be read', async () => {
  await signIn();
  const booked = { consultation_id: 6, status: 'scheduled', scheduled_to: hoursAgo(-72) } as const;
  const missed = await missedOf(last({ consultation_id: 7, ...brokenOff }));
  const news = [{ consultation: last(), hasMessage: false, hasAdvice: true }];
  await show(<QVLastConsultationBanners scheduledConsultation={booked} missed={missed} news={news} />);
  const titles = ['consultationNotCompleted', 'scheduledBannerTitle', 'inboxRecommendationUnread'] as const;
  const shown = screen.getAllByRole('header').map(({ props }) => props.children);
  expect(shown).toEqual(titles.map((title) => t(title)));
});

test.each([
  ['one who was missed an hour ago', brokenOff, ['consultationNotCompleted', 'scheduledBannerTitle']],
  [
    'one whom he could not reach',
    { ...brokenOff, doctorConference: { close_status: 'memberUnreachable' } },
    ['tryOn', 'scheduledBannerTitle'],
  ],
  ['one who has answered', {}, ['scheduledBannerTitle']],
] as const)(
  'beside the appointment of another day the home tells of a doctor: %s',
  async (_, fields, titles) => {
    await signIn();
    const booked = { consultation_id: 6, status: 'scheduled', scheduled_to: hoursAgo(-72) } as const;
    const missed = await missedOf(last(fields));
    await show(<QVLastConsultationBanners scheduledConsultation={booked} missed={missed} />);
    const all = [t('consultationNotCompleted'), t('tryOn'), t('scheduledBannerTitle')];
    const shown = screen.getAllByText(new RegExp(`^(${all.join('|')})`));
    expect(shown.map(({ props }) => props.children)).toEqual(titles.map((title) => t(title)));
  },
);

test('two answers of one doctor to questions of one day can be told apart, also by ear', async () => {
  await signIn();
  const asked = (consultation_id: number, hour: number) => ({
    consultation: last({ consultation_id, date_added: momentOf(new Date(2030, 2, 5, hour, 40)) }),
    hasMessage: false,
    hasAdvice: true,
  });
  await show(<QVLastConsultationBanners news={[asked(5, 9), asked(6, 17)]} />);
  for (const hour of ['09:40 AM', '05:40 PM']) {
    expect(screen.getAllByText(new RegExp(hour))).toHaveLength(1);
    expect(screen.getAllByRole('button', { name: new RegExp(hour) })).toHaveLength(1);
  }
});

test('the lab offer opens, is remembered and then leaves', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await showBanner(last());
  await press(t('details'));
  expect(open).toHaveBeenCalledWith(deployment.labOfferLink);
  expect(await hiddenBanners(5)).toEqual(['Labs']);
  await pass(1000);
  expect(screen.queryByTestId('last_consultation_banner')).toBeNull();
});

test('a consultation that broke off can be had again by a call or a chat, now or later', async () => {
  await showBanner(last(brokenOff));
  await press(t('yesCtaLabel'));
  await pass(3000);
  await pass(1000);
  for (const medium of ['voiceCall', 'chatBtnTitle'] as const)
    expect(screen.getByRole('button', { name: t(medium) })).toBeOnTheScreen();
  await press(t('recallDismiss'));
  await pass(1000);
  expect(screen.getByText(t('callCompleteBannerQuestion'))).toBeOnTheScreen();
});

test.each([false, true])(
  'the rating opens after its pause, unless the banner has gone (%s)',
  async (isGone) => {
    const sheet = jest.spyOn(QVActionSheet, 'show').mockImplementation(() => {});
    await showBanner(last({ memberServiceRating: null }));
    await press(t('notSatisfied'));
    await pass(2999);
    expect(sheet).not.toHaveBeenCalled();
    if (isGone) screen.unmount();
    await pass(1);
    const consultation = expect.objectContaining({ consultation_id: 5 });
    const customView = expect.objectContaining({ props: { consultation } });
    expect(sheet.mock.calls).toEqual(isGone ? [] : [[expect.objectContaining({ customView })]]);
  },
);

test('the rating waits for whoever has gone on to something else in the pause', async () => {
  await showBanner(last({ memberServiceRating: null }));
  await press(t('notSatisfied'));
  act(() => QVAlert.show({ title: 'Another question' }));
  const sheet = jest.spyOn(QVActionSheet, 'show').mockImplementation(() => {});
  await pass(5000);
  expect(sheet).not.toHaveBeenCalled();
  await press('alert_action_0');
  await pass(1000);
  expect(sheet).toHaveBeenCalledTimes(1);
});

test.each([
  ['a call that broke off goes before', {}, false, 'consultationNotCompleted'],
  ['once that is declined, there is again', {}, true, 'ConsFollowUpCta'],
  ['a question that was begun and left does not hide', { location: null }, false, 'ConsFollowUpCta'],
] as const)('%s the older advice to follow up', async (_, fields, isDeclined, title) => {
  network.answer('GET locations/{id}', {});
  if (isDeclined) await hideBanner(5, 'Call Completion');
  await signIn();
  const missed = await missedOf(last({ ...brokenOff, ...fields }));
  await show(<QVLastConsultationBanners missed={missed} advised={[last({ consultation_id: 4 }, 100)]} />);
  expect(screen.getAllByRole('header').map((header) => header.props.children)).toEqual([t(title)]);
});

test.each([
  [13, /advised a follow-up on .*\d/],
  [14, /is due/],
])('%d days after "in 14 days" the advice says when it is', async (days, text) => {
  network.answer('GET locations/{id}', {});
  const advice = {
    recommended_at: hoursAgo(24 * days),
    recommendationInfo: { reminder: { number_of_days: 14 } },
  };
  await showBanner(last(), last({ consultation_id: 4, ...advice }));
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('who is well is not asked again, and still hears what the doctor advises afterwards', async () => {
  const asked = last({ recommendationInfo: null, info: { patient: { name: 'Amal' } } });
  await showBanner(asked);
  await press(t('goodFeeling'));
  expect(chooseBanner(asked, await hiddenBanners(5))).toBeUndefined();
  expect(await isRefused(last({ recommendationInfo: { reminder: { number_of_days: 0 } } }))).toBe(false);
});

test('who has told no name is asked how they are without a gap', async () => {
  await signIn({ myPhr: { phr_id: 70 } });
  startWith({ consultationInfo: { lastConsultationInfo: last({ phr_id: 70, recommendationInfo: null }) } });
  await show(<QVLastConsultationBanners />);
  expect(screen.getByText('How are you, are you feeling better now?')).toBeOnTheScreen();
});

test('nothing is chosen while a consultation runs', async () => {
  startWith({ consultation: { id: 6, reached: 'sent' } });
  await showBanner(last());
  expect(screen.queryByTestId('last_consultation_banner')).toBeNull();
});
