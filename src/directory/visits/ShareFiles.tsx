/*
 * Lets a patient send a clinic files on their own initiative. A chosen file goes straight into the
 * list owned by the screen and starts uploading; Submit asks that list to send, which waits for
 * the uploads and then calls share with the stored files. The outcome is tracked and shown, and
 * the files leave the list once the clinic has them.
 */
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { shareTimeLineFiles } from '#/core/endpoints';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { ChosenFiles, TimelineFile } from './chosenFiles';
import type { Visit } from './QVFacilityItem';
import { QVFilesChooser } from './QVFilesChooser';
import { FileRows } from './QVFileView';

/** Sends the clinic documents that it has not asked for. */
export function ShareFiles({ visit: { facility, phrId, phr }, files }: { visit: Visit; files: ChosenFiles }) {
  // Decides whether there is a button to press, and follows the store, so it changes as files come
  // and go.
  const hasFiles = useTinyStore(files.store).length > 0;
  const isSharing = useTinyStore(files.isSending);
  const track = (Status: string) => trackEvent('Upload Files', { Status, 'PHR Name': phr?.name });

  const share = async (sent: TimelineFile[]) => {
    // The button is hidden for an empty list, yet the rows can still be deleted while send waits
    // for their uploads, and then an empty list is handed over.
    if (sent.length === 0) {
      QVAlert.show({ title: t('addFilesAlert') });
      return track('Failed');
    }
    const attachment_ids = sent.map(({ id }) => id);
    const response = await shareTimeLineFiles({ phr_id: phrId, attachment_ids, facility_id: facility.id });
    track(response.code === 200 ? 'Success' : 'Failed');
    if (response.code !== 200) return showAllResponseMessage(response);
    QVAlert.show({ title: t('successAddFilesAlert') });
    // Takes out just the files in this request. One chosen while it was under way stays for the
    // next Submit.
    files.remove(sent);
  };

  // Passing files.add on its own works because it reads the list from its closure and not from
  // this.
  return (
    <View style={styles.section}>
      <QVFilesChooser
        icon="ic_upload_reskin"
        label={t('shareFilesWithDoctor')}
        subject={`${facility.id} ${phrId}`}
        onSelectFile={files.add}
      />
      <FileRows files={files} />
      {hasFiles && <QVButton label={t('submit')} loading={isSharing} onPress={() => files.send(share)} />}
    </View>
  );
}

const styles = createStyles({ section: { gap: 12, paddingTop: 16 } });
