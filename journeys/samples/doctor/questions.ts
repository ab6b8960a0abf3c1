import { questionRecord } from '../../../local/questions/records';
import { asJson } from '../../../local/reply';
import { doNothing, type Samples } from '../sample';

export const questionSamples = {
  QVLatestQuestions: [{}, { name: 'topic', as: 'guest', params: () => ({ redirectId: 20 }) }],
  QVQuestionsListTags: { params: () => ({ tagName: 'صداع', questionId: 6100 }) },
  QVNewSimilarQuestions: { params: () => ({ subCategoryId: 39, category: 'السكري', keyword: 'فحص السكر' }) },
  QVSimilarArticles: { params: () => ({ subCategoryId: 39, category: 'السكري', keyword: 'السكري' }) },
  QVNewQuestionDetails: [
    { params: () => ({ questionId: 6001 }) },
    { name: 'guest', as: 'guest', params: () => ({ contentId: '6100' }) },
  ],
  QVAskFreeQuestion: [
    {},
    {
      name: 'written',
      as: 'huda',
      params: () => ({
        questionTitle: 'صداع في المساء',
        questionBody: 'أشعر بصداع خفيف كل مساء منذ أسبوع.',
        questionTags: [{ tag_id: 1, tag_name: 'صداع' }],
      }),
    },
    {
      name: 'profile',
      as: 'lina',
      prepare({ member }) {
        member.gender = null;
      },
    },
  ],
  QVAutoCompleteView: { isWordless: true, params: () => ({ tags: [], onTagsChange: doNothing }) },
  QVSimilarQuestions: {
    params: ({ world, url }) => ({
      data: JSON.parse(
        asJson(
          world.questions.slice(0, 3).map((one) => questionRecord(one)),
          'ar',
          url,
        ),
      ),
      question: 'أشعر بصداع خفيف كل مساء منذ أسبوع.',
      title: 'صداع في المساء',
      tags: [],
      update_question_id: '',
      phr_id: 1,
      form: {},
      ask: doNothing,
    }),
  },
  QVQuestionsInbox: [{}, { name: 'empty', as: 'huda' }],
} satisfies Samples;
