import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Slider } from '#/platform/views/slider';
import { useCurrency } from '#/store/shared/currency';
import { Text } from '#/ui/Text';
import { ANY_PRICE, type PriceRange } from './searchChoice';

const STEP = 5;

type Props = { price: PriceRange; onChange: (price: PriceRange) => void };

/** What a product may cost. An end that is moved past the other takes it along. */
export function PriceWindow({ price: { min, max }, onChange }: Props) {
  const { currency, currencyRate } = useCurrency();
  // A search is made in the store's own currency.
  if (!currencyRate) return null;

  const slider = (end: 'from' | 'to', value: number, onValue: (value: number) => void) => (
    <View style={styles.line}>
      <Text accessible={false} style={styles.end}>
        {t(end)}
      </Text>
      <View style={styles.slider}>
        <Slider
          testID={`price_${end}`}
          label={`${t('PriceRange')}: ${t(end)}`}
          value={value}
          minimumValue={ANY_PRICE.min}
          maximumValue={ANY_PRICE.max}
          step={STEP}
          color={themeValue('$primaryColor')}
          trackColor={themeValue('$gray6')}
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
      <View style={[styles.values, isRTL() && styles.fromLeft]}>
        <Text style={styles.value}>{`${min} ${currency}`}</Text>
        <Text style={styles.value}>{`${max} ${currency}`}</Text>
      </View>
      {slider('from', min, (value) => onChange({ min: value, max: Math.max(value, max) }))}
      {slider('to', max, (value) => onChange({ min: Math.min(min, value), max: value }))}
    </View>
  );
}

const styles = createStyles({
  window: { paddingTop: 14, paddingHorizontal: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  // The lower price stands at the left in both languages.
  values: { flexDirection: 'row', justifyContent: 'space-between' },
  fromLeft: { flexDirection: 'row-reverse' },
  value: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  end: { minWidth: 36, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  slider: { flex: 1 },
});
