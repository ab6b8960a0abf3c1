import { useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import type { Attachment } from '#/core/records/attachments';
import type { Member } from '#/core/records/member';
import type { Navigation } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { useUpload } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { useLatest } from '#/ui/hooks/useLatest';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { type PendingUpload, pendingAttachment } from './attachmentRecords';
import { lastPart, type PickedFile, useFileReader } from './attachments';

type Props<Uploaded> = {
  uploadMethod: (file: PickedFile) => Promise<ApiResponse<Uploaded> | null | undefined>;
  /** Makes the new record out of the reply. */
  uploadMethodHandler: (response: { data: Uploaded }) => Attachment;
  onAddFile?: (attachment: Attachment) => void;
  /** A file that the member has taken back on the screen of the medical files. */
  onRemovedFile?: (attachment: Attachment) => void;
  /** Gets a guest's file in place of an upload. */
  onNonLoggedInUpload?: (files: PendingUpload[]) => void;
  maxFileReached?: boolean;
  /** How many files may still come from the medical files. */
  numOfMaximumFiles?: number;
  enablePDF?: boolean;
  showMedicalFile?: boolean;
  showUploadDisclaimer?: boolean;
  /** The `active` of a guest's file. */
  activeFile?: string;
  /** In place of the signed-in member; null is a guest. */
  loggedUser?: Member | null;
  navigation: Pick<Navigation, 'push'>;
};

/** On a weak line a photo takes minutes, and a question goes out at once. */
const SLOW_MS = 8000;

/** The box that takes photos and documents and uploads them. The screen keeps the list of them. */
export function QVAttachmentsView<Uploaded>(props: Props<Uploaded>) {
  const { maxFileReached = false, activeFile = '1', navigation } = props;
  const storedUser = useAppSelector((state) => state.loggedUser);
  const { loggedUser = storedUser } = props;
  const [loading, setLoading] = useState(false);
  const [isSlow, setIsSlow] = useState(false);
  const giveUp = useRef<() => void>(undefined);
  useAfter(SLOW_MS, () => setIsSlow(true), loading);
  const [refused, setRefused] = useState(false);
  const holdBack = useUpload();
  // The screen's callbacks hold its list of files, which changes while a file is chosen or uploaded.
  const latest = useLatest(props);

  if (refused && !maxFileReached) setRefused(false);

  const chooseMedicalFiles = () => {
    QVActionSheet.hide();
    navigation.push('QVMedicalFilesVC', {
      selectMode: true,
      numOfMaximumFiles: props.numOfMaximumFiles ?? 4,
      onAddFile: (attachment: Attachment) =>
        latest.current.onAddFile?.({ ...attachment, isFromMedicalFiles: true }),
      onRemovedFile: (attachment: Attachment) => latest.current.onRemovedFile?.(attachment),
    });
  };

  /** It goes on although the form is left, which may come back with what was written. */
  const upload = async (file: PickedFile): Promise<boolean> => {
    setLoading(true);
    setIsSlow(false);
    const givenUp = new Promise<'givenUp'>((resolve) => {
      giveUp.current = () => resolve('givenUp');
    });
    const response = await Promise.race([latest.current.uploadMethod(withName(file)), givenUp]);
    setLoading(false);
    if (response === 'givenUp') return false;
    if (response?.code === 200 && response.data) {
      latest.current.onAddFile?.(latest.current.uploadMethodHandler({ ...response, data: response.data }));
      return true;
    }
    showAllResponseMessage(response);
    return false;
  };

  const keepForSignIn = (file: PickedFile) => {
    latest.current.onNonLoggedInUpload?.([{ ...file, active: activeFile, sender: 'Mobile' }]);
    latest.current.onAddFile?.(pendingAttachment(file));
  };

  const openFileReader = useFileReader((file) => {
    if (loggedUser) holdBack(upload(file));
    else keepForSignIn(file);
  });
  const press = () => {
    if (loading) return;
    if (maxFileReached) return setRefused(true);
    openFileReader({
      enablePDF: props.enablePDF,
      showUploadDisclaimer: props.showUploadDisclaimer,
      extraActions: props.showMedicalFile
        ? [{ label: t('profileViewMedicalFiles'), icon: 'ic_medical_files', action: chooseMedicalFiles }]
        : [],
    });
  };

  return (
    <View>
      <Pressable
        isField
        testID="upload_file"
        accessibilityLabel={`${t('uploadFile')} ${t('optional')}`}
        aria-busy={loading}
        onPress={press}
        style={({ pressed }) => [styles.box, pressed && styles.pressed]}
      >
        {loading ? (
          <ActivityIndicator aria-label={t('pleaseWait')} size="small" color={themeValue('$primaryColor')} />
        ) : (
          <>
            <QVImage source="ic_attach_symbol" style={{ width: 20, height: 20 }} />
            <Text style={styles.label}>
              {t('uploadFile')}
              <Text style={styles.optional}> {t('optional')}</Text>
            </Text>
          </>
        )}
      </Pressable>
      {loading && isSlow && <TextButton label={t('cancel')} onPress={() => giveUp.current?.()} />}
      {refused && <AnnouncedText style={styles.refused}>{t('maxAttachmentsCountReached')}</AnnouncedText>}
    </View>
  );
}

/** The server wants a name for every file. */
function withName(file: PickedFile): PickedFile {
  if (file.name) return file;
  const { path = file.uri, mime = file.type } = file;
  return { ...file, name: encodeURI(lastPart(path)), uri: path, type: mime };
}

const styles = createStyles({
  box: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 12,
    borderColor: '$gray4',
    backgroundColor: '$gray8',
  },
  pressed: { backgroundColor: '$gray7' },
  label: { fontSize: '$14n', lineHeight: 24 },
  optional: { color: '$gray3', fontSize: '$12n' },
  refused: { marginTop: 8, color: '$red4', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
});
