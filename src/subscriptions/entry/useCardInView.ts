import { useState } from 'react';

import { isRecent } from '#/core/utils/storedValue';
import { useDraft } from '#/ui/hooks/useDraft';
import { optionsOf, type PackageCard, type PlanId } from './packageCards';

const DAY = 24 * 60 * 60_000;

const idOf = (card?: PackageCard) => card?.info.qvo_package_id;

/**
 * The package in front, and how to bring another there. It stays when a coupon brings new cards, of which a link may have
 * shown one alone. Who leaves to fetch a card finds it again on that day, also after a restart.
 */
export function useCardInView(cards: PackageCard[], lastPlanId: PlanId, isLinked: boolean) {
  const { draft, change, writtenAt } = useDraft<{ id?: number }>('package', undefined, { id: undefined });
  const [id, setId] = useState(!isLinked && isRecent(writtenAt, DAY) ? draft.id : undefined);
  const inView = cards.find((one) => idOf(one) === id);
  // It begins with the package of a link, or the last one: who renews it should buy no other unseen.
  const card =
    inView ??
    cards.find((one) => one.defaultDuration) ??
    cards.find(({ plans }) => optionsOf(lastPlanId, plans).length > 0) ??
    cards[0];
  if (card !== inView) setId(idOf(card));

  const show = (next?: PackageCard) => {
    setId(idOf(next));
    change({ id: idOf(next) });
  };
  return [card, show] as const;
}
