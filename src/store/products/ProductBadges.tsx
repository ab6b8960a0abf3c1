import { type StyleProp, View, type ViewStyle } from 'react-native';

import type { EcommerceProduct } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { checkItemData } from './productRules';

type Props = { item: EcommerceProduct; hideNew?: boolean; style?: StyleProp<ViewStyle> };

/** "Discount" and "New", over the top of a product's picture. */
export function ProductBadges({ item, hideNew, style }: Props) {
  const badge = (key: 'discount' | 'new') => (
    <View style={[styles.badge, styles[key]]}>
      <Text maxFontSizeMultiplier={1.6} style={[styles.label, key === 'new' && styles.onDark]}>
        {t(key)}
      </Text>
    </View>
  );
  return (
    <View style={[styles.row, style]}>
      {checkItemData(item.custom_attributes, 'specialPrice') && badge('discount')}
      {!hideNew && checkItemData(item.custom_attributes, 'date') && badge('new')}
    </View>
  );
}

const styles = createStyles({
  row: {
    position: 'absolute',
    top: 8,
    start: 8,
    end: 8,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: 4,
    pointerEvents: 'none',
  },
  badge: { paddingHorizontal: 8, borderRadius: 11 },
  discount: { backgroundColor: '#00D1BD' },
  new: { backgroundColor: '$secondaryColor' },
  onDark: { color: 'white' },
  label: { fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 22 },
});
