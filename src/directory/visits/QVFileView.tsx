/*
 * Shows the files in a ChosenFiles list as rows, each with a thumbnail, a name, the state of its
 * upload and a button that removes it. FileRows subscribes to the list's store, so a row redraws
 * when its upload ends or is tried again. The rows serve both the share section and the reply
 * form's sheet, and hold no state of their own.
 */
import { Image, View } from 'react-native';
import { pushScreen } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { attachmentName, isPdf, pendingAttachment } from '#/ui/attachments/attachmentRecords';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Waiting } from '#/ui/status/Waiting';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import type { ChosenFiles, TimelineFile } from './chosenFiles';

export function FileRows({ files }: { files: ChosenFiles }) {
  // Removal goes by key, so of two files named scan.pdf just the chosen one leaves. A file may be
  // removed while it is being uploaded: the late answer then finds no entry with its key and
  // changes nothing.
  return useTinyStore(files.store).map((file) => (
    <QVFileView key={file.key} item={file} onDelete={() => files.remove([file])} />
  ));
}

/** A chosen file, and how its upload went. */
function QVFileView({ item, onDelete }: { item: TimelineFile; onDelete: () => void }) {
  const { status, error, fileUrl, uri } = item;
  const attachment = pendingAttachment(item);
  const name = attachmentName(attachment);
  // An absent status means that the upload is still running and shows the spinner. Once there is a
  // status, anything but uploaded shows the error in red.
  const isUploaded = status === 'uploaded';

  // The row may stand in the reply form's sheet, so the sheet is hidden before the attachment's
  // screen is pushed. The record was built as a pending upload, hence the stored address and the
  // cleared flag are laid over it. The press is disabled without fileUrl, so an address exists by
  // the time this runs.
  const open = () => {
    QVActionSheet.hide();
    pushScreen('QVAttachmentView', { item: { ...attachment, fileUrl, isPendingUpload: false } });
  };

  return (
    <View style={styles.row}>
      <Pressable disabled={!fileUrl} onPress={open} style={styles.file}>
        <View aria-hidden style={styles.thumbnail}>
          {isPdf(attachment) ? (
            <QVImage source="ic_pdf" style={{ width: 28, height: 32 }} />
          ) : (
            <Image source={{ uri }} style={styles.picture} />
          )}
        </View>
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {status ? (
            <AnnouncedText style={[styles.note, !isUploaded && styles.error]}>
              {isUploaded ? t('clinic_page_x11') : error}
            </AnnouncedText>
          ) : (
            <Waiting style={styles.spinner} />
          )}
        </View>
      </Pressable>
      <IconButton
        icon={isUploaded ? 'ic_trash' : 'ic_close'}
        label={`${t('delete')} ${name}`}
        tintColor={themeValue(isUploaded ? '$red4' : '$gray3')}
        onPress={onDelete}
      />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center' },
  file: { flex: 1, minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 12 },
  thumbnail: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 50, height: 50, borderRadius: 8, backgroundColor: '$gray7' },
  words: { flex: 1 },
  name: { fontSize: '$12n', lineHeight: 24 },
  note: { color: '$gray3', fontSize: '$10n', lineHeight: 20 },
  error: { color: '$red4' },
  spinner: { alignSelf: 'flex-start' },
});
