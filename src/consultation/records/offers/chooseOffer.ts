import { countryList } from '#/core/countries/countries';
import { getLocations } from '#/core/endpoints';
import type { Consultation, Doctor } from '#/core/records/consultations';
import { serialize } from '#/core/service/queryText';
import { fetchWithTimeout } from '#/core/service/serviceClient';
import { Constants, deployment } from '#/core/settings/constants';

const GULF = ['SA', 'AE', 'KW', 'QA', 'BH', 'OM'];
const MENTAL_HEALTH = [6, 91];
const PARTNER_SPECIALTIES = [24, 20, 3, 10, 28];
/** The recommendation waits for the rate, so it does not wait long. */
const RATE_TIMEOUT = 5000;

export type ReferralAction = 'mentalHealth' | 'didi';

export type ClinicsOffer = {
  GCCLocationsList: Doctor[];
  /** The first clinic's fee for a visit, in the member's currency. */
  GCCVisitiFees?: string;
  currencyCode?: string;
};

export type Offer = { doctorReferralAction?: ReferralAction; GCCMentalHealth?: ClinicsOffer };

export const referralsOf = (record: Consultation) => record.recommendationInfo?.doctorReferral?.data ?? [];

/** The partner's offer that stands in place of the doctor's plain referrals, if any. */
export async function chooseOffer(record: Consultation, memberCountryId: unknown): Promise<Offer> {
  if (!GULF.includes(Constants.COUNTRY_CODE ?? '')) return {};
  const refersTo = (ids: number[]) =>
    referralsOf(record).some((one) => ids.includes(Number(one.specialty_id)));

  if (refersTo(MENTAL_HEALTH)) {
    const GCCMentalHealth = await findClinics(memberCountryId);
    return GCCMentalHealth ? { doctorReferralAction: 'mentalHealth', GCCMentalHealth } : {};
  }
  return Constants.DIDI_LINK && refersTo(PARTNER_SPECIALTIES) ? { doctorReferralAction: 'didi' } : {};
}

async function findClinics(memberCountryId: unknown): Promise<ClinicsOffer | undefined> {
  const { code, data } = await getLocations({
    filter: {
      specialty_id: { in: MENTAL_HEALTH },
      location_type_id: 1,
      tags: 'consultationAppointment',
      clinic_user: 1,
      allow_appointment: 1,
    },
    expand: 'specialty',
    page: 1,
    'per-page': 3,
  });
  if (code !== 200 || !data?.[0]) return undefined;
  return { GCCLocationsList: data, ...(await feeOf(data[0], memberCountryId)) };
}

async function feeOf(clinic: Doctor, memberCountryId: unknown) {
  const [amount] = String(clinic.inclinic_service_fee ?? '').split(' ');
  const home = countryOf(memberCountryId);
  const there = countryOf(clinic.country_id);
  if (!Number(amount) || !home || !there) return {};

  const { currencyCode } = home;
  if (home === there) return { GCCVisitiFees: amount, currencyCode };
  const rate = await rateOf(`${there.currencyCode}_${currencyCode}`);
  return rate ? { GCCVisitiFees: (rate * Number(amount)).toFixed(2), currencyCode } : {};
}

const countryOf = (id: unknown) => countryList.find(({ country_id }) => country_id === Number(id));

/** `pair` is "SAR_AED" for the worth of a riyal in dirhams. */
async function rateOf(pair: string): Promise<number | undefined> {
  const query = serialize({ apiKey: Constants.CURRENCY_COVERT_KEY, q: pair, compact: 'ultra' });
  try {
    const url = `https://${deployment.currencyConversionHost}/api/v7/convert?${query}`;
    const rate = Number(JSON.parse((await fetchWithTimeout(url, {}, RATE_TIMEOUT)).text)[pair]);
    return rate > 0 ? rate : undefined;
  } catch {
    return undefined;
  }
}
