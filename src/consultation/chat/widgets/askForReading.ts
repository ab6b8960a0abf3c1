import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { labs } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Lab = { qvo_lab_id?: number; name?: string; labUnit?: { unit?: string } | null };

/** A blood pressure comes as its two values. */
type Answer = (number | string)[] | { value?: number | string } | undefined;

export type ReadingContext = {
  /** The chat screen's route parameters. */
  mainParams?: ChatInfo & { offlineChat?: ChatInfo };
  /** The chat's patient. */
  phr?: ChatInfo['patient'];
  sendMessage?: (text: string) => void;
};

/** Opens the screen on which the member enters what the doctor asked for, and tells the chat what was saved. */
export async function askForReading(labId: number, context: ReadingContext): Promise<void> {
  const response = await labs<Lab[]>({
    filter: { qvo_lab_id: labId },
    expand: 'labUnit,labMessages,iconMedia,conditionTags',
  });
  if (response.code !== 200) return showAllResponseMessage(response);

  const lab = response.data?.[0] ?? {};
  navigate('QVAddNewTrack', {
    ...personOf(context),
    qvo_lab_id: lab.qvo_lab_id,
    question: `${t('enterTheTrack')}  ${lab.name ?? ''}`,
    labToShow: lab,
    unit: lab.labUnit?.unit,
    fromChat: true,
    onComplete(answer: Answer) {
      const reading = Array.isArray(answer) ? answer.join('/') : (answer?.value ?? '');
      context.sendMessage?.(`${t('phrSuccessAlert')} ${reading}`);
    },
    stopLoader() {},
  });
}

function personOf({ mainParams, phr }: ReadingContext) {
  if (mainParams?.offlineChat) {
    const person = mainParams.offlineChat.phr ?? phr;
    return { phrId: person?.phr_id ?? phr?.phr_id, phrInfo: person };
  }
  // A chat that a push has opened knows its patient only from the server.
  const patient = mainParams?.patient ?? phr;
  return { phrId: patient?.phr_id ?? patient?.phrId, phrInfo: patient?.phr ?? patient };
}
