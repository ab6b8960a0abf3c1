/*
 * Shows the appointment's files and lets the member add or drop some. It fits the start form's
 * attachment section to a plain array: filesOf expects a state with attachments and pendingUpload,
 * so the array is wrapped for it and unwrapped again. The parent stays the owner of the files, and
 * hears of each added one through onAdded.
 */
import type { Dispatch, SetStateAction } from 'react';

import { filesOf } from '#/consultation/start/form/files';
import { RenderAttachmentSection } from '#/consultation/start/form/RenderAttachmentSection';
import type { Attachment } from '#/core/records/attachments';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { Section } from './FollowUpForm';

export const SCROLL_AFTER_FILE_MS = 250;

type Props = {
  files: Attachment[];
  setFiles: Dispatch<SetStateAction<Attachment[]>>;
  onAdded: () => void;
  navigation: Navigation;
};

export function AttachmentsSection({ files, setFiles, onAdded, navigation }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  // Each change is applied to the latest array and not to the one of this render, so two in quick
  // succession both count. A result without attachments leaves the list as it was.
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
        // The appointment that is moved has them too, so none is deleted from the server.
        files={{ ...others, add: addInView, drop, delete: drop }}
        loggedUser={member}
        navigation={navigation}
      />
    </Section>
  );
}
