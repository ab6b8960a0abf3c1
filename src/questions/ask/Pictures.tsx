/*
 * Lists the pictures of a question and, where the settings allow pictures, offers the box that
 * uploads more. The list belongs to the parent: adding and removing are passed up as functions of
 * the latest list. An uploaded file goes through uploadMedia, is reshaped by asPicture and then
 * reaches add. The fileId set there identifies a picture in the keys, in the duplicate check and
 * on removal.
 */
import { View } from 'react-native';

import { uploadMedia } from '#/core/endpoints/questions';
import type { Attachment } from '#/core/records/attachments';
import type { QuestionMedia } from '#/core/records/questions';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { QVAttachmentsView } from '#/ui/attachments/QVAttachmentsView';
import { Text } from '#/ui/text/Text';

type Props = {
  pictures: Attachment[];
  /**
   * Takes a function and not a finished list, so an upload that ends after another change builds
   * on the current pictures and not on those of an older render.
   */
  onChange: (change: (last: Attachment[]) => Attachment[]) => void;
  navigation: Navigation;
};

/** The pictures of a question, and the box that uploads one more. */
export function Pictures({ pictures, onChange, navigation }: Props) {
  // At 0 the upload box is not shown at all, though existing pictures still are. At 3, the box is
  // told that the maximum is reached from the third picture on.
  const most = useAppSelector((state) => state.general.questionImageCount);
  // A picture whose fileId is already listed returns the same array, so adding it twice has no
  // effect.
  const add = (added: Attachment) =>
    onChange((last) => (last.some(({ fileId }) => fileId === added.fileId) ? last : [...last, added]));
  const remove = (removed: Attachment) =>
    onChange((last) => last.filter(({ fileId }) => fileId !== removed.fileId));

  return (
    <View style={styles.column}>
      {pictures.map((picture) => (
        <QVAttachmentCell
          key={picture.fileId}
          item={picture}
          theme="row"
          onOpen={(item) => navigation.navigate('QVAttachmentView', { item })}
          onDelete={remove}
        />
      ))}
      {most > 0 && (
        <QVAttachmentsView
          navigation={navigation}
          enablePDF={false}
          showUploadDisclaimer
          maxFileReached={pictures.length >= most}
          uploadMethod={(file) => uploadMedia({}, file)}
          uploadMethodHandler={({ data }) => asPicture(data)}
          onAddFile={add}
        />
      )}
      {pictures.length === 0 && <Text style={styles.formats}>JPEG - PNG</Text>}
    </View>
  );
}

/**
 * Keeps the fields of the uploaded media and adds the names an attachment is read by. These come
 * after the spread, so they win over fields of the same name. The spelling of orginal_file_name is
 * part of the record's shape.
 */
export function asPicture(media: QuestionMedia): Attachment {
  return { ...media, fileId: media.qvo_media_id, fileUrl: media.url, orginal_file_name: media.name };
}

const styles = createStyles({
  column: { gap: 8, marginTop: 12 },
  formats: { color: '$gray3', fontSize: '$10n', textAlign: 'center' },
});
