import type { Row } from '../query';
import { refuseFields, text } from '../reply';
import type { World } from '../world';

/** The medium and the files that a form asks a consultation or a follow-up with. Refuses what is wrong in them. */
export function mediumAndFiles(world: World, memberId: number, form: Row) {
  if (form.medium !== 'Chat' && form.medium !== 'GSM') {
    refuseFields({ medium: text('يرجى اختيار المكالمة أو المحادثة.', 'Choose a call or a chat.') });
  }
  const ids = (form.attachments_ids ?? []) as unknown[];
  const attachments = world.attachments.filter(
    (file) => file.member_id === memberId && ids.includes(file.attachment_file_id),
  );
  if (attachments.length < new Set(ids).size) {
    refuseFields({ attachments_ids: text('أحد الملفات غير موجود.', 'One of the files is gone.') });
  }
  return { medium: String(form.medium), attachments };
}
