import type { QuestionMedia, QuestionTag } from '#/core/records/questions';

/** How the form of a free question is opened, also again after a purchase. */
export type AskParams = {
  questionTitle?: string;
  questionBody?: string;
  questionTags?: (QuestionTag & { title?: string })[];
  media?: QuestionMedia[];
  /** The question that is being edited. */
  questionId?: number | string;
  /** For whom the question is. The member chooses at first who is meant, when absent. */
  phr_id?: number;
  specialtyId?: number | string;
};
