import { getAnswers } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';

const expand = [
  'phrEntryAnswers.twPatientCategoryQuestion.twPatientCategory',
  'phrEntryAnswers.twPatientCategoryQuestion.patientCategoryQuestionOptions',
].join();

/** A person's filled questionnaires, the latest first. */
export const readForms = (phr_id: PhrId) => getAnswers({ filter: { phr_id }, expand, sort: '-id' });
