import type { Dispatch, SetStateAction } from 'react';

import { filesOf } from '#/consultation/start/form/files';
import { RenderAttachmentSection } from '#/consultation/start/form/RenderAttachmentSection';
import type { Attachment } from '#/core/records/attachments';
import type { Consultation } from '#/core/records/consultations';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { lastPart } from '#/ui/attachments/attachments';
import { Section } from './FollowUpForm';

export const SCROLL_AFTER_FILE_MS = 250;

/** The files of an earlier consultation, as the section lists them. */
export const sentWith = ({ info }: Consultation): Attachment[] =>
  (info?.attachments ?? []).map((file) => ({ ...file, orginal_file_name: lastPart(file.fileUrl ?? '') }));

type Props = {
  files: Attachment[];
  setFiles: Dispatch<SetStateAction<Attachment[]>>;
  onAdded: () => void;
  navigation: Navigation;
};

export function AttachmentsSection({ files, setFiles, onAdded, navigation }: Props) {
  const { add, drop, ...others } = filesOf({ attachments: files, pendingUpload: [] }, (how) =>
    setFiles((last) => how({ attachments: last, pendingUpload: [] }).attachments ?? last),
  );
  const addInView = (file: Attachment) => {
    add(file);
    onAdded();
  };
  return (
    <Section label={t('addAttachmentsLbl')}>
      <RenderAttachmentSection
        // The earlier consultation has them too, so none is deleted from the server.
        files={{ ...others, add: addInView, drop, delete: drop }}
        navigation={navigation}
      />
    </Section>
  );
}
