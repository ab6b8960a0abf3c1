/*
 * Builds a questionnaire of two sections once at load, with its texts in Arabic and English. Short
 * tuples go through one helper, which numbers the options and fills in the defaults. A question
 * that depends on an earlier choice names that option's computed id, so the numbering ties the two
 * together. The lookup at the end searches the finished sections.
 */
import { text } from '../reply';

type Option = [value: string, arabic: string, english: string];

/**
 * `after` is the id of an option, not of a question: 21 is the tablets of question 2 and 22 its
 * insulin. Reordering those options shifts their ids, so `after` must change with them.
 */
type Details = { options?: Option[]; isOptional?: boolean; after?: number };

/** An option's id is its question's with its place added: 12 is the second option of question 1. */
function question(id: number, answer_type: string, arabic: string, english: string, details: Details = {}) {
  // Ten options fit a question: an eleventh of question 1 would get 10 + 10 + 1 = 21, which is
  // already the first option of question 2.
  return {
    tw_patient_category_question_id: id,
    question: text(arabic, english),
    answer_type,
    is_mandatory: details.isOptional ? 0 : 1,
    parent_option_id: details.after ?? null,
    patientCategoryQuestionOptions: (details.options ?? []).map(
      ([option_value, option_ar, option_en], place) => ({
        tw_patient_category_question_options_id: id * 10 + place + 1,
        option: text(option_ar, option_en),
        option_ar,
        option_en,
        option_value,
      }),
    ),
  };
}

/** The questionnaire of the diabetes programme. */
export const sections = [
  {
    name: text('عن السكري', 'About the diabetes'),
    twPatientCategoryQuestions: [
      question(1, 'radio buttons', 'ما نوع السكري؟', 'Which type of diabetes is it?', {
        options: [
          ['type_1', 'النوع الأول', 'Type 1'],
          ['type_2', 'النوع الثاني', 'Type 2'],
          ['gestational', 'سكري الحمل', 'Gestational diabetes'],
          ['unknown', 'لا أعرف', 'I do not know'],
        ],
      }),
      question(2, 'multiple choice', 'ما العلاج المتّبع حاليًا؟', 'How is it treated at present?', {
        options: [
          ['tablets', 'حبوب', 'Tablets'],
          ['insulin', 'إنسولين', 'Insulin'],
          ['lifestyle', 'حمية ورياضة', 'Diet and exercise'],
        ],
      }),
      question(3, 'drugs', 'ما أسماء الحبوب؟', 'Which tablets are taken?', { after: 21 }),
      question(4, 'radio buttons', 'كم حقنة إنسولين في اليوم؟', 'How many insulin injections a day?', {
        after: 22,
        options: [
          ['one', 'حقنة واحدة', 'One'],
          ['two', 'حقنتان', 'Two'],
          ['more', 'ثلاث أو أكثر', 'Three or more'],
        ],
      }),
    ],
  },
  {
    name: text('المتابعة', 'Follow-up'),
    twPatientCategoryQuestions: [
      question(5, 'Yes - No', 'هل يوجد في البيت جهاز لقياس السكر؟', 'Is there a glucose meter at home?'),
      question(6, 'Free Text', 'هل من شيء آخر ينبغي أن نعرفه؟', 'Is there anything else we should know?', {
        isOptional: true,
      }),
    ],
  },
];

/**
 * The comparison is strict: the number 3 finds its question, the text '3' gives undefined.
 */
export const questionOf = (id: unknown) =>
  sections
    .flatMap((section) => section.twPatientCategoryQuestions)
    .find((one) => one.tw_patient_category_question_id === id);
