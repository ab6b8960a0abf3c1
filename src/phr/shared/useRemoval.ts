import { useState } from 'react';

import type { PhrId, PhrRecord } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { followRemoval } from '#/reminders/shared/followAlarms';
import { useAction } from '#/ui/hooks/useAction';
import { askToDelete } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { announce } from '#/ui/text/announcements';
import { type NewRecord, type RecordList, recordLists, rowIdOf, titleOf } from './recordLists';
import { withOwner } from './shortName';

/** Before a question to a doctor it looks as if only that question lost it. */
export const sayRemoval = (title: string, phrId?: PhrId): string =>
  [withOwner(title, phrId), t('deletedForAllDoctors')].join('\n');

/** The one way in which what is on record goes: its own button, and a question that names it. */
export function useRemoval(list: RecordList, phrId: PhrId | undefined) {
  const [removed, setRemoved] = useState<PhrRecord[]>([]);
  const isLeft = (row: PhrRecord) => !removed.some((one) => rowIdOf(one, list) === rowIdOf(row, list));

  /** `told` is the medicine that has taken its place. */
  const [remove, isRemoving] = useAction(
    async (row: PhrRecord, title: string, onRemoved?: () => void, told?: NewRecord) => {
      const response = await recordLists[list].remove({ id: rowIdOf(row, list) });
      if (response.code !== 204) return showAllResponseMessage(response);
      setRemoved((rows) => [...rows, row]);
      announce(t('deletedThis', title));
      onRemoved?.();
      if (list === 'drug') followRemoval(phrId, row, told);
    },
  );

  const askToRemove = (row: PhrRecord, title = titleOf(row, list), onRemoved?: () => void) =>
    askToDelete(sayRemoval(title, phrId), () => remove(row, title, onRemoved));

  return { isLeft, removed, remove, askToRemove, isRemoving };
}
