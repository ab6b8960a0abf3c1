/*
 * Shows a sheet in which a patient answers a lab request by attaching result files, which go out
 * as a comment on the timeline item. The files live in a ChosenFiles list owned by the caller, so
 * they outlast the sheet when it is closed or replaced by the picker. Save hands the work to
 * files.send, which waits for the uploads and then calls back with the stored files.
 */
import { View } from 'react-native';

import { saveTimeLineComments } from '#/core/endpoints';
import type { PathValue } from '#/core/endpoints/endpoint';
import type { TimelineItem } from '#/core/records/clinics';
import type { PhrId } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { PickedFile } from '#/ui/attachments/attachments';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import { AttachmentRows } from './AttachmentRows';
import type { ChosenFiles, TimelineFile } from './chosenFiles';
import { QVFilesChooser } from './QVFilesChooser';
import { FileRows } from './QVFileView';

/** The clinic's system takes files only as a comment. */
const COMMENT = 'Qelvora Patient Upload';

type Props = {
  item: TimelineItem;
  phrId: PhrId;
  facility: PathValue;
  files: ChosenFiles;
  navigation: Navigation;
};

/**
 * Opening the form also starts the failed uploads again, and choosing another file passes through
 * here too. A first page that failed is therefore retried when the second is picked.
 */
export function showReplyForm(props: Props): void {
  props.files.retryFailed();
  QVActionSheet.show({ customView: <QVTimelineForm {...props} /> });
}

/** Answers a request for lab tests with their results. */
function QVTimelineForm(props: Props) {
  const { item, phrId, facility, files, navigation } = props;
  const close = useCloseSheet();
  // The flag belongs to the file list and not to the form, so a form opened again during a slow
  // sending still shows its button as busy.
  const isSaving = useTinyStore(files.isSending);
  // Attachments of all earlier comments are joined into one list. A comment without attachments
  // adds nothing, and an item without comments gives undefined.
  const earlier = item.timeLineItemComments?.flatMap(({ attachments }) => attachments ?? []);

  // The picker has taken this sheet's place by now.
  const add = (file: PickedFile) => {
    // The same props go back in, and with them the same file list, so the files chosen before are
    // still in the new sheet.
    showReplyForm(props);
    files.add(file);
  };

  // Runs inside files.send, which has checked that each file is uploaded and stays busy until this
  // promise settles.
  const save = async (sent: TimelineFile[]) => {
    // An empty list passes the check that every file is uploaded, so it does arrive here and has
    // to be stopped before the request.
    if (sent.length === 0) return QVAlert.show({ body: t('clinic_page_x12') });
    const response = await saveTimeLineComments({
      id: item.id,
      time_line_id: item.id,
      phr_id: phrId,
      comment: COMMENT,
      attachment_ids: sent.map(({ id }) => id),
      facility,
    });
    // A 200 without a comment in its data counts as a failure too. The files then stay in the list
    // and the sheet stays open, so Save can be pressed again without uploading anew.
    if (response.code !== 200 || !response.data?.comment) return showAllResponseMessage(response);
    QVAlert.show({ body: t('successAlert') });
    files.remove(sent);
    close();
  };

  return (
    <View style={styles.sheet}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('clinic_page_x10')}
        </Text>
        <IconButton icon="ic_close_popup" label={t('close')} onPress={close} />
      </View>
      <QVFilesChooser subject={`reply ${item.id}`} onSelectFile={add} />
      <AttachmentRows attachments={earlier} navigation={navigation} />
      <FileRows files={files} />
      <QVButton label={t('save')} loading={isSaving} onPress={() => files.send(save)} />
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 12, paddingHorizontal: 16, paddingBottom: 16 },
  header: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
