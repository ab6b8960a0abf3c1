import type { PhrPerson } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import type { NewRecord } from '#/phr/shared/recordLists';

/** The lists of a medical history, in the order in which they are asked. */
export const historyKinds = ['disease', 'drug', 'allergy'] as const;
export type HistoryKind = (typeof historyKinds)[number];

export type ListLabels = { add: TextKey; search: TextKey; none: TextKey };

export const listLabels: Record<HistoryKind, ListLabels> = {
  disease: {
    add: 'preQsAddDiseaseCta',
    search: 'pre_question_diseases_placeholder',
    none: 'consNoDiseaseCta',
  },
  drug: { add: 'preQsAddMedsCta', search: 'pre_question_drugs_placeholder', none: 'consNoMedsCta' },
  allergy: {
    add: 'preQsAddAllergyCta',
    search: 'pre_question_allergy_placeholder',
    none: 'consNoAllergyCta',
  },
};

export const DIABETES = 20699;

/** Some servers' ids are texts. */
export const hasDiabetes = ({ phrDiseases }: PhrPerson = {}): boolean =>
  Boolean(phrDiseases?.some(({ term_id }) => Number(term_id) === DIABETES));

const common: Record<HistoryKind, [termId: number, name: TextKey][]> = {
  disease: [
    [9622, 'staticDiseaseChronicRespiratory'],
    [34026, 'staticDiseaseKidneyDisease'],
    [13889, 'staticDiseaseHeartAndVein'],
    [DIABETES, 'staticDiseaseDiabetic'],
  ],
  drug: [],
  allergy: [
    [23862, 'staticAllergyNose'],
    [9623, 'staticAllergyAsthma'],
    [2719, 'staticAllergyEczema'],
    [45558, 'staticAllergyShellfishDelicacy'],
    [45552, 'staticAllergyPeanut'],
  ],
};

export const commonEntries = (list: HistoryKind): NewRecord[] =>
  common[list].map(([id, name]) => ({ id, title: t(name) }));
