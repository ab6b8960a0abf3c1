import type { FreeQuestion, QuestionMedia, QuestionTag } from '#/core/records/questions';
import type { Unread } from '#/core/records/values';
import { about, api, type PathValue, type PayloadWith, rawApi } from './endpoint';
import { getPhrData } from './health';
import { listIn, once } from './once';

const ofQuestions = about('questions');
const published = about('published');

type SentQuestion = {
  title: string;
  phr_id?: PathValue;
  update_question_id?: PathValue;
  validation_only?: boolean;
};
const sendQuestion = ofQuestions.post('questions')<Unread>;
const askOnce = once(
  sendQuestion,
  ({ phr_id }: SentQuestion) =>
    listIn(getPhrData({ id: phr_id, expand: 'activeQuestions' }), (person) => person.activeQuestions),
  // The server has its own way to write the question's text.
  (questions, { title }) => questions.find((one) => one.title_h1 === title),
  { name: 'askOnce', idOf: (question) => question.question_id },
);

export function askNewQuestion(question: PayloadWith<SentQuestion>) {
  const isNew = !question.validation_only && !question.update_question_id;
  return isNew ? askOnce(question) : sendQuestion(question);
}

export const uploadMedia = api.post('media/upload', {
  args: 'payload, file',
  fileKey: 'fileUpload',
})<QuestionMedia>;
export const getQuestions = ofQuestions.get('questions');
export const getlatestQuestions = published.list('questions/latest')<FreeQuestion>;
export const getQuestionDetails = ofQuestions.get('questions/{question_id}')<FreeQuestion>;
export const similarQuestions = published.list('questions/similar')<FreeQuestion>;
export const getQuestionsByTag = rawApi.get('question/get-questions-by-tag');
export const getTags = api.list('tags')<QuestionTag>;
export const thankAnswer = ofQuestions.post('answers/{answer_id}/thanks')<Unread>;
export const unThankAnswer = ofQuestions.delete('answers/{answer_id}/un-thanks')<Unread>;
export const addNewComment = once(
  ofQuestions.post('question-comments')<Unread>,
  ({ question_id }: { question_id: number; comment_body: string }) =>
    listIn(getQuestionDetails({ question_id, expand: 'questionComments' }), (one) => one.questionComments),
  (comments, { comment_body }) =>
    comments.find((one) => one.member_type_id === 1 && one.comment_body === comment_body),
  { name: 'addNewComment', idOf: (comment) => comment.comment_id, apartBy: ['question_id'] },
);
