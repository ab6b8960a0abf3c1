import type { Dispatch, SetStateAction } from 'react';
import { LayoutAnimation } from 'react-native';

import { uploadAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { attachmentId } from '#/ui/attachments/attachmentRecords';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { QVAttachmentsView } from '#/ui/attachments/QVAttachmentsView';
import { Section } from './FollowUpForm';

const MOST_FILES = 4;
export const SCROLL_AFTER_FILE_MS = 250;

type Props = {
  files: Attachment[];
  setFiles: Dispatch<SetStateAction<Attachment[]>>;
  onAdded: () => void;
  navigation: Navigation;
};

export const attachmentIds = (files: Attachment[]): number[] =>
  files.flatMap(({ attachment_file_id: id }) => (id === undefined || id === null ? [] : [Number(id)]));

export function AttachmentsSection({ files, setFiles, onAdded, navigation }: Props) {
  const memberId = useAppSelector((state) => state.loggedUser?.userId);

  const onAddFile = (file: Attachment) => {
    LayoutAnimation.easeInEaseOut();
    setFiles((listed) => (listed.some((one) => isSame(one, file)) ? listed : [...listed, file]));
    onAdded();
  };
  const remove = (file: Attachment) => setFiles((listed) => listed.filter((one) => !isSame(one, file)));

  return (
    <Section label={t('addAttachmentsLbl')}>
      <QVAttachmentsView
        enablePDF
        showMedicalFile
        numOfMaximumFiles={MOST_FILES - files.length}
        maxFileReached={files.length >= MOST_FILES}
        uploadMethod={(file) => uploadAttachment({ platform_id: 10, member_id: memberId, active: '1' }, file)}
        uploadMethodHandler={({ data }) => data}
        onAddFile={onAddFile}
        onRemovedFile={remove}
        navigation={navigation}
      />
      {files.map((file) => (
        <QVAttachmentCell
          key={attachmentId(file)}
          item={file}
          theme="row"
          onOpen={(item) => navigation.navigate('QVAttachmentView', { item })}
          onDelete={remove}
        />
      ))}
    </Section>
  );
}

const isSame = (one: Attachment, other: Attachment) =>
  String(attachmentId(one)) === String(attachmentId(other));
