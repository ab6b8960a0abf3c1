/*
 * Turns one plan into the texts of a price summary: its name, today's price, the promotion's
 * message and the line about renewal. Each is worked out first and drawn only if it isn't empty,
 * so a plan that is only partly known gives a shorter band.
 */
import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { paymentAfter } from '#/subscriptions/shared/plans/nextPayment';
import { planName } from '#/subscriptions/shared/plans/packages';
import { moneyText, priceToday } from '#/subscriptions/shared/plans/prices';
import { Text } from '#/ui/text/Text';

/**
 * A missing title falls back to the plan's name, but an empty one is kept and hides the title.
 * That default reads `plan`, so `plan` has to stay first in the destructuring.
 */
type Props = { title?: string; plan?: Partial<PlanPaymentOption> };

/** What is bought, what it costs now, and what it costs when it renews. */
export function PriceBand({ plan = {}, title = planName(plan) }: Props) {
  const price = moneyText(priceToday(plan));
  const note = plan.promotion?.message;
  const renewal = paymentAfter(plan);
  // A promotion or a renewal alone doesn't bring up the band; it needs a title or a price.
  if (!title && !price) return null;
  return (
    <View testID="price_band" style={styles.band}>
      <View style={styles.row}>
        <View style={styles.facts}>
          {title ? <Text style={styles.title}>{title}</Text> : null}
          {price !== '' && <Text style={styles.total}>{`${t('theTotal')}  ${price}`}</Text>}
        </View>
        {note ? <Text style={styles.note}>{note}</Text> : null}
      </View>
      {renewal !== '' && <Text style={styles.renewal}>{renewal}</Text>}
    </View>
  );
}

/**
 * The note takes at most 40% of the row, so a long promotion wraps instead of squeezing out the
 * title and the price.
 */
const styles = createStyles({
  band: {
    gap: 4,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
    backgroundColor: '$gray7',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  facts: { flex: 1, gap: 4 },
  title: { color: '$gray2', fontSize: '$14n' },
  total: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  note: { maxWidth: '40%', color: '$primaryDark', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  renewal: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
