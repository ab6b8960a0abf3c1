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

  const end = (name: 'from' | 'to', value: number, onValue: (value: number) => void) => (
    <View style={styles.end}>
      <Text style={styles.value}>{`${value} ${currency}`}</Text>
      <View style={isRTL() && styles.mirrored}>
        <Slider
          testID={`price_${name}`}
          label={`${t('PriceRange')}: ${t(name)}`}
          value={value}
          minimumValue={ANY_PRICE.min}
          maximumValue={ANY_PRICE.max}
          step={STEP}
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
        {end('from', min, (value) => onChange({ min: value, max: Math.max(value, max) }))}
        {end('to', max, (value) => onChange({ min: Math.min(min, value), max: value }))}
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
