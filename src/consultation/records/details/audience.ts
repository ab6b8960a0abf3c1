import { wasHeldInSaudiArabia } from '#/consultation/records/saudi';
import type { Consultation } from '#/core/records/consultations';
import { isPregnancyApp } from '#/core/settings/edition';
import { isStillPregnant, mayBecomeMother } from '#/pregnancy/shared/isPregnant';
import { hasDiabetes } from '#/questionnaires/shared/commonEntries';

const ageOf = ({ phr }: Consultation) => Number.parseInt(String(phr?.age), 10) || 0;

/** The pregnancies that end without a child, as doctors write them. */
const LOSS = /^O(0[0-8]|36\.?4)/;

const tellsOfLoss = ({ recommendationInfo }: Consultation) =>
  recommendationInfo?.diagnosis?.tags?.some(({ icd_10_code = '' }) => LOSS.test(icd_10_code));

/**
 * The ad that goes with a recommendation. None while the service could not tell what the question is about, and none for
 * whoever reads there that she has lost her child.
 */
export function adOf(record: Consultation) {
  const { info, qvo_consultation_category_id } = record;
  const [specialty] = info?.predictedSpecialties ?? [];
  const [code] = info?.predictedIcd10s ?? [];
  if (!specialty || !code || tellsOfLoss(record)) return undefined;
  return {
    zone_name: zoneOf(record),
    params: { specialty_id: specialty.specialty_id, icd_10_id: code.icd_10_id, qvo_consultation_category_id },
  };
}

function zoneOf(record: Consultation): string {
  const { info, phr } = record;
  if (ageOf(record) > 50) return 'App_age_50_recommendation';
  if (isStillPregnant(info?.phr)) return 'App_pregnancy_recommendation';
  if (hasDiabetes(phr)) return 'App_diabetic_recommendation';
  return info?.phr?.smoker === 'yes' ? 'App_smoker_recommendation' : 'web_sponsored_recommendation';
}

/** Whether to invite the patient to that edition. */
export function suitsPregnancyEdition(record: Consultation): boolean {
  const isWoman = record.info?.patient?.phr?.gender === 'female';
  const isInvited = isWoman && mayBecomeMother(record.phr?.age) && !tellsOfLoss(record);
  return isInvited && !wasHeldInSaudiArabia(record) && !isPregnancyApp();
}
