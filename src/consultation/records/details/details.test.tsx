import { act, screen } from '@testing-library/react-native';
import { events } from '#/core/events';
import { popToTop } from '#/core/navigation';
import type { Consultation, RecommendationInfo } from '#/core/records/consultations';
import { noteChange } from '#/core/service/ledger';
import { Constants } from '#/core/settings/constants';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, show, showScreen } from '#/testing/screen';
import { QVDrugsBanner } from '../banners/offerBanners';
import { adOf, suitsPregnancyEdition } from './audience';
import { QVConsultationDetails } from './QVConsultationDetails';
import { QVConsultationDrugsTab } from './QVConsultationDrugsTab';
import { QVConsultationLabsTab } from './QVConsultationLabsTab';

const record = (fields: Partial<Consultation> = {}): Consultation => ({
  consultation_id: 5,
  allowExport: 1,
  ...fields,
});

async function open(answer: object): Promise<void> {
  await signIn();
  network.answer('GET consultations/5', answer);
  network.answer('GET consultations/5/chat-history-info', []);
  network.answer('PUT recommendations/5/seen', {});
  await showScreen(QVConsultationDetails, { consultationId: 5 });
}

test('a consultation that cannot be read leaves with the reason', async () => {
  await open(status(404, { message: 'No such consultation' }));
  expect(openScreens()).toEqual([]);
  expect(alertText()).toBe('No such consultation');
  expect(tracked('Consultation Recommendation Opened')).toEqual([]);
});

test("its day and time are the phone's, and without a recommendation nothing is marked as seen", async () => {
  const date_added = momentOf(new Date(2024, 2, 5, 14, 5));
  await open(record({ date_added, recommended: 0 }));
  expect(screen.getByText('2:05 PM')).toBeTruthy();
  expect(screen.getByText(/05-03-2024/)).toBeTruthy();
  expect(screen.getByText('Consult a doctor now')).toBeTruthy();
  expect(network.sent('PUT recommendations/5/seen')).toEqual([]);
});

test('a recommendation is read once, though reading it marks it as seen', async () => {
  await open(record({ recommended: 1 }));
  await pass(5000);
  expect([network.sent('GET consultations/5'), network.sent('PUT recommendations/5/seen')]).toMatchObject([
    { length: 1 },
    { length: 1 },
  ]);
});

test('a recommendation that arrives where it is waited for counts as read', async () => {
  await open(record({ call_completed: 1 }));
  network.answer('GET consultations/5', record({ recommended: 1 }));
  act(() => noteChange(['consultations']));
  await pass();
  expect(network.sent('PUT recommendations/5/seen')).toHaveLength(1);
});

test.each(['scheduled', 'in_progress'] as const)('one that is "%s" has not broken off', async (state) => {
  await open(record({ status: state, scheduled_to: momentOf(Date.now() + 86_400_000) }));
  expect(screen.getByText('Recommendation coming soon')).toBeOnTheScreen();
  expect(screen.queryByText('Consult a doctor now')).toBeNull();
});

test('notes add to the counters, imaging does not', async () => {
  const note = { answer: { body: 'Note' } };
  const recommendationInfo = {
    fda_drugs: { tags: [{ dosage: 1 }, { dosage: 2 }] },
    fda_drug: note,
    diagnostic_image: { tags: [{ name: 'X-ray' }], ...note },
  };
  await open(record({ recommended: 1, recommendationInfo }));
  expect(screen.getAllByRole('tab').map(({ props }) => props.accessibilityLabel)).toEqual([
    'Dr. Notes',
    'Medications, 3',
    'Labs',
  ]);
});

test.each([
  ['memberCancelled', 'Follow Up Cancelled'],
  ['memberUnreachable', 'The doctor called at this time and got no answer'],
])('a follow-up that was not held says why, and names its hour: %s', async (close_status, title) => {
  const moments = {
    date_added: momentOf(new Date(2024, 2, 1, 9, 30)),
    scheduled_to: momentOf(new Date(2024, 2, 5, 14, 5)),
  };
  const fields = { status: 'closed', call_completed: 0, recommended: 0 } as const;
  await open(record({ ...fields, ...moments, doctorConference: { close_status } }));
  expect(screen.getByText(title)).toBeOnTheScreen();
  expect(screen.getByText('2:05 PM')).toBeOnTheScreen();
  expect(screen.queryByText('Consult a doctor now')).toBeNull();
});

