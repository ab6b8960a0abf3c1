/*
 * Draws the attachment part of a question form: a picker on top and one row per listed file below
 * it. It holds no state of its own. The `files` object passed in supplies the list and takes the
 * changes, so a file that is picked, removed or kept for a guest goes through its methods and
 * comes back in `listed`.
 */
import { View } from 'react-native';

import { uploadFile } from '#/consultation/flow/uploadPendingFile';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { Navigation } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { QVAttachmentsView } from '#/ui/attachments/QVAttachmentsView';
import type { Files } from './files';

/**
 * Counts uploaded and waiting files together, since `listed` joins both: with 3 listed the picker
 * is given room for 1 more, with 4 it is told that the maximum is reached.
 */
const MOST_FILES = 4;

type Props = {
  files: Files;
  loggedUser: Member | null;
  navigation: Navigation;
};

/** The box that takes a question's files, and the files below it. */
export function RenderAttachmentSection({ files, loggedUser, navigation }: Props) {
  return (
    <View style={styles.section}>
      <QVAttachmentsView
        enablePDF
        activeFile="0"
        loggedUser={loggedUser}
        navigation={navigation}
        showMedicalFile={loggedUser !== null}
        numOfMaximumFiles={MOST_FILES - files.listed.length}
        maxFileReached={files.listed.length >= MOST_FILES}
        uploadMethod={(file) => uploadFile(file, loggedUser?.userId)}
        uploadMethodHandler={({ data }) => data}
        onAddFile={files.add}
        onRemovedFile={files.drop}
        onNonLoggedInUpload={files.keepWaiting}
      />
      {files.listed.map((file) => (
        <QVAttachmentCell
          key={file.attachment_file_id ?? file.fileUrl}
          theme="row"
          item={file}
          onOpen={(item) => navigate('QVAttachmentView', { item })}
          onDelete={files.delete}
        />
      ))}
    </View>
  );
}

const styles = createStyles({
  section: { gap: 4 },
});
