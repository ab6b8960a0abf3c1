import { LayoutAnimation } from 'react-native';

import { deleteAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { DoctorQuestion } from '#/core/store/actions';
import { pendingAttachment } from '#/ui/attachments/attachmentRecords';

type Listed = Pick<DoctorQuestion, 'attachments' | 'pendingUpload'>;
type Change = (how: (last: Listed) => Partial<Listed>) => void;

export type Files = ReturnType<typeof filesOf>;

/** The files of a question: those on the server, and those that a guest picked and that wait for the sign-in. */
export function filesOf({ attachments, pendingUpload }: Listed, onChange: Change) {
  const change: Change = (how) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    onChange(how);
  };

  const drop = (file: Attachment) =>
    change((last) =>
      file.isPendingUpload
        ? { pendingUpload: last.pendingUpload.filter(({ uri }) => uri !== file.fileUrl) }
        : { attachments: last.attachments.filter((other) => !isSame(other, file)) },
    );

  return {
    listed: [...attachments, ...pendingUpload.map(pendingAttachment)],

    add(file: Attachment): void {
      if (file.isPendingUpload) return;
      change((last) =>
        last.attachments.some((other) => isSame(other, file))
          ? {}
          : { attachments: [...last.attachments, file] },
      );
    },

    keepWaiting: (files: DoctorQuestion['pendingUpload']) =>
      change((last) => ({
        pendingUpload: [
          ...last.pendingUpload,
          ...files.filter(({ uri }) => !last.pendingUpload.some((other) => other.uri === uri)),
        ],
      })),

    drop,

    /** Also from the server, unless it was among the member's medical files before. */
    delete(file: Attachment): void {
      drop(file);
      if (file.attachment_file_id && !file.isFromMedicalFiles)
        deleteAttachment(undefined, file.attachment_file_id);
    },
  };
}

const isSame = (one: Attachment, other: Attachment): boolean =>
  String(one.attachment_file_id) === String(other.attachment_file_id);

/** What the form holds before anything is written in it. */
export function questionIn(request: ConsultationRequest): DoctorQuestion {
  const { preQuestionBody, questionBody = '', attachmentList = [], pendingUpload = [] } = request;
  const attachments = attachmentList.map((entry) => {
    const file = typeof entry === 'object' ? entry : { attachment_file_id: entry };
    // What did not come through a form belongs to an earlier consultation too, and must stay on the server.
    const known = request.attachments?.find((one) => isSame(one, file));
    return known ?? { ...file, isFromMedicalFiles: true };
  });
  return { preQuestionBody: preQuestionBody ?? questionBody, attachments, pendingUpload };
}
