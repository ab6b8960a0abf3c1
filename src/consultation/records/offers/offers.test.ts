import '#/testing/app';
import type { Consultation } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { type Answer, network, offline, status } from '#/testing/network';
import { chooseOffer } from './chooseOffer';
import { partnerLink } from './partnerLink';

const SAUDI = 45;
const JORDAN = 14;

const referredTo = (ids: number[], name?: string): Consultation => ({
  consultation_id: 5,
  info: { patient: { name } },
  recommendationInfo: { doctorReferral: { data: ids.map((specialty_id) => ({ specialty_id })) } },
});

test.each<[string, number[], string, Answer, unknown]>([
  ['JO', [6], 'link', [{}], undefined],
  ['SA', [3, 91], 'link', [{}], 'mentalHealth'],
  ['SA', [6], 'link', [], undefined],
  ['SA', [6], 'link', status(500), undefined],
  ['KW', [1, 28], 'link', [], 'didi'],
  ['KW', [28], '', [], undefined],
  ['KW', [1], 'link', [], undefined],
])(
  'in %s, a referral to %j with the link "%s" and the clinics %j',
  async (country, ids, link, clinics, action) => {
    Object.assign(Constants, { COUNTRY_CODE: country, DIDI_LINK: link });
    network.answer(
      'GET locations',
      Array.isArray(clinics) ? clinics.map(() => ({ location_id: 1 })) : clinics,
    );
    expect((await chooseOffer(referredTo(ids), SAUDI)).doctorReferralAction).toBe(action);
  },
);

test.each<[string, number, unknown, Answer, string | undefined]>([
  ['at home', SAUDI, '150.5 SAR', offline, '150.5'],
  ['abroad', JORDAN, 20, { JOD_SAR: 5.29 }, '105.80'],
  ['abroad, without a rate', JORDAN, 20, {}, undefined],
  ['abroad, without an answer', JORDAN, 20, offline, undefined],
  ['in an unknown country', 9999, 20, offline, undefined],
  ['for free', SAUDI, 0, offline, undefined],
])('the fee of a clinic %s', async (_, country_id, inclinic_service_fee, rate, fee) => {
  Constants.COUNTRY_CODE = 'SA';
  network.answer('GET locations', [{ country_id, inclinic_service_fee }]);
  network.answer('GET api/v7/convert', rate);
  const { GCCMentalHealth } = await chooseOffer(referredTo([6]), SAUDI);
  expect(GCCMentalHealth?.GCCLocationsList).toHaveLength(1);
  expect(GCCMentalHealth?.GCCVisitiFees).toBe(fee);
});

test.each([
  [[24], 'Amal Sami Zaidan', 'Obstetrics_and_Gynaecology/Amal/Amal/Sami/%2B962'],
  [[28, 20], 'Amal', 'Pediatrics/Amal/Amal/Amal/%2B962'],
  [[28], 'a&b=c X_PHONE', '/a%26b%3Dc/a%26b%3Dc/X_PHONE/%2B962'],
])("the partner's link for %j and %s", (ids, name, link) => {
  expect(
    partnerLink('X_Category/X_Firstname/X_Firstname/X_LastName/X_PHONE', referredTo(ids, name), '+962'),
  ).toBe(link);
});
