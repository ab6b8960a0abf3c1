/*
 * Answers a lab request from the chat: it loads the lab by its id, opens the entry screen for the
 * patient, and sends the saved value back as a message.
 */
import { labs } from '#/core/endpoints';
import { navigate, rememberScreen } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { newReadingParams, TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export type ReadingContext = {
  /** The chat's patient. */
  phrId?: number;
  sendMessage?: (text: string) => void;
};

/** Opens the screen on which the member enters what the doctor asked for, and tells the chat what was saved. */
export async function askForReading(labId: number, { phrId, sendMessage }: ReadingContext): Promise<void> {
  // Taken before the request, since the member may leave while it runs; a late answer then opens
  // nothing.
  const isStillHere = rememberScreen();
  const response = await labs({ filter: { qvo_lab_id: labId }, expand: TRACKER_EXPANSIONS });
  if (!isStillHere()) return;
  if (response.code !== 200) return showAllResponseMessage(response);

  const lab = response.data?.[0];
  if (!lab || !phrId) return QVAlert.show({ title: t('errorOccurred') });

  navigate('QVAddNewTrack', {
    ...newReadingParams(lab, phrId),
    fromChat: true,
    // A reading of several values arrives as an array: 120 and 80 are sent as "120/80".
    onComplete(answer) {
      const reading = Array.isArray(answer) ? answer.join('/') : answer.value;
      sendMessage?.(`${t('phrSuccessAlert')} ${reading}`);
    },
  });
}
