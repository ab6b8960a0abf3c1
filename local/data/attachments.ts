/*
 * Builds the stored files of member 101 as plain records, from a short table of id, shown name,
 * address and age in days. Each call makes new records and works out their dates again. The order
 * matters elsewhere: one sample consultation attaches the last two entries, 5101 and 5102.
 */
import { momentAgo } from '../dates';
import type { Row } from '../query';

/**
 * The extension is cut from the address and not from the shown name, so insurance-card.svg gives
 * svg although its name ends in .jpg. Sizes run from 0.2 to 0.8: id 5090 leaves 1 when divided by
 * 7 and gets 0.3.
 */
const file = (id: number, name: string, address: string, days: number) => ({
  attachment_file_id: id,
  fileId: id,
  member_id: 101,
  orginal_file_name: name,
  fileUrl: `/cdn/${address}`,
  thumbFileUrl: `/cdn/${address}`,
  extension: address.split('.').at(-1),
  size: ((id % 7) + 2) / 10,
  date_added: momentAgo(days),
});

/** The medical files of a member who has some. */
export const sampleAttachments = (): (Row & { attachment_file_id: number; member_id: number })[] => [
  file(5090, 'بطاقة التأمين.jpg', 'topics/insurance-card.svg', 400),
  file(5091, 'تقرير الخروج من المستشفى.pdf', 'documents/discharge.pdf', 380),
  file(5092, 'فحص الغدة الدرقية.pdf', 'documents/thyroid.pdf', 320),
  file(5093, 'وصفة قديمة.jpg', 'topics/medicines.svg', 290),
  file(5094, 'Vitamin D 2025.pdf', 'documents/vitamin-d.pdf', 250),
  file(5095, 'قراءات السكر.jpg', 'topics/diabetes-measure.svg', 210),
  file(5096, 'فحص قاع العين.pdf', 'documents/eyes.pdf', 170),
  file(5097, 'الحمية.jpg', 'topics/nutrition.svg', 130),
  file(5098, 'علبة الدواء.jpg', 'topics/medicine-bottle.svg', 100),
  file(5099, 'وظائف الكلى.pdf', 'documents/kidneys.pdf', 80),
  file(5101, 'نتيجة المختبر.pdf', 'documents/lab-report.pdf', 14),
  file(5102, 'صورة الأشعة.jpg', 'topics/radiology.svg', 60),
];
