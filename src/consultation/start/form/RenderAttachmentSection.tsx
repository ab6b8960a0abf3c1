import { View } from 'react-native';

import { uploadFile } from '#/consultation/flow/uploadPendingFile';
import { navigate } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { QVAttachmentsView } from '#/ui/attachments/QVAttachmentsView';
import { Text } from '#/ui/text/Text';
import type { Files } from './files';

const MOST_FILES = 4;

type Props = {
  files: Files;
  navigation: Navigation;
};

/** The box that takes a question's files, and the files below it. */
export function RenderAttachmentSection({ files, navigation }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  return (
    <View style={styles.section}>
      <QVAttachmentsView
        enablePDF
        activeFile="0"
        loggedUser={member}
        navigation={navigation}
        attached={files.listed}
        showMedicalFile={member !== null}
        numOfMaximumFiles={MOST_FILES - files.listed.length}
        maxFileReached={files.listed.length >= MOST_FILES}
        uploadMethod={(file) => uploadFile(file, member?.userId)}
        uploadMethodHandler={({ data }) => data}
        onAddFile={files.add}
        onRemovedFile={files.drop}
        onNonLoggedInUpload={files.keepWaiting}
      />
      {files.listed.length > 0 && <Text style={styles.limit}>{t('filesAtMost', MOST_FILES)}</Text>}
      {files.listed.map((file, index) => (
        <QVAttachmentCell
          key={file.attachment_file_id ?? file.fileUrl}
          theme="row"
          item={file}
          place={index + 1}
          onOpen={(item) => navigate('QVAttachmentView', { item })}
          onDelete={files.delete}
        />
      ))}
    </View>
  );
}

const styles = createStyles({
  section: { gap: 4 },
  limit: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
});
