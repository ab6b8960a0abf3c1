import { getPhrData, setPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';

const termQuestion = {
  isTerm: true,
  placeholderKey: 'searchPlaceholder',
  icons: ['ic_tick_circle_bg', 'ic_x_circle_bg'],
  labels: ['yesCtaLabel', 'doesNotExistCtaLbl'],
} as const;

const questions = {
  allergies: {
    ...termQuestion,
    titleKey: 'allergiesBannerTitle',
    termTypeId: 14,
    searchTitleKey: 'phr_allergy',
    hintKey: 'searchAutoCompleteHintAllergies',
    phrFieldKey: 'allergy_ids',
    termRelatedKey: 'having_allergy',
    records: 'phrAllergies',
    eventName: 'Add Allergy Clicked',
  },
  diseases: {
    ...termQuestion,
    titleKey: 'diseasesBannerTitle',
    termTypeId: 1,
    searchTitleKey: 'diseases',
    hintKey: 'searchAutoCompleteHintDiseases',
    phrFieldKey: 'disease_ids',
    termRelatedKey: 'having_disease',
    records: 'phrDiseases',
    eventName: 'Add CD Clicked',
  },
  gender: {
    isTerm: false,
    titleKey: 'genderBannerTitle',
    phrFieldKey: 'gender',
    icons: ['ic_male_symbol_bg', 'ic_female_symbol_bg'],
    labels: ['male', 'female'],
    eventName: 'Add Gender Clicked',
  },
} as const;

type RecordQuestion = (typeof questions)[keyof typeof questions];
export type TermQuestion = Extract<RecordQuestion, { isTerm: true }>;

/** A field that the record does not carry at all may well have an answer. */
export function missingQuestions(person: PhrPerson | null | undefined): RecordQuestion[] {
  return Object.values(questions).filter((question) => {
    const answer = person?.[question.isTerm ? question.termRelatedKey : question.phrFieldKey];
    return answer === null || answer === '';
  });
}

/** The list that is sent replaces the person's whole list, so what is recorded by now goes with the new terms. */
export async function addTerms(
  { records, phrFieldKey, termRelatedKey }: TermQuestion,
  picks: (number | string)[],
  phrId: number,
): Promise<ApiResponse<PhrPerson>> {
  const read = await getPhrData({ id: phrId, expand: records });
  if (read.code !== 200) return read;
  const recorded = (read.data?.[records] ?? []).map((record) => record.term_id).filter(Boolean);
  const ids = [...new Set([...recorded, ...picks].map(Number))];
  return setPhrData({ [phrFieldKey]: ids, [termRelatedKey]: 'yes' }, phrId);
}
