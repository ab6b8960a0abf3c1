import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getAttachments, uploadAttachment } from '#/core/endpoints';
import { once } from '#/core/endpoints/once';
import type { Attachment } from '#/core/records/attachments';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { attachmentId } from '#/ui/attachments/attachmentRecords';
import { getFileObject, lastPart, type PickedFile, useFileReader } from '#/ui/attachments/attachments';
import { navigationBack, navigationBack2, navigationItem } from '#/ui/buttons/headerButtons';
import { useAction } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { CARD_WIDTH, QVAttachmentCard } from './QVAttachmentCard';

const PAGE_SIZE = 10;
const PLATFORM_ID = 10;

type Params = {
  /** The member picks files to attach, and the opener hears of each pick at once. */
  selectMode?: boolean;
  numOfMaximumFiles?: number;
  onAddFile?: (file: Attachment) => void;
  onRemovedFile?: (file: Attachment) => void;
  showUploadOnStart?: boolean;
  /** Stands in for the way back. */
  dismissModal?: () => void;
};

const addMedicalFile = once(
  ({ fields, file }: { fields: object; file: PickedFile }) => uploadAttachment(fields, file),
  () => getAttachments({ 'per-page': PAGE_SIZE, sort: '-attachment_file_id' }),
  (files, { file }) =>
    files.find(({ orginal_file_name: name = '' }) => [name, encodeURI(name)].includes(file.name ?? '')),
  { name: 'addMedicalFile', idOf: attachmentId },
);

/** The photos and documents that the service keeps for the member. */
export function QVMedicalFilesVC({ navigation, route }: ScreenProps<Params | undefined>) {
  const { selectMode = false, numOfMaximumFiles = 4, showUploadOnStart, dismissModal } = route.params ?? {};
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const list = useRef<QVPaginatedListHandle<Attachment>>(null);
  const [selectedIds, setSelectedIds] = useState<(number | string)[]>([]);

  const [upload, isUploading] = useAction(async (file: PickedFile) => {
    const fields = { member_id: memberId, platform_id: PLATFORM_ID, active: '1' };
    const response = await addMedicalFile({ fields, file: asUpload(file) });
    if (response.code !== 200) return showAllResponseMessage(response);
    // The new one will stand first.
    list.current?.scrollToIndex({ index: 0, animated: true });
  });

  const openFileReader = useFileReader(upload);
  const addFile = () => openFileReader({ enablePDF: true });
  const start = useEffectEvent(() => showUploadOnStart && memberId && addFile());
  useEffect(() => void start(), []);

  const latestAddFile = useLatest(addFile);
  const canAdd = !selectMode && memberId !== undefined;
  useLayoutEffect(() => {
    const add = {
      icon: 'ic_plus',
      label: t('addFile'),
      size: 24,
      callBack: () => latestAddFile.current(),
    } as const;
    navigation.setOptions({
      title: t(selectMode ? 'selectMedicalFiles' : 'medicalFiles'),
      headerRight: canAdd ? () => navigationItem(add) : undefined,
      ...(dismissModal && {
        headerLeft: () => (selectMode ? navigationBack2 : navigationBack)(dismissModal),
      }),
    });
  }, [navigation, selectMode, canAdd, dismissModal, latestAddFile]);

  const open = (file: Attachment) => {
    const id = attachmentId(file);
    if (!selectMode) {
      navigation.navigate('QVAttachmentView', { item: file });
    } else if (selectedIds.includes(id)) {
      setSelectedIds(selectedIds.filter((other) => other !== id));
      route.params?.onRemovedFile?.(file);
    } else if (selectedIds.length < numOfMaximumFiles) {
      setSelectedIds([...selectedIds, id]);
      route.params?.onAddFile?.(file);
    }
  };

  if (!memberId) return <SignInOffer />;
  // The same room at the edges as between the two cards of a row.
  const gap = (width * (1 - 2 * CARD_WIDTH)) / 3;
  return (
    <View style={styles.screen}>
      <QVPaginatedList<Attachment>
        ref={list}
        numColumns={2}
        idField="fileId"
        requestCapacity={PAGE_SIZE}
        fetchData={(offset) =>
          getAttachments({
            'per-page': PAGE_SIZE,
            page: pageAt(offset, PAGE_SIZE),
            sort: '-attachment_file_id',
          })
        }
        renderItem={({ item }) => (
          <View style={{ paddingTop: gap }}>
            <QVAttachmentCard
              item={item}
              selectMode={selectMode}
              isSelected={selectedIds.includes(attachmentId(item))}
              onOpen={open}
            />
          </View>
        )}
        emptyView={
          <QVNoResult
            title={t('noMedicalFiles')}
            subTitle={t('subTitleNoMedicalFiles')}
            action1Label={t('addFile')}
            onPressAction1={addFile}
          />
        }
        contentContainerStyle={{ paddingHorizontal: gap / 2, paddingBottom: bottom + gap }}
      />
      <QVLoader visible={isUploading} />
    </View>
  );
}

/** A photo comes ready for the upload. A document has the name that the user gave it. */
function asUpload(file: PickedFile): PickedFile {
  if (!file.path) return file;
  const named = getFileObject({ path: file.path, mime: file.type });
  return file.name ? { ...named, name: encodeURI(lastPart(file.name)) } : named;
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