test.each([
  [36, 'main', true],
  [15, 'main', false],
  [36, 'pregnancy', false],
] as const)(
  'a woman of %i is invited to the pregnancy edition by the %s one: %s',
  (age, edition, isInvited) => {
    speak('ar', edition);
    const phr = { phr_id: 71, age, gender: 'female' };
    expect(suitsPregnancyEdition(record({ phr, info: { patient: { phr } } }))).toBe(isInvited);
  },
);

test('the patient is named above what the doctor has prescribed', async () => {
  await open(record({ recommended: 1, phr: { phr_id: 71, name: 'Yousef Haddad' } }));
  expect(screen.getByText('Yousef')).toBeOnTheScreen();
});

test('a deleted consultation is no longer the last one', async () => {
  startWith({ consultationInfo: { lastConsultationInfo: record() } });
  network.answer('DELETE consultations/5', status(204));
  await open(record({ medium: 'GSM' }));
  await press('touchable_ic_more');
  expect(screen.queryByText('Show chat log')).toBeNull();
  await press('Delete Consultation');
  await press('Delete');
  expect(store.getState().consultationInfo.lastConsultationInfo).toEqual({});
  expect(openScreens()).toEqual([]);
});

test("the chat's details are checked on three openings that last, and no more", async () => {
  const stored = [];
  for (const stay of [9000, 10_000, 10_000, 10_000, 10_000]) {
    await open(record());
    await pass(stay);
    screen.unmount();
    await pass(10_000);
    stored.push(await keyValue.get('ConfirmChatInfoPopUp5'));
  }
  expect(stored).toEqual([null, '0', '1', '2', '2']);
  expect(network.sent('GET consultations/5/chat-history-info')).toHaveLength(3);
});

test('an Arabic line that begins in Latin letters still runs from the right', () => {
  speak('ar');
  expect(asWritten('Glucorid 850 مرتين\nنعم B12\nEnglish')).toBe(
    '\u200FGlucorid 850 مرتين\nنعم B12\nEnglish',
  );
});

test("reminders and tests are for the consultation's patient, not for the member", async () => {
  Object.assign(Constants, {
    COUNTRY_CODE: 'SA',
    MOVE_ADDRESS_FLOW_TO_END: true,
    DRUG_DELIVERY_CITIES_NAME: ['Riyadh'],
  });
  await signIn({ myPhr: { phr_id: 70 } });
  const recommendationInfo = { fda_drugs: { tags: [{ dosage: '1' }] }, lab_codes: { tags: [{}] } };
  const of = { phr_id: 71, info: { phr: { phr_id: 71 } }, recommendationInfo };
  const props = {
    consultationDetails: record(of),
    consultationInfo: record(of),
    isMainPhr: false,
    onHide() {},
  };
  await show(
    <>
      <QVConsultationDrugsTab {...props} />
      <QVConsultationLabsTab {...props} />
      <QVDrugsBanner {...props} />
    </>,
  );
  for (const [button, route, params] of [
    ['recommendationDetailsAddDrugReminder', 'QVPhrRecommendationDrug', { phr_id: 71, consultationId: 5 }],
    ['labTestRequest', 'QVDrugDelivery', { phrId: 71, consultation_id: 5 }],
    ['phrBannerCtaTitle', 'QVPhrRecommendationDrug', { phr_id: 71, consultationId: 5 }],
  ] as const) {
    popToTop();
    await press(t(button));
    expect(openScreens()).toMatchObject([{ name: route, params }]);
  }
});

