import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { planName } from '#/subscriptions/shared/packages';
import { priceToPay } from '#/subscriptions/shared/prices';
import { Text } from '#/ui/Text';

type Props = { title?: string; plan?: Partial<PlanPaymentOption> };

/** What is bought, and what it costs now: nothing for a free trial, and less with a coupon. */
export function PriceBand({ plan = {}, title = planName(plan) }: Props) {
  const { promotion, currency = '' } = plan;
  const price = promotion ? '0.0' : priceToPay(plan);
  const note = promotion?.message;
  const hasPrice = !Number.isNaN(price);
  if (!title && !hasPrice) return null;
  return (
    <View testID="price_band" style={styles.band}>
      <View style={styles.facts}>
        {title ? <Text style={styles.title}>{title}</Text> : null}
        {hasPrice && <Text style={styles.total}>{`${t('theTotal')}  ${price}  ${currency}`}</Text>}
      </View>
      {note ? <Text style={styles.note}>{note}</Text> : null}
    </View>
  );
}

const styles = createStyles({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
    backgroundColor: '$gray7',
  },
  facts: { flex: 1, gap: 4 },
  title: { color: '$gray2', fontSize: '$14n' },
  total: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  note: { maxWidth: '40%', color: '$primaryDark', fontFamily: '$fontBoldNew', fontSize: '$12n' },
});
