import { cancelWait } from '#/consultation/tracking/closeConsultation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Answers = {
  onCancelled?: () => void;
  /** The server has answered the cancel, one way or the other. */
  onSettled?: () => void;
  onKept?: () => void;
};

type Waiting = Pick<ConsultationRequest, 'id' | 'questionBody'>;

/** A consultation that is waiting stands in the way of another: asks whether to give it up. */
export function offerToCancelWait({ id, questionBody }: Waiting, answers: Answers): void {
  const cancel = async (close: () => void) => {
    close();
    const response = await cancelWait(id);
    if (response.code === 200) answers.onCancelled?.();
    else showAllResponseMessage(response);
    answers.onSettled?.();
  };
  const keep = (close: () => void) => {
    close();
    answers.onKept?.();
  };
  QVAlert.show({
    title: t('overview_cancel_open'),
    body: questionBody,
    buttons: [
      { label: t('yes'), action: cancel },
      { label: t('no'), secondary: true, action: keep },
    ],
  });
}
