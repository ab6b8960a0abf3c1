import type { SendMessage } from '#/consultation/chat/chatProvider';
import { labs } from '#/core/endpoints';
import { navigate, rememberScreen } from '#/core/navigation';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { formatDate, isoDay } from '#/core/utils/dates';
import { newReadingParams, TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export type ReadingContext = {
  /** The chat's patient. */
  phrId?: number;
  sendMessage?: SendMessage;
};

/** Opens the screen on which the member enters what the doctor asked for, and tells the chat what was saved. */
export async function askForReading(labId: number, { phrId, sendMessage }: ReadingContext): Promise<void> {
  const isStillHere = rememberScreen();
  const response = await labs({ filter: { qvo_lab_id: labId }, expand: TRACKER_EXPANSIONS });
  if (!isStillHere()) return;
  if (response.code !== 200) return showAllResponseMessage(response);

  const lab = response.data?.[0];
  if (!lab || !phrId) return QVAlert.show({ title: t('errorOccurred') });

  navigate('QVAddNewTrack', {
    ...newReadingParams(lab, phrId),
    fromChat: true,
    onComplete(answer, day) {
      const { value, tag_id } = Array.isArray(answer) ? { value: answer.join('/'), tag_id: '' } : answer;
      const reading = [t('phrSuccessAlert'), value, lab.labUnit?.unit].filter(Boolean).join(' ');
      const condition = lab.conditionTags?.find((tag) => tag.tag_id === tag_id);
      // The doctor takes what comes without a day for today's.
      const earlier = day === isoDay() ? undefined : formatDate(day, 'DD-MM-YYYY');
      sendMessage?.(listed([reading, condition && t(condition.tag_name), earlier]));
    },
  });
}
