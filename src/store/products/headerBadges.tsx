import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useUnitsInCart } from '#/store/cart/cartActions';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

const LARGEST_COUNT = 9;

export function QVCartNumber() {
  const count = useUnitsInCart();
  return (
    <Badge
      icon="ic_new_shopping_bag"
      label={t('myShoppingCart')}
      count={count}
      onPress={() => navigate('QVMyCart')}
    />
  );
}

export function QVWishListNumber() {
  const count = useAppSelector(({ ecommerceData }) => ecommerceData.customerWishList?.items?.length ?? 0);
  return (
    <Badge
      icon="ic_newShape"
      label={t('FavoriteProducts')}
      count={count}
      onPress={() => navigate('QVMyWishList')}
    />
  );
}

export function BothBadges() {
  return (
    <>
      <QVWishListNumber />
      <QVCartNumber />
    </>
  );
}

function Badge({
  icon,
  label,
  count,
  onPress,
}: {
  icon: IconName;
  label: string;
  count: number;
  onPress: () => void;
}) {
  return (
    <Pressable
      testID={`touchable_${icon}`}
      accessibilityLabel={count > 0 ? `${label}, ${count}` : label}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <QVImage source={icon} tintColor="white" style={{ size: 20 }} />
      {count > 0 && (
        <View style={styles.mark}>
          <Text allowFontScaling={false} style={styles.count}>
            {count > LARGEST_COUNT ? leftToRight(`${LARGEST_COUNT}+`) : count}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = createStyles({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  mark: {
    position: 'absolute',
    top: 2,
    end: 2,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 9,
    backgroundColor: '$red4',
  },
  count: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$9n', lineHeight: 16 },
});
