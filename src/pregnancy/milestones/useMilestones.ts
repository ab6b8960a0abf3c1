import { useState } from 'react';

import { addDevelopmentStages, deleteDevelopmentStages, getDevelopmentStages } from '#/core/endpoints';
import type { DevelopmentStage } from '#/core/records/children';
import type { PhrId } from '#/core/records/health';
import { useLatest } from '#/ui/hooks/useLatest';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { recordOf } from './phases';

/** A tick or untick. Once accepted it stands until the list has been read again. */
type Change = { key: string; isReached: boolean; acceptedOver?: readonly DevelopmentStage[] };

const ACCEPTED = [200, 201, 204];

/** All milestones, and which of them one child has reached. A change shows at once and is undone if refused. */
export function useMilestones(phr_id?: PhrId) {
  const [changes, setChanges] = useState<Change[]>([]);
  const reply = useReply(
    () => getDevelopmentStages({ expand: 'phrDevelopmentStages.developmentStage' }),
    '',
    {
      onFailure: showAllResponseMessage,
    },
  );

  const keyOf = (stage: DevelopmentStage) => `${phr_id} ${stage.id}`;
  const changeOf = (stage: DevelopmentStage) =>
    changes.find(
      ({ key, acceptedOver }) => key === keyOf(stage) && (!acceptedOver || acceptedOver === reply.data),
    );
  const latest = useLatest(reply.data);

  const toggle = async (stage: DevelopmentStage) => {
    // Until the list holds the last change, there is no telling which record to delete.
    if (changeOf(stage)) return;
    const record = recordOf(stage, phr_id);
    const change: Change = { key: keyOf(stage), isReached: !record };
    const others = (all: Change[]) => all.filter(({ key }) => key !== change.key);
    setChanges((all) => [...others(all), change]);

    const response = await (record
      ? deleteDevelopmentStages({ id: record.id })
      : addDevelopmentStages({ phr_id, development_stage_id: stage.id }));
    const isAccepted = ACCEPTED.includes(Number(response.code));
    if (!isAccepted) showAllResponseMessage(response);
    setChanges((all) => [
      ...others(all),
      ...(isAccepted ? [{ ...change, acceptedOver: latest.current }] : []),
    ]);
  };

  const isReached = (stage: DevelopmentStage) =>
    changeOf(stage)?.isReached ?? recordOf(stage, phr_id) !== undefined;
  return { reply, isReached, toggle };
}
