import { Keyboard } from 'react-native';

import { mediumId } from '#/community/post/media';
import { showPostMenu } from '#/community/post/menus';
import { uploadMediaPIS } from '#/core/endpoints';
import type { PostMedia } from '#/core/records/community';
import { t } from '#/core/text/translate';
import { type MediaType, uploadUsingGallery } from '#/ui/attachments/attachments';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/**
 * Lets the member pick a photo or a video, and uploads it. Null when that brought none. It never settles when the
 * sheet is dismissed, so nothing may wait for it: `onUpload` tells when there is something to wait for.
 */
export async function openMediaPicker(mediaType: MediaType, onUpload: () => void): Promise<PostMedia | null> {
  Keyboard.dismiss();
  const file = await uploadUsingGallery(await askForCamera(), mediaType);
  if (!file) return null;

  onUpload();
  const reply = await uploadMediaPIS({}, file);
  if (reply.code === 200 && reply.data && mediumId(reply.data) !== undefined) return reply.data;
  showAllResponseMessage(reply);
  return null;
}

/** False for the gallery. */
function askForCamera(): Promise<boolean> {
  return new Promise((resolve) =>
    showPostMenu(
      [
        { label: t('use_camera'), icon: 'ic_camera_new', action: () => resolve(true) },
        { label: t('chooseFromGalleryMobile'), icon: 'ic_gallery_new', action: () => resolve(false) },
      ],
      'choice',
    ),
  );
}
