import type { Reason } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';

/** `isOther` marks the reason that the member puts into words of their own. */
export type ReasonOption = { reasonId: number; reasonText: string; isOther: boolean };

const OTHER_MARKERS = ['other', 'أسباب أخرى'];

/** The server's reasons as a list shows them, in the server's order. */
export function reasonOptions(reply: readonly Reason[] = []): ReasonOption[] {
  return reply.flatMap(({ reason_id, reason_text = '', text = '' }) => {
    if (!reason_id) return [];
    const isOther = OTHER_MARKERS.includes(reason_text);
    const ownText = isRTL() ? text : reason_text;
    return { reasonId: reason_id, reasonText: isOther ? t('otherReason') : ownText, isOther };
  });
}

export const hasOther = (reasons: ReasonOption[], selected: number[]): boolean =>
  reasons.some(({ reasonId, isOther }) => isOther && selected.includes(reasonId));

/** The texts of the ticked reasons, in the order of ticking. */
export const getReasonWords = (reasons: ReasonOption[], selected: number[]): string[] =>
  selected.flatMap((id) => reasons.find(({ reasonId }) => reasonId === id)?.reasonText ?? []);
