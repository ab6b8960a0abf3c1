import type { Consultation } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { LASTING_DISEASES } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { localName } from '#/core/text/localName';
import { type TextKey, t } from '#/core/text/translate';
import { isListed, type NewRecord, rowsOf } from '#/phr/shared/recordLists';

/** Diagnoses have English names alone. Those that most people have are said in the patient's language too. */
const kinds: [codes: RegExp, name: TextKey][] = [
  [/^E1[0-4]/, 'staticDiseaseDiabetic'],
  [/^I/, 'staticDiseaseHeartAndVein'],
  [/^J4/, 'staticDiseaseChronicRespiratory'],
  [/^N18/, 'staticDiseaseKidneyDisease'],
];

/** What doctors here have found of a person, each once, though several have noted it. */
export function foundByDoctors(consultations: Consultation[], person: PhrPerson): PhrPerson['found'] {
  const advised = consultations.flatMap(({ recommendationInfo }) => recommendationInfo ?? []);
  const once = (all: NewRecord[]) =>
    all.filter(({ title }, place) => all.findIndex((one) => one.title === title) === place);
  const allergy = advised
    .flatMap(({ allergies }) => allergies?.tags ?? [])
    .map((one) => ({ id: one.id, title: localName(one) }));
  const disease = advised
    .flatMap(({ diagnosis }) => diagnosis?.tags ?? [])
    .filter(({ icd_10_code = '', name_en }) => name_en && LASTING_DISEASES.test(icd_10_code))
    .map(({ icd_10_code = '', name_en = '' }) => {
      const kind = kinds.find(([codes]) => codes.test(icd_10_code))?.[1];
      return { title: doseText(kind && t(kind), name_en) };
    });
  // A record has other names for diseases: only one that denies them, or holds no others, is known to lack any.
  const isOwn = rowsOf(person, 'disease')?.some(
    (row) => !disease.some((one) => isListed([row], 'disease', one)),
  );
  return { allergy: once(allergy), disease: isOwn ? [] : once(disease) };
}