test.each<[string, RecommendationInfo, string, string[]]>([
  ['nothing', {}, 'SA', ['no_drugs_in_recommendation', 'no_labe_in_recommendation']],
  ['notes only', { fda_drug: { answer: { body: 'a' } }, lab_codes: { answer: { body: 'b' } } }, 'SA', []],
  [
    'images only',
    { fda_drugs: { tags: [{}] }, diagnostic_image: { tags: [{}] } },
    'SA',
    ['recommendationDetailsDownloadPdf', 'discountTwenty'],
  ],
  [
    'a test',
    { lab_codes: { tags: [{}] } },
    'SA',
    ['no_drugs_in_recommendation', 'recommendationDetailsDownloadPdf', 'discountTwenty', 'details'],
  ],
  [
    'a test',
    { lab_codes: { tags: [{}] } },
    'JO',
    ['no_drugs_in_recommendation', 'recommendationDetailsDownloadPdf'],
  ],
])('the drugs and labs tabs with %s (%j) in %s', async (_, recommendationInfo, country, shown) => {
  Constants.COUNTRY_CODE = country;
  const props = { consultationDetails: record({ recommendationInfo, country_id: 45 }) };
  await show(
    <>
      <QVConsultationDrugsTab {...props} />
      <QVConsultationLabsTab {...props} />
    </>,
  );
  const keys = [
    'no_drugs_in_recommendation',
    'no_labe_in_recommendation',
    'recommendationDetailsDownloadPdf',
    'discountTwenty',
    'details',
  ];
  expect(keys.filter((key) => screen.queryByText(t(key)))).toEqual(shown);
});

test.each([
  [{ age: '51', pregnant: 1 }, 'App_age_50_recommendation'],
  [{ age: 50, pregnant: 1, phrDiseases: [{ term_id: 20699 }] }, 'App_pregnancy_recommendation'],
  [{ smoker: 'yes', phrDiseases: [{ term_id: 20699 }] }, 'App_diabetic_recommendation'],
  [{ smoker: 'yes' }, 'App_smoker_recommendation'],
  [{}, 'web_sponsored_recommendation'],
])('the ad for %j', (person, zone) => {
  const phr = person as NonNullable<Consultation['phr']>;
  const info = { phr, predictedSpecialties: [{ specialty_id: 1 }], predictedIcd10s: [{ icd_10_id: 2 }] };
  expect(adOf(record({ phr, info }))?.zone_name).toBe(zone);
  expect(adOf(record({ phr, info: { ...info, predictedIcd10s: [] } }))).toBeUndefined();
});

test.each([
  [14, 'recommendation-pdf'],
  [45, 'prescription-pdf'],
])('what is printed of a consultation in country %i is its own %s', async (country_id, document) => {
  const phr = {
    phr_id: 3,
    name: 'Amal',
    date_of_birth: '1990-01-01',
    weight: 60,
    nationality_id: 45,
    national_no: '1',
  };
  const recommendationInfo = { lab_codes: { tags: [{}] } };
  network.answer(`GET recommendations/5/${document}`, offline);
  await signIn();
  const consultationDetails = record({ parent_consultation_id: 4, country_id, phr, recommendationInfo });
  await show(<QVConsultationLabsTab consultationDetails={consultationDetails} />);
  await press(t('recommendationDetailsDownloadPdf'));
  expect(network.operations()).toContain(`GET recommendations/5/${document}`);
});

describe('ordering the tests', () => {
  const withTests = record({
    country_id: 45,
    phr: { phr_id: 3 },
    recommendationInfo: { lab_codes: { tags: [{ name_en: 'CBC' }] } },
  });
  const served = {
    COUNTRY_CODE: 'SA',
    MOVE_ADDRESS_FLOW_TO_END: true,
    DRUG_DELIVERY_CITIES_NAME: ['riyadh'],
  };

  test.each([
    [{}, true],
    [{ COUNTRY_CODE: 'JO' }, false],
    [{ MOVE_ADDRESS_FLOW_TO_END: false }, false],
    [{ DRUG_DELIVERY_CITIES_NAME: [] }, false],
  ])('with %j is offered: %s', async (settings, isOffered) => {
    Object.assign(Constants, served, settings);
    await show(<QVConsultationLabsTab consultationDetails={withTests} />);
    expect(Boolean(screen.queryByText('Lab test request'))).toBe(isOffered);
  });

  test('can end in the export of the prescription', async () => {
    await show(<QVConsultationLabsTab consultationDetails={withTests} />);
    events.emit('startCheckExportPDF');
    expect(openScreens()).toMatchObject([{ name: 'QVCompletePhrInfo', params: { phr_id: 3 } }]);
  });
});
