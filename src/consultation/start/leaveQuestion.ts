import type { DoctorQuestion } from '#/core/store/actions';
import { askToGiveUp } from '#/ui/hooks/useDraft';
import { deleteFiles } from './form/files';
import { tellItWaits } from './tellItWaits';

/** Whoever goes home from a question that was not sent says what becomes of it: the next to ask here would read it. */
export function leaveQuestion(written: DoctorQuestion, giveUp: () => void, close: () => void): void {
  const { preQuestionBody, attachments, pendingUpload } = written;
  const discard = () => {
    deleteFiles(attachments);
    giveUp();
    close();
  };
  if (tellItWaits()) close();
  else if (preQuestionBody.trim() || attachments.length + pendingUpload.length > 0) askToGiveUp(discard);
  else discard();
}
