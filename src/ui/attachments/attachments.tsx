import { NavigationRouteContext } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { Keyboard, type StyleProp, type TextStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker, type PickedPhoto } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import { storage } from '#/platform/storage/fastStore';
import { useLatest } from '#/ui/hooks/useLatest';
import type { IconName } from '#/ui/icons/registry';
import { askForPermission } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { FileChoices } from './FileChoices';

/** A file chosen on the phone. An upload takes it as it is. */
export type PickedFile = {
  uri: string;
  type: string;
  name: string;
  /** Documents carry both names of their address and type. */
  path?: string;
  mime?: string;
};

export type FileReaderAction = {
  label: string;
  /** The name of an icon. */
  icon: IconName;
  /** The sheet stays open unless the action hides it. */
  action: () => void;
  iconTint?: string;
  labelStyle?: StyleProp<TextStyle>;
};

export type FileReaderOptions = {
  enablePDF?: boolean;
  /** Offered after the app's own choices. */
  extraActions?: FileReaderAction[];
  /** One choice a line, without a cross. */
  fullLines?: boolean;
  /** Warns that everybody will see the picture. */
  showUploadDisclaimer?: boolean;
  /** For what the file is, as `useLostPhoto` knows it. */
  place?: string;
};

/**
 * Has the member choose a file for this screen, and hands it on. `subject` tells whose it is, where the screen shows one
 * person or another.
 */
export function useFileReader(onFile: (file: PickedFile) => void, subject: string | number = '') {
  const place = `${use(NavigationRouteContext)?.name} ${subject}`;
  const take = useLatest(onFile);
  useLostPhoto(place, onFile);
  return async (options?: FileReaderOptions): Promise<void> => {
    const file = await openFileReader({ ...options, place });
    if (file) take.current(file);
  };
}

/**
 * Lets the user choose where a file comes from, and then the file. Null when that brought none. It never settles
 * when the sheet is dismissed, so nothing may wait for it.
 */
export function openFileReader(options: FileReaderOptions = {}): Promise<PickedFile | null> {
  const { enablePDF, extraActions = [], place } = options;
  Keyboard.dismiss();
  return new Promise((resolve) => {
    const choose = (pick: () => Promise<PickedFile | null>) => () => {
      QVActionSheet.hide();
      pick().then(resolve);
    };
    const choices: FileReaderAction[] = [
      {
        label: t('takePhoto'),
        icon: 'ic_camera2',
        action: choose(() => uploadUsingGallery(true, 'photo', place)),
      },
      {
        label: t('chooseFromGallery'),
        icon: 'ic_upload_gallery',
        action: choose(() => uploadUsingGallery(false, 'photo', place)),
      },
    ];
    if (enablePDF) {
      choices.push({
        label: t('choosePDFDocument'),
        icon: 'ic_upload_pdf',
        action: choose(uploadPDFDocument),
      });
    }
    QVActionSheet.show({ customView: <FileChoices {...options} choices={[...choices, ...extraActions]} /> });
  });
}

export type MediaType = 'photo' | 'video';

/** A photo or a video from the camera or from the gallery. Null without a permission, and when the user cancels. */
export async function uploadUsingGallery(
  fromCamera: boolean,
  mediaType: MediaType = 'photo',
  place?: string,
): Promise<PickedFile | null> {
  if (!(await permissions.ask(fromCamera ? 'camera' : 'photos'))) {
    if (fromCamera) askForPermission('PermissionTitleCamera', 'PermissionSubTitleCamera');
    else askForPermission('PermissionTitlePhoto', 'PermissionSubTitlePhoto');
    return null;
  }
  const pickers = {
    photo: fromCamera ? mediaPicker.takePhoto : mediaPicker.choosePhoto,
    video: fromCamera ? mediaPicker.takeVideo : mediaPicker.chooseVideo,
  };
  noteAsker(place);
  const picked = keptFile(await pickers[mediaType]());
  return picked && getFileObject(picked);
}

async function uploadPDFDocument(): Promise<PickedFile | null> {
  if (!(await permissions.ask('storage'))) {
    askForPermission('PermissionTitleDocuments', 'PermissionSubTitlePhoto');
    return null;
  }
  const file = keptFile(await documentPicker.choosePdf());
  return file && { ...file, path: file.uri, mime: file.type };
}

/** What a picker has brought. The member hears it when the phone could not keep the file. */
export function keptFile<File>(picked: File | 'failed' | null): File | null {
  if (picked !== 'failed') return picked;
  QVAlert.show({ body: t('fileNotKept') });
  return null;
}

/** Comes before each photo: Android may close the app under its camera. */
export const noteAsker = (place = ''): void => storage.set('photoFor', place);

/** The photo then comes at the next start, as soon as the place that has asked for it is there again. */
export function useLostPhoto(place: string, onFile: (file: PickedFile) => void, isReady = true): void {
  const take = useLatest(onFile);
  useEffect(() => {
    if (!isReady || storage.getString('photoFor') !== place) return;
    noteAsker();
    mediaPicker.lostPhoto().then((picked) => {
      const photo = keptFile(picked);
      if (photo) take.current(getFileObject(photo));
    });
  }, [place, isReady, take]);
}

export function getFileObject({ path, mime }: PickedPhoto): PickedFile {
  const uri = device.os === 'ios' ? path.replace('file://', '') : path;
  return { uri, type: mime, name: encodeURI(lastPart(uri)) };
}

/** The text after the last "/" or "\". */
export function lastPart(address: string): string {
  return address.split(/[/\\]/).at(-1) ?? '';
}
