import { act, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { QVLastConsultationBanners } from '#/consultation/shared/QVLastConsultationBanners';
import type { Consultation } from '#/core/records/consultations';
import { deployment } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { links } from '#/platform/links/links';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, signIn, startWith, store } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { chooseBanner } from './chooseBanner';
import { hiddenBanners, hideBanner } from './hideBanner';
import { QVDoctorInfoHeader } from './QVDoctorInfoHeader';

const anHourAgo = () => momentOf(dayjs().subtract(1, 'hour'));

/** Completed and rated, in Saudi Arabia, with labs and drugs. */
const last = (fields: Partial<Consultation> = {}): Consultation => ({
  consultation_id: 5,
  parent_consultation_id: 3,
  status: 'closed',
  date_added: anHourAgo(),
  callCompleted: 1,
  location: { name: 'Dr Rana' },
  memberServiceRating: { rating_score: 5 },
  country_id: 45,
  recommendationInfo: { lab_codes: { tags: [{}] }, fda_drugs: { tags: [{}] } },
  ...fields,
});

const brokenOff = { callCompleted: 0 } as const;

test.each<[string, Partial<Consultation>, string[], unknown]>([
  ['still running', { status: 'in_progress' }, [], undefined],
  ['an unreadable date', { date_added: undefined }, [], undefined],
  ['no doctor took it', { ...brokenOff, location: null, doctorRating: null }, [], 'Call Completion'],
  ['broken off, the rating null', { ...brokenOff, doctorRating: null }, [], null],
  ['broken off, the rating absent', brokenOff, [], 'Call Completion'],
  ['broken off and declined', brokenOff, ['Call Completion'], undefined],
  ['booked and cancelled', { ...brokenOff, scheduled_to: anHourAgo() }, [], undefined],
  [
    'booked and missed',
    { ...brokenOff, scheduled_to: anHourAgo(), doctorConference: { close_status: 'memberUnreachable' } },
    [],
    'Call Completion',
  ],
  ['not rated', { memberServiceRating: null }, [], 'Rating'],
  ['rated', {}, [], 'Labs'],
  ['outside Saudi Arabia', { country_id: 14 }, [], 'Drugs'],
  ['after the labs', {}, ['Labs'], 'Drugs'],
  ['after the drugs', {}, ['Labs', 'Drugs'], 'Follow Up'],
  ['after all', {}, ['Labs', 'Drugs', 'Follow Up'], undefined],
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

async function showBanner(lastConsultationInfo: Consultation, advised?: Consultation): Promise<void> {
  await signIn();
  startWith({ consultationInfo: { lastConsultationInfo } });
  await show(<QVLastConsultationBanners latestConsWithReminder={advised} />);
}

test('the lab offer opens, is remembered and then leaves', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await showBanner(last());
  await press(t('details'));
  expect(open).toHaveBeenCalledWith(deployment.labOfferLink);
  expect(await hiddenBanners(5)).toEqual(['Labs']);
  await pass(1000);
  expect(screen.queryByTestId('last_consultation_banner')).toBeNull();
});

test('a consultation that broke off can be had again by a call or a chat', async () => {
  await showBanner(last(brokenOff));
  await press(t('yesCtaLabel'));
  await pass(3000);
  await pass(1000);
  for (const medium of ['voiceCall', 'chatBtnTitle'] as const)
    expect(screen.getByRole('button', { name: t(medium) })).toBeOnTheScreen();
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

test('the advice to follow up comes before the questions about the last consultation', async () => {
  const recommendationInfo = { reminder: { number_of_days: 14 } };
  await showBanner(last(), last({ consultation_id: 4, recommendationInfo }));
  expect(screen.getByText('Your doctor advised a follow-up after 14 days.')).toBeOnTheScreen();
});

test('nobody is asked about somebody whom they have taken out of the family', async () => {
  await showBanner(last({ memberServiceRating: null, phr_id: 71 }));
  expect(screen.getByTestId('last_consultation_banner')).toBeOnTheScreen();
  act(() => void store.dispatch(updatePhrs([{ phr_id: 70 }])));
  expect(screen.queryByTestId('last_consultation_banner')).toBeNull();
});

test('nothing is chosen while a consultation runs', async () => {
  startWith({ consultation: { id: 6, reached: 'sent' } });
  await showBanner(last());
  expect(screen.queryByTestId('last_consultation_banner')).toBeNull();
});
