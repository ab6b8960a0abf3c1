import type { PreQuestion } from '../../src/questionnaires/shared/preQuestions';
import { doNothing, type Samples } from './sample';

const predefinedAnswers = [
  { predefined_answer_id: 1, answer: 'نعم', answer_en: 'Yes' },
  { predefined_answer_id: 2, answer: 'لا', answer_en: 'No' },
];

const sliderList = ['medicines', 'medicine-bottle', 'lactation', 'medicines'].map((picture) => ({
  img: `/cdn/topics/${picture}.svg`,
  'img-option': { caption: 'Model Pharma' },
}));

/** The steps that the patient questionnaire doesn't begin with, each as the first of two questions. */
const firstQuestions: Record<string, PreQuestion> = {
  checkbox: { question: 'pre_question_drugs_question', predefinedAnswers },
  free_text: { question: 'pre_question_drugs_question' },
  numeric: { question: 'pre_question_weight_question', unit: 'KG' },
  date: { question: 'pre_question_age_question' },
  sponsor: { sliderList },
  Insurance: {},
  basicInfo: {},
  patientInfo: {},
  preview_pre_answers: {},
  in_contact_persons: {},
};

export const questionnaireSamples = {
  QVPHRQuestions: { params: () => ({ callback: doNothing }) },
  QVHealthPlanQuestions: Object.entries(firstQuestions).map(([type, question]) => ({
    name: type,
    edition: 'main' as const,
    params: () => ({
      questions: [
        { ...question, predefined_question_id: 1, predefined_question_type: type },
        { predefined_question_id: 2, predefined_question_type: 'pregnancy', predefinedAnswers },
      ],
      plan: {},
      callback: doNothing,
    }),
  })),
} satisfies Samples;
