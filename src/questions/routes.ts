/*
 * Maps the route names of the question screens to functions that return their components.
 */
import type { RouteScreens } from '#/core/routes';
import { QVAskFreeQuestion } from './ask/QVAskFreeQuestion';
import { QVAutoCompleteView } from './ask/QVAutoCompleteView';
import { QVSimilarQuestions } from './ask/QVSimilarQuestions';
import { QVLatestQuestions } from './browse/QVLatestQuestions';
import { QVNewSimilarQuestions } from './browse/QVNewSimilarQuestions';
import { QVQuestionsListTags } from './browse/QVQuestionsListTags';
import { QVSimilarArticles } from './browse/QVSimilarArticles';
import { QVNewQuestionDetails } from './details/QVNewQuestionDetails';
import { QVQuestionsInbox } from './mine/QVQuestionsInbox';

/**
 * The values are functions, so a component is looked up when its route is asked for, though the
 * imports above load with this module. The check with satisfies keeps the exact keys, which have
 * to match the names given to navigate and pushScreen.
 */
export const questionRoutes = {
  QVLatestQuestions: () => QVLatestQuestions,
  QVQuestionsListTags: () => QVQuestionsListTags,
  QVNewSimilarQuestions: () => QVNewSimilarQuestions,
  QVSimilarArticles: () => QVSimilarArticles,
  QVNewQuestionDetails: () => QVNewQuestionDetails,
  QVAskFreeQuestion: () => QVAskFreeQuestion,
  QVAutoCompleteView: () => QVAutoCompleteView,
  QVSimilarQuestions: () => QVSimilarQuestions,
  QVQuestionsInbox: () => QVQuestionsInbox,
} satisfies RouteScreens;
