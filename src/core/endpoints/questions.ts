import type { FreeQuestion, QuestionMedia, QuestionTag } from '#/core/records/questions';
import type { Unread } from '#/core/records/values';
import { api, rawApi } from './endpoint';

export const askNewQuestion = api.post('questions')<Unread>;
export const uploadMedia = api.post('media/upload', {
  args: 'payload, file',
  fileKey: 'fileUpload',
})<QuestionMedia>;
export const getQuestions = api.get('questions');
export const getlatestQuestions = api.list('questions/latest')<FreeQuestion>;
export const getQuestionDetails = api.get('questions/{question_id}')<FreeQuestion>;
export const similarQuestions = api.list('questions/similar')<FreeQuestion>;
export const getQuestionsByTag = rawApi.get('question/get-questions-by-tag');
export const getTags = api.list('tags')<QuestionTag>;
export const thankAnswer = api.post('answers/{answer_id}/thanks')<Unread>;
export const unThankAnswer = api.delete('answers/{answer_id}/un-thanks')<Unread>;
export const addNewComment = api.post('question-comments')<Unread>;
