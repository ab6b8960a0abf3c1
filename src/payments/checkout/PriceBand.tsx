/*
 * Shows a title and a total side by side with a note, and draws nothing when there is neither
 * title nor price.
 */
import { View } from 'react-native';

import type { Price } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/Text';

type Props = { title?: string; price?: Price | null; currency?: string; note?: string };

/** What is bought, and what it costs now. */
export function PriceBand({ title, price, currency = '', note }: Props) {
  // Zero is a price: a package that costs 0 still shows its total. A plain truth test would hide
  // it.
  const hasPrice = price !== undefined && price !== null;
  // A note doesn't count here, so a band with only a note is not drawn.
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
