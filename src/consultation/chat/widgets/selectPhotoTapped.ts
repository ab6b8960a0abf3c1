/*
 * Lets the member pick a file for the chat from the camera, the gallery or the documents. Each
 * source names its label, its permission and its own picker, and all of them give the same small
 * record, so one function handles the rest: ask for permission, pick, and hand on a file in the
 * form an upload takes.
 */
import { type TextKey, t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker } from '#/platform/media/mediaPicker';
import type { PickedFile } from '#/platform/network/http';
import { type PermissionName, permissions } from '#/platform/permissions';
import { keptFile, lastPart, noteAsker } from '#/ui/attachments/attachments';
import { askForPermission } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** The dialog has closed by then. */
const PERMISSION_ALERT_MS = 500;

/**
 * The common form of all three pickers; only the document source shown here sets a name itself.
 */
type ChatFile = { path: string; mime: string; name?: string };
type Source = { label: TextKey; permission: PermissionName; pick(): Promise<ChatFile | 'failed' | null> };

const sources: Source[] = [
  { label: 'takePhoto', permission: 'camera', pick: () => mediaPicker.takePhoto('back') },
  { label: 'chooseFromGallery', permission: 'photos', pick: () => mediaPicker.choosePhoto() },
  {
    label: 'choosePDFDocument',
    permission: 'storage',
    async pick() {
      const file = keptFile(await documentPicker.choosePdf());
      // A pick that came to nothing passes through unchanged, so that the caller can stop on it.
      return file && { path: file.uri, mime: file.type, name: file.name };
    },
  },
];

/** Asks where a file comes from, and hands it on. */
export function selectPhotoTapped(place: string | undefined, onPick: (file: PickedFile) => void): void {
  QVAlert.show({
    title: t('addFile'),
    showClose: true,
    verticalButtons: true,
    buttons: sources.map((source, index) => ({
      label: t(source.label),
      secondary: index > 0,
      // The dialog closes before the permission question or the picker appears, and the asker is
      // noted before the picking starts.
      action(close) {
        close();
        noteAsker(place);
        pickFrom(source, onPick);
      },
    })),
  });
}

async function pickFrom({ permission, pick }: Source, onPick: (file: PickedFile) => void): Promise<void> {
  if (!(await permissions.ask(permission))) {
    // Photos and documents share one wording; only the camera has its own.
    const kind = permission === 'camera' ? 'Camera' : 'Photo';
    setTimeout(
      () => askForPermission(`PermissionTitle${kind}`, `PermissionSubTitle${kind}`),
      PERMISSION_ALERT_MS,
    );
    return;
  }
  const file = keptFile(await pick());
  // Nothing was picked or kept, so `onPick` is not called.
  if (!file) return;
  const uri = device.os === 'ios' ? file.path.replace('file://', '') : file.path;
  // Without a name the last part of the path serves. Encoding turns "my scan.pdf" into
  // "my%20scan.pdf".
  onPick({ uri, type: file.mime, name: encodeURI(lastPart(file.name || uri)) });
}
