/*
 * Holds the wording and the ready suggestions for the lists that people are asked about. Both
 * tables are keyed by `AskedList`, so a new list does not compile until it has labels and
 * suggestions, even if these are empty.
 */
import { type TextKey, t } from '#/core/text/translate';
import type { NewRecord } from '#/phr/shared/recordLists';

/** The lists that people are asked about one by one. */
export type AskedList = 'disease' | 'drug' | 'allergy';

export type ListLabels = { add: TextKey; search: TextKey; none: TextKey };

export const listLabels: Record<AskedList, ListLabels> = {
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

/**
 * Pairs of term id and text key. The id goes into the record as it stands, while the key only
 * gives the title.
 */
const common: Record<AskedList, [termId: number, name: TextKey][]> = {
  disease: [
    [9622, 'staticDiseaseChronicRespiratory'],
    [34026, 'staticDiseaseKidneyDisease'],
    [13889, 'staticDiseaseHeartAndVein'],
    [20699, 'staticDiseaseDiabetic'],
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

/**
 * Translates on each call, not when the module loads, so titles follow the language in use then.
 * For "drug" the result is an empty array.
 */
export const commonEntries = (list: AskedList): NewRecord[] =>
  common[list].map(([id, name]) => ({ id, title: t(name) }));
