import { uploadAttachment } from '#/core/endpoints';
import { type TextKey, t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { type PermissionName, permissions } from '#/platform/permissions';
import { lastPart } from '#/ui/attachments/attachments';
import { askForPermission } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** The dialog has closed by then. */
const PERMISSION_ALERT_MS = 500;
const CHAT_PLATFORM = 10;

type ChatFile = { path: string; mime: string; name?: string };
type Source = { label: TextKey; permission: PermissionName; pick(): Promise<ChatFile | null> };
type Steps = { startLoading(): void; stopLoading(): void; sendMessage(url: string): void };

const sources: Source[] = [
  { label: 'takePhoto', permission: 'camera', pick: () => mediaPicker.takePhoto('back') },
  { label: 'chooseFromGallery', permission: 'photos', pick: () => mediaPicker.choosePhoto() },
  {
    label: 'choosePDFDocument',
    permission: 'storage',
    async pick() {
      const file = await documentPicker.choosePdf();
      return file && { path: file.uri, mime: file.type, name: file.name };
    },
  },
];

/** Asks where a file comes from, uploads it, and sends its address as a message. */
export function selectPhotoTapped(steps: Steps): void {
  QVAlert.show({
    title: t('addFile'),
    showClose: true,
    verticalButtons: true,
    buttons: sources.map((source, place) => ({
      label: t(source.label),
      secondary: place > 0,
      action(close) {
        close();
        sendFrom(source, steps);
      },
    })),
  });
}

async function sendFrom({ permission, pick }: Source, steps: Steps): Promise<void> {
  if (!(await permissions.ask(permission))) {
    const kind = permission === 'camera' ? 'Camera' : 'Photo';
    setTimeout(
      () => askForPermission(`PermissionTitle${kind}`, `PermissionSubTitle${kind}`),
      PERMISSION_ALERT_MS,
    );
    return;
  }
  const file = await pick();
  if (file) {
    steps.startLoading();
    const url = await uploadFile(file);
    if (url) steps.sendMessage(url);
  }
  steps.stopLoading();
}

/** The file's address on the service. A failure is shown, and gives none. */
export async function uploadFile({ path, mime, name }: ChatFile): Promise<string | undefined> {
  const uri = device.os === 'ios' ? path.replace('file://', '') : path;
  const file = { uri, type: mime, name: encodeURI(lastPart(name || uri)) };
  const response = await uploadAttachment({ platform_id: CHAT_PLATFORM, active: '1' }, file);
  if (response.code === 200 && response.data?.fileUrl) return String(response.data.fileUrl);
  showAllResponseMessage(response);
  return undefined;
}
