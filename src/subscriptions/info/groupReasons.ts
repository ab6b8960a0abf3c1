import type { Reason } from '#/core/records/consultations';
import { isRTL } from '#/platform/language';
import type { ExpandRowRecord } from '#/ui/lists/QVExpandRow';

const OTHER = 'other';

/** A row for each category, in the order of their ids. The reason that is typed has a row of its own, the last. */
export function groupReasons(answer: Reason[]): { reasons: ExpandRowRecord[]; otherReasonId?: number } {
  const categories: Record<number, ExpandRowRecord> = {};
  let other: ExpandRowRecord | undefined;

  for (const { reason_id, reason_text, text, reasonCategory } of answer) {
    if (!reason_id) continue;
    const reasonText = (isRTL() ? text : reason_text) ?? '';
    if (reason_text === OTHER) {
      other = { title: reasonText, reason_id };
      continue;
    }
    const id = reasonCategory?.reason_category_id ?? 0;
    const category = categories[id] ?? { ...reasonCategory };
    categories[id] = {
      ...category,
      subReasons: [...(category.subReasons ?? []), { reasonId: reason_id, reasonText }],
    };
  }
  return {
    reasons: [...Object.values(categories), ...(other ? [other] : [])],
    otherReasonId: other?.reason_id,
  };
}
