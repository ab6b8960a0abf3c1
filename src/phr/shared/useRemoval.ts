import { useState } from 'react';

import type { PhrId, PhrRecord } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { useAction } from '#/ui/hooks/useAction';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type RecordList, recordLists, rowIdOf } from './recordLists';

/** The one way in which what is on record goes: its own button, and a question. */
export function useRemoval(list: RecordList) {
  const [removed, setRemoved] = useState<PhrId[]>([]);
  const isLeft = (row: PhrRecord) => !removed.some((id) => id === rowIdOf(row, list));

  const [remove, isRemoving] = useAction(async (id: PhrId, onRemoved?: () => void) => {
    const response = await recordLists[list].remove({ id });
    if (response.code !== 204) return showAllResponseMessage(response);
    setRemoved((ids) => [...ids, id]);
    onRemoved?.();
  });

  const askToRemove = (row: PhrRecord, onRemoved?: () => void) => {
    const id = rowIdOf(row, list);
    if (id !== undefined) askFirst({ title: t('phrDeleteMessage') }, () => remove(id, onRemoved));
  };

  return { isLeft, askToRemove, isRemoving };
}
