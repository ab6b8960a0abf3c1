import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { labs } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { newReadingParams, TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export type ReadingContext = {
  /** The chat screen's route parameters. */
  mainParams?: ChatInfo & { offlineChat?: ChatInfo };
  /** The chat's patient. */
  phr?: ChatInfo['patient'];
  sendMessage?: (text: string) => void;
};

/** Opens the screen on which the member enters what the doctor asked for, and tells the chat what was saved. */
export async function askForReading(labId: number, context: ReadingContext): Promise<void> {
  const response = await labs({ filter: { qvo_lab_id: labId }, expand: TRACKER_EXPANSIONS });
  if (response.code !== 200) return showAllResponseMessage(response);

  const lab = response.data?.[0];
  const phrId = patientOf(context);
  if (!lab || !phrId) return QVAlert.show({ title: t('errorOccurred') });

  navigate('QVAddNewTrack', {
    ...newReadingParams(lab, phrId),
    fromChat: true,
    onComplete(answer) {
      const reading = Array.isArray(answer) ? answer.join('/') : answer.value;
      context.sendMessage?.(`${t('phrSuccessAlert')} ${reading}`);
    },
  });
}

function patientOf({ mainParams, phr }: ReadingContext) {
  if (mainParams?.offlineChat) return mainParams.offlineChat.phr?.phr_id ?? phr?.phr_id;
  // A chat that a push has opened knows its patient only from the server.
  const patient = mainParams?.patient ?? phr;
  return patient?.phr_id ?? patient?.phrId;
}
