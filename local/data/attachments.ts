import { momentAgo } from '../dates';
import type { Row } from '../query';

const file = (id: number, name: string, address: string, days: number) => ({
  attachment_file_id: id,
  fileId: id,
  member_id: 101,
  orginal_file_name: name,
  fileUrl: `/cdn/${address}`,
  thumbFileUrl: `/cdn/${address}`,
  extension: address.split('.').at(-1),
  size: 0.4,
  date_added: momentAgo(days),
});

/** The medical files of a member who has some. */
export const sampleAttachments = (): (Row & { attachment_file_id: number; member_id: number })[] => [
  file(5101, 'نتيجة المختبر.pdf', 'documents/lab-report.pdf', 14),
  file(5102, 'صورة الأشعة.svg', 'topics/radiology.svg', 60),
];
