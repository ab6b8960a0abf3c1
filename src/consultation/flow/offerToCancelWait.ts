import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { cancelConference } from '#/core/endpoints';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Answers = {
  onCancelled?: () => void;
  /** The server has answered the cancel, one way or the other. */
  onSettled?: () => void;
  onKept?: () => void;
};

/** A consultation that has long been waiting stands in the way of another: asks whether to give it up. */
export function offerToCancelWait(consultation_id: number | undefined, answers: Answers): void {
  const cancel = async (close: () => void) => {
    close();
    const response = await cancelConference({ consultation_id });
    if (response.code === 200) {
      // Left to its channel or poll, its end would close whatever the member has opened by then.
      closeIfCurrent(consultation_id);
      answers.onCancelled?.();
    } else showAllResponseMessage(response);
    answers.onSettled?.();
  };
  const keep = (close: () => void) => {
    close();
    answers.onKept?.();
  };
  QVAlert.show({
    title: t('overview_cancel_open'),
    buttons: [
      { label: t('yes'), action: cancel },
      { label: t('no'), secondary: true, action: keep },
    ],
  });
}
