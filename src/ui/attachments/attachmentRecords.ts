import type { Attachment } from '#/core/records/attachments';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { dayText } from '#/ui/text/dayText';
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

/** A phone calls each photo by 36 random characters, which nobody can read or hear. */
const RANDOM = /^[\da-f]{8}-[\da-f-]{27}\.(?!pdf)\w+$/i;

/** A picked photo carries its name as it stands in an address. `place` is its own among the others. */
export function attachmentName({ orginal_file_name = '' }: Attachment, place?: number): string {
  if (RANDOM.test(orginal_file_name)) return [t('image'), place].filter(Boolean).join(' ');
  try {
    return decodeURIComponent(orginal_file_name);
  } catch {
    return orginal_file_name;
  }
}

/** Laboratories call all their reports alike: the day tells them apart. Empty where nobody knows it. */
export const dayAdded = ({ date_added }: Attachment): string => dayText(isoDay(localMoment(date_added)));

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
