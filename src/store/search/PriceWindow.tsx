import { View } from 'react-native';

import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Slider } from '#/platform/pickers/slider';
import { readProducts } from '#/store/products/productQueries';
import { useCurrency } from '#/store/shared/currency';
import { useReply } from '#/ui/hooks/useReply';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import { type Choice, type PriceRange, type Sort, searchQuery } from './searchChoice';

type Props = { keyword: string; choice: Choice; onChange: (price?: PriceRange) => void };

/** What the cheapest and the dearest product cost of those that the rest of the choice finds, in the store's currency. */
async function readEnds(keyword: string, choice: Choice): Promise<ApiResponse<PriceRange>> {
  const readFirst = (sort: Sort) =>
    readProducts({
      ...searchQuery(keyword, { ...choice, price: undefined, sort }, 0),
      'searchCriteria[pageSize]': 1,
    });
  const [cheapest, dearest] = await Promise.all([readFirst('PriceFromLH'), readFirst('PriceFromHL')]);
  const [min, max] = [cheapest.data?.[0]?.price, dearest.data?.[0]?.price];
  return min === undefined || max === undefined ? {} : { code: 200, data: { min, max } };
}

/** About a hundred steps, of a round amount in any currency. */
const stepUpTo = (amount: number) => 10 ** Math.max(0, Math.floor(Math.log10(amount / 100)));

/** What a product may cost. An end that is moved past the other takes it along. */
export function PriceWindow({ keyword, choice, onChange }: Props) {
  const { currency, currencyRate } = useCurrency();
  const { categories, brands, price } = choice;
  const ends = useReply(() => readEnds(keyword, choice), JSON.stringify([keyword, categories, brands]), {
    isPublic: true,
  });
  // A search is made in the store's own currency.
  if (!currencyRate || ends.failure) return null;
  if (!ends.data) return <Waiting />;

  const step = stepUpTo(ends.data.max * currencyRate);
  const lowest = Math.floor((ends.data.min * currencyRate) / step) * step;
  const highest = Math.ceil((ends.data.max * currencyRate) / step) * step;
  if (lowest === highest) return null;
  const within = (amount: number) => Math.min(Math.max(amount, lowest), highest);
  const min = within(price?.min ?? lowest);
  const max = within(price?.max ?? highest);
  const choose = (next: PriceRange) =>
    onChange(next.min === lowest && next.max === highest ? undefined : next);

  const end = (name: 'from' | 'to', value: number, onValue: (value: number) => void) => (
    <View style={styles.end}>
      <Text style={styles.value}>{`${value} ${currency}`}</Text>
      <View style={isRTL() && styles.mirrored}>
        <Slider
          testID={`price_${name}`}
          label={`${t('PriceRange')}: ${t(name)}`}
          value={value}
          minimumValue={lowest}
          maximumValue={highest}
          step={step}
          // What lies between the two is the part in colour.
          color={themeValue(name === 'from' ? '$gray6' : '$primaryColor')}
          trackColor={themeValue(name === 'from' ? '$primaryColor' : '$gray6')}
          thumbColor={themeValue('$primaryColor')}
          onValue={onValue}
        />
      </View>
    </View>
  );

  return (
    <View style={styles.window}>
      <Text accessibilityRole="header" style={styles.title}>
        {`${t('PriceRange')} (${currency})`}
      </Text>
      <View style={[styles.ends, isRTL() && styles.fromLeft]}>
        {end('from', min, (value) => choose({ min: value, max: Math.max(value, max) }))}
        {end('to', max, (value) => choose({ min: Math.min(min, value), max: value }))}
      </View>
    </View>
  );
}

const styles = createStyles({
  window: { paddingTop: 14, paddingHorizontal: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  // The lower price stands at the left in both languages, and both rise to the right.
  ends: { flexDirection: 'row', gap: 24 },
  fromLeft: { flexDirection: 'row-reverse' },
  mirrored: { transform: [{ scaleX: -1 }] },
  end: { flex: 1 },
  value: { marginTop: 4, color: '$gray2', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
