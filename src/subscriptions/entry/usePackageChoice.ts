import { useState } from 'react';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { firstDuration, type PackageCard } from './packageCards';

/**
 * Which card is in view, and the duration that was last chosen on each. The package stays in view when a coupon brings
 * new cards, of which a link may have shown one alone. The durations, which hold the old prices, don't stay.
 */
export function usePackageChoice(cards: PackageCard[]) {
  const [packageId, setPackageId] = useState<number>();
  const [durations, setDurations] = useState<Record<number, PlanPaymentOption[]>>({});
  if (cards.length === 0 && Object.keys(durations).length > 0) setDurations({});

  const chosen = cards.find(({ info }) => info.qvo_package_id === packageId);
  // The carousel begins with the package of a link: the button must buy what stands above it.
  const card = chosen ?? cards.find((one) => one.defaultDuration) ?? cards[0];
  if (card !== chosen) setPackageId(card?.info.qvo_package_id);

  return {
    position: card ? cards.indexOf(card) : 0,
    selection: card && {
      card,
      selectedPlansList: durations[card.info.qvo_package_id] ?? firstDuration(card),
    },
    snapTo: (index: number) => setPackageId(cards[index]?.info.qvo_package_id),
    chooseDuration({ info }: PackageCard, list: PlanPaymentOption[]) {
      setPackageId(info.qvo_package_id);
      setDurations({ ...durations, [info.qvo_package_id]: list });
    },
  };
}
