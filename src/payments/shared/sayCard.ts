import type { SavedCard } from '#/core/records/payments';
import { t } from '#/core/text/translate';
import { hasExpired } from '#/payments/card/cardRules';
import { leftToRight } from '#/ui/text/leftToRight';

/** What a saved card is known by, until when it is good, and whether that is over, today or on another day. */
export function sayCard(card: SavedCard, on = new Date()) {
  const { card_expiry_month: month, card_expiry_year: year } = card;
  const isOver = hasExpired({ year: String(year), month: String(month) }, on);
  return {
    name: leftToRight(`xxxx-${card.card_last_4_digits} ${card.payment_brand}`),
    isOver,
    expiry: t(isOver ? 'cardExpiredOn' : 'card_expires_on', `${month}/${year}`),
  };
}
