import { useState } from 'react';
import { Keyboard } from 'react-native';

import { useAction } from '#/ui/hooks/useAction';
import type { Purchase } from '../dispatch/afterToken';
import type { CardData } from './cardRules';
import { payByCard } from './payByCard';

/** Pays once at a time. After a renewal the form stays busy, so that nobody pays again. */
export function useCardPayment(purchase: Purchase) {
  const [isRenewed, setIsRenewed] = useState(false);
  const [sentCards, setSentCards] = useState(0);
  const [pay, isPaying] = useAction(async (card: CardData) => {
    Keyboard.dismiss();
    const outcome = await payByCard(card, purchase);
    if (outcome === 'renewed') setIsRenewed(true);
    if (outcome === 'sent') setSentCards((count) => count + 1);
  });
  return { pay, isBusy: isPaying || isRenewed, sentCards };
}
