import type { Attachment } from '#/core/records/attachments';
import type { PickedFile } from './attachments';

/** A guest's file that waits for the sign-in. */
export type PendingUpload = PickedFile & { active: string; sender: 'Mobile' };

const PICTURE = /\.(jpe?g|png|gif|webp|bmp|svg|hei[cf])$/i;

/** Records that name no extension are told by their address. */
export function isPdf({ extension, fileUrl = '' }: Pick<Attachment, 'extension' | 'fileUrl'>): boolean {
  if (extension) return extension.toLowerCase() === 'pdf';
  const [path = ''] = fileUrl.split(/[?#]/);
  // A signature in the query may hold any three letters.
  return !PICTURE.test(path) && /pdf/i.test(fileUrl);
}

export function attachmentId({ attachment_file_id, fileId }: Attachment): number | string {
  return attachment_file_id ?? fileId ?? '';
}

/** A picked photo carries its name as it stands in an address. */
export function attachmentName({ orginal_file_name = '' }: Attachment): string {
  try {
    return decodeURIComponent(orginal_file_name);
  } catch {
    return orginal_file_name;
  }
}

/** What a list shows of a file that waits. */
export function pendingAttachment({
  name,
  uri,
  type,
}: Pick<PickedFile, 'name' | 'uri' | 'type'>): Attachment {
  const isDocument = isPdf({ fileUrl: name }) || /pdf/i.test(type);
  return {
    fileId: name,
    orginal_file_name: name,
    orginalFileName: name,
    fileUrl: uri,
    isPendingUpload: true,
    ...(isDocument && { extension: 'pdf' }),
  };
}
