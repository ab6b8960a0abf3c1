import { uploadAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { getErrorMsg, hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import type { PickedFile } from '#/platform/network/http';
import { attachmentName, pendingAttachment } from '#/ui/attachments/attachmentRecords';
import { askWhether } from '#/ui/overlays/askFirst';

const PLATFORM_ID = 10;

type WaitingFile = NonNullable<ConsultationRequest['pendingUpload']>[number];

/** The form and the flow may both come to a waiting file, and again after a failure. It goes out once. */
const uploads = new WeakMap<WaitingFile, Promise<ApiResponse<Attachment>>>();

export function uploadFile(file: PickedFile, memberId: Member['userId'], active = '1') {
  return uploadAttachment({ member_id: memberId, platform_id: PLATFORM_ID, active }, file);
}

/**
 * Uploads a guest's files, all at once. Those that fail go on waiting, unless the member does without them: the phone may
 * have deleted one since, and no other try would bring the question to a doctor.
 */
export async function uploadPendingFile(files: WaitingFile[], memberId: Member['userId']) {
  const uploaded: Attachment[] = [];
  const waiting: WaitingFile[] = [];
  let failure: ApiResponse | undefined;

  const upload = async (file: WaitingFile) => {
    const started = uploads.get(file) ?? uploadFile(file, memberId, file.active);
    uploads.set(file, started);
    const response = await started;
    if (response.code === 200 && response.data?.attachment_file_id) {
      uploaded.push(response.data);
    } else {
      uploads.delete(file);
      waiting.push(file);
      failure = response;
    }
  };
  await Promise.all([...files].reverse().map(upload));

  const isGivenUp = failure && (await isDoneWithout(waiting, failure));
  return { uploaded, waiting: isGivenUp ? [] : files.filter((file) => waiting.includes(file)) };
}

async function isDoneWithout(files: WaitingFile[], failure: ApiResponse) {
  const title = getErrorMsg(failure);
  // All that it lacked was a sign-in.
  if (!title) return false;
  const names = listed(files.map((file) => attachmentName(pendingAttachment(file))));
  // A file that can't be read fails as if there were no line.
  const body = hasAnswered(failure) ? names : `${names}\n${t('fileMayBeGone')}`;
  return askWhether({ title, body, yes: t('goOnWithoutFile'), no: t('back'), isFact: true });
}

/** An older record may list a file without its id. */
export const idsOf = (files: Attachment[]): number[] =>
  files.flatMap(({ attachment_file_id: id }) => (id ? Number(id) : []));
