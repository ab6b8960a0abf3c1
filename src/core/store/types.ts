import type { Attachment } from '#/core/records/attachments';
import type { SymptomTag } from '#/core/records/questions';
import type { FreeRecord } from '#/core/records/values';

export type FreeQuestionDraft = {
  question_body?: string;
  title?: string;
  tags?: SymptomTag[];
  pictures?: Attachment[];
  /** The question that is being edited. */
  questionId?: number | string;
  /** For whom that question was asked. */
  phr_id?: number;
  from?: string;
};

/** A button of the medium sheet. */
export type MediumButton = {
  title: string;
  description: string;
  icon: 'ic_call_new_b' | 'ic_chat_reskin' | 'ic_chat_cdm';
  type: 'GSM' | 'Chat';
};

/** Which popup the popup host shows, with that popup's inputs. */
export type PopupRequest = FreeRecord & { key: string | null };
