import type { PhrPerson } from '#/core/records/health';
import { rowsOf } from '#/phr/shared/recordLists';

const termQuestion = {
  isTerm: true,
  icons: ['ic_tick_circle_bg', 'ic_x_circle_bg'],
  labels: ['yesCtaLabel', 'doesNotExistCtaLbl'],
} as const;

const questions = {
  allergies: {
    ...termQuestion,
    titleKey: 'allergiesBannerTitle',
    list: 'allergy',
    searchTitleKey: 'phr_allergy',
    hintKey: 'searchAutoCompleteHintAllergies',
    eventName: 'Add Allergy Clicked',
  },
  diseases: {
    ...termQuestion,
    titleKey: 'diseasesBannerTitle',
    list: 'disease',
    searchTitleKey: 'diseases',
    hintKey: 'searchAutoCompleteHintDiseases',
    eventName: 'Add CD Clicked',
  },
  gender: {
    isTerm: false,
    titleKey: 'genderBannerTitle',
    icons: ['ic_male_symbol_bg', 'ic_female_symbol_bg'],
    labels: ['male', 'female'],
    eventName: 'Add Gender Clicked',
  },
} as const;

export type RecordQuestion = (typeof questions)[keyof typeof questions];
export type TermQuestion = Extract<RecordQuestion, { isTerm: true }>;

/** A field that the record does not carry at all may well have an answer, and so has a list with rows. */
export function missingQuestions(person: PhrPerson | null | undefined): RecordQuestion[] {
  return Object.values(questions).filter((question) => {
    if (question.isTerm && person && rowsOf(person, question.list)?.length) return false;
    const answer = question.isTerm ? person?.[`having_${question.list}`] : person?.gender;
    return answer === null || answer === '';
  });
}
