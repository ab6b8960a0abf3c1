import type { SavedCard } from '#/core/records/payments';
import { t } from '#/core/text/translate';
import { hasExpired } from '#/payments/card/cardRules';
import { leftToRight } from '#/ui/text/leftToRight';

/** What a saved card is known by, and until when it is good. */
export function sayCard(card: SavedCard) {
  const { card_expiry_month: month, card_expiry_year: year } = card;
  const isOver = hasExpired({ year: String(year), month: String(month) }, new Date());
  return {
    name: leftToRight(`${card.card_last_4_digits}-xxxx ${card.payment_brand}`),
    isOver,
    expiry: t(isOver ? 'cardExpiredOn' : 'card_expires_on', `${month}/${year}`),
  };
}
