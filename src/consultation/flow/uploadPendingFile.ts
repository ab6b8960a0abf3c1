import { uploadAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import type { PickedFile } from '#/platform/network/http';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const PLATFORM_ID = 10;

type WaitingFile = NonNullable<ConsultationRequest['pendingUpload']>[number];

/** The form and the flow may both come to a waiting file, and again after a failure. It goes out once. */
const uploads = new WeakMap<WaitingFile, Promise<ApiResponse<Attachment>>>();

export function uploadFile(file: PickedFile, memberId: Member['userId'], active = '1') {
  return uploadAttachment({ member_id: memberId, platform_id: PLATFORM_ID, active }, file);
}

/** Uploads a guest's files, all at once. Those that fail go on waiting, and the member is told why. */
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

  if (failure) showAllResponseMessage(failure);
  return { uploaded, waiting: files.filter((file) => waiting.includes(file)) };
}

/** An older record may list a file without its id. */
export const idsOf = (files: Attachment[]): number[] =>
  files.flatMap(({ attachment_file_id: id }) => (id ? Number(id) : []));
