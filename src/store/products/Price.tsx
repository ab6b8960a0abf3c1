import { type StyleProp, type TextStyle, View } from 'react-native';

import type { EcommerceProduct } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { getPrice } from '#/core/utils/numbers';
import { useCurrency } from '#/store/shared/currency';
import { Text } from '#/ui/text/Text';
import { checkItemData } from './productRules';

type Props = {
  item: Pick<EcommerceProduct, 'price' | 'custom_attributes'>;
  /** The price without the offer, struck through. */
  isRegular?: boolean;
  style?: StyleProp<TextStyle>;
};

/** What one unit costs in the user's currency. A grey bar stands for it until the rate is known. */
export function Price({ item, isRegular, style }: Props) {
  const { currency, currencyRate } = useCurrency();
  if (!currencyRate) return <View testID="price_unknown" style={styles.bar} />;
  const special = !isRegular && checkItemData(item.custom_attributes, 'specialPrice');
  const price = `${getPrice(item.price, special || null, currencyRate)} ${currency}`;
  return (
    <Text
      accessibilityLabel={isRegular ? t('priceBefore', price) : undefined}
      style={[isRegular ? styles.regular : styles.price, style]}
    >
      {price}
    </Text>
  );
}

const styles = createStyles({
  bar: { width: 64, height: 12, marginVertical: 6, borderRadius: 6, backgroundColor: '$gray6' },
  price: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20 },
  regular: { color: '$gray3', fontSize: '$12n', textDecorationLine: 'line-through' },
});
