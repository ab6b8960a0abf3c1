/*
 * Keeps the files of a question form in two lists, uploaded and waiting, and gives the form one
 * joined list as well as the fields that a request needs. Changes go through one helper, which
 * animates the next layout and merges a partial update into the state. Once the member has access
 * to the service, the waiting files are uploaded and join the first list.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { LayoutAnimation } from 'react-native';

import { idsOf, uploadPendingFile } from '#/consultation/flow/uploadPendingFile';
import { deleteAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { pendingAttachment } from '#/ui/attachments/attachmentRecords';
import { useAction } from '#/ui/hooks/useAction';

type Waiting = NonNullable<ConsultationRequest['pendingUpload']>;
type Lists = { uploaded: Attachment[]; waiting: Waiting };

export type Files = ReturnType<typeof useFiles>;

/** The files of a question: those on the server, and those that a guest picked and that wait for the sign-in. */
export function useFiles(request: ConsultationRequest, member: Member | null) {
  // Read on the first render only: a `request` that changes later doesn't reach the lists.
  const [lists, setLists] = useState(() => listsOf(request));
  // Hands `how` the latest lists, not those of the render that called it. An upload that ends late
  // is therefore added to what is uploaded by then.
  const change = (how: (before: Lists) => Partial<Lists>) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setLists((before) => ({ ...before, ...how(before) }));
  };

  const [uploadWaiting, isUploadingPending] = useAction(async () => {
    const { uploaded, waiting } = await uploadPendingFile(lists.waiting, member?.userId ?? member?.member_id);
    change((before) => ({ uploaded: [...before.uploaded, ...uploaded], waiting }));
  });
  const hasAccess = Boolean(member?.canAccessService);
  // Sees the lists and the member of the latest render, so the effect below can depend on
  // `hasAccess` alone and a newly picked file doesn't set off an upload.
  const onAccess = useEffectEvent(() => lists.waiting.length > 0 && uploadWaiting());
  // Runs on mount for a member who has access already, and again when access is gained. `void`
  // keeps React from taking the result for a cleanup function.
  useEffect(() => void (hasAccess && onAccess()), [hasAccess]);

  const drop = (file: Attachment) =>
    change(({ uploaded, waiting }) =>
      file.isPendingUpload
        ? { waiting: waiting.filter(({ uri }) => uri !== file.fileUrl) }
        : { uploaded: uploaded.filter((other) => !isSame(other, file)) },
    );

  return {
    listed: [...lists.uploaded, ...lists.waiting.map(pendingAttachment)],
    /** As a request holds them. */
    fields: {
      attachmentList: idsOf(lists.uploaded),
      attachments: lists.uploaded,
      pendingUpload: lists.waiting,
    },
    isUploadingPending,

    add(file: Attachment): void {
      // Waiting files come in through `keepWaiting`; accepted here too, one would stand in both
      // lists.
      if (file.isPendingUpload) return;
      change(({ uploaded }) =>
        uploaded.some((other) => isSame(other, file)) ? {} : { uploaded: [...uploaded, file] },
      );
    },

    // With a and b waiting, picking b and c leaves a, b, c.
    keepWaiting: (files: Waiting) =>
      change(({ waiting }) => ({
        waiting: [...waiting, ...files.filter(({ uri }) => !waiting.some((other) => other.uri === uri))],
      })),

    drop,

    /** Also from the server, unless it was among the member's medical files before. */
    async delete(file: Attachment): Promise<void> {
      drop(file);
      if (!file.attachment_file_id || file.isFromMedicalFiles) return;
      await deleteAttachment(undefined, file.attachment_file_id);
    },
  };
}

/**
 * Compared as text, so that an id 7 from one record matches a "7" from another.
 */
const isSame = (one: Attachment, other: Attachment): boolean =>
  String(one.attachment_file_id) === String(other.attachment_file_id);

function listsOf({ attachmentList = [], attachments = [], pendingUpload = [] }: ConsultationRequest): Lists {
  // An entry is a bare id or a file record. For [7, 9] with only 7 among `attachments`, the first
  // becomes that known record and the second { attachment_file_id: 9, isFromMedicalFiles: true },
  // which `delete` removes from the form alone.
  const uploaded = attachmentList.map((entry) => {
    const file = typeof entry === 'object' ? entry : { attachment_file_id: entry };
    // What did not come through a form belongs to an earlier consultation too, and must stay on the server.
    return attachments.find((known) => isSame(known, file)) ?? { ...file, isFromMedicalFiles: true };
  });
  return { uploaded, waiting: pendingUpload };
}
