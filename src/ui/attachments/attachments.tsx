import { Keyboard, type StyleProp, type TextStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker, type PickedPhoto } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import type { IconName } from '#/ui/icons/registry';
import { askForPermission } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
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
};

/**
 * Lets the user choose where a file comes from, and then the file. Null when that brought none. It never settles
 * when the sheet is dismissed, so nothing may wait for it.
 */
export function openFileReader(options: FileReaderOptions = {}): Promise<PickedFile | null> {
  const { enablePDF, extraActions = [] } = options;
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
        action: choose(() => uploadUsingGallery(true)),
      },
      {
        label: t('chooseFromGallery'),
        icon: 'ic_upload_gallery',
        action: choose(() => uploadUsingGallery(false)),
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
  const picked = await pickers[mediaType]();
  return picked && getFileObject(picked);
}

async function uploadPDFDocument(): Promise<PickedFile | null> {
  if (!(await permissions.ask('storage'))) {
    askForPermission('PermissionTitleDocuments', 'PermissionSubTitlePhoto');
    return null;
  }
  const file = await documentPicker.choosePdf();
  return file && { ...file, path: file.uri, mime: file.type };
}

export function getFileObject({ path, mime }: PickedPhoto): PickedFile {
  const uri = device.os === 'ios' ? path.replace('file://', '') : path;
  return { uri, type: mime, name: encodeURI(lastPart(uri)) };
}

/** The text after the last "/" or "\". */
export function lastPart(address: string): string {
  return address.split(/[/\\]/).at(-1) ?? '';
}
