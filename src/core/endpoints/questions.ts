import type { Unread } from '#/core/records/values';
import { api, rawApi } from './endpoint';

export const askNewQuestion = api.post('questions');
export const uploadMedia = api.post('media/upload', { args: 'payload, file', fileKey: 'fileUpload' });
export const getQuestions = api.get('questions');
export const getlatestQuestions = api.get('questions/latest');
export const getQuestionDetails = api.get('questions/{question_id}');
export const similarQuestions = api.get('questions/similar');
export const getQuestionsByTag = rawApi.get('question/get-questions-by-tag');
export const getTags = api.get('tags');
export const thankAnswer = api.post('answers/{answer_id}/thanks')<Unread>;
export const unThankAnswer = api.delete('answers/{answer_id}/un-thanks');
export const addNewComment = api.post('question-comments');
