import type { Moment } from '#/core/records/moments';
import type { PickedFile } from '#/platform/network/http';

/** An attached file as the app shows it. */
export type Attachment = {
  attachment_file_id?: number | string;
  /** The same id in records that a screen builds, and the name of a file that waits. */
  fileId?: number | string;
  fileUrl?: string;
  thumbFileUrl?: string;
  extension?: string;
  orginal_file_name?: string;
  orginalFileName?: string;
  /** In megabytes. */
  size?: number | string;
  date_added?: Moment;
  /** A guest's file, which is uploaded after the sign-in. */
  isPendingUpload?: boolean;
  /** Chosen among the member's medical files. */
  isFromMedicalFiles?: boolean;
};

/** The pictures of a free question for one that is for a doctor: his files stand elsewhere, and they are uploaded anew. */
export const filesOfPictures = (pictures: Attachment[] = []): PickedFile[] =>
  pictures.flatMap(({ fileUrl: uri, orginal_file_name: name }) =>
    uri
      ? { uri, name: name || uri.replace(/.*\//, ''), type: /png/i.test(uri) ? 'image/png' : 'image/jpeg' }
      : [],
  );
