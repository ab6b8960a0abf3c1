import { ActivityIndicator, type StyleProp, View, type ViewStyle } from 'react-native';
import type { EcommerceProduct } from '#/core/records/store';
import { openAuthFlow } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { addToCart, isMember, refreshCart, removeFromCart } from '#/store/cart/cartActions';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { showToast } from '#/ui/overlays/toast';
import { isSameProduct } from './productRules';
import { toggleWish, useIsWished } from './wishList';

type Props = { item: EcommerceProduct; style?: StyleProp<ViewStyle> };

/** Puts one unit into the cart, or takes the product's line out of it. */
export function CartButton({ item, saysSo, style }: Props & { saysSo?: boolean }) {
  const line = useAppSelector(({ ecommerceData }) =>
    ecommerceData.cartData?.items?.findLast((one) => isSameProduct(one, item)),
  );
  const [toggle, isBusy] = useAction(async () => {
    if (line) await removeFromCart(line);
    else if ((await addToCart(item.sku, 1)) && saysSo && isMember())
      showToast(t('productAddedToCartSuccessfully'));
    await refreshCart();
  });
  return (
    <RoundButton
      testID={`cart_${item.sku}`}
      label={`${t(line ? 'removeFromCart' : 'addToCart')}: ${item.name}`}
      icon="ic_shopping_cart"
      tint={line ? 'white' : themeValue('$gray1')}
      disc={line ? styles.inCart : styles.notInCart}
      isBusy={isBusy}
      onPress={toggle}
      style={style}
    />
  );
}

export function HeartButton({ item, style }: Props) {
  const isWished = useIsWished(item);
  const [toggle, isBusy] = useAction(() => toggleWish(item));
  return (
    <RoundButton
      testID={`heart_${item.sku}`}
      label={`${t(isWished ? 'removeFromFavorite' : 'addToFavorite')}: ${item.name}`}
      icon={isWished ? 'ic_addToWishIconClicked' : 'ic_addToWishIcon'}
      tint={isWished ? themeValue('$red1') : 'white'}
      disc={isWished ? styles.wished : styles.notWished}
      isBusy={isBusy}
      onPress={() => (isMember() ? toggle() : openAuthFlow())}
      style={style}
    />
  );
}

type RoundProps = Pick<Props, 'style'> & {
  testID: string;
  label: string;
  icon: IconName;
  tint: string;
  disc: StyleProp<ViewStyle>;
  isBusy: boolean;
  onPress: () => void;
};

function RoundButton({ testID, label, icon, tint, disc, isBusy, onPress, style }: RoundProps) {
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={label}
      aria-busy={isBusy}
      onPress={onPress}
      style={[styles.button, style]}
    >
      <View style={[styles.disc, disc]}>
        {isBusy ? (
          <ActivityIndicator aria-hidden size="small" color={tint} />
        ) : (
          <QVImage source={icon} tintColor={tint} style={{ size: 18 }} />
        )}
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  disc: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17 },
  inCart: { backgroundColor: '$primaryColor' },
  notInCart: { borderWidth: 1, borderColor: '$gray6', backgroundColor: '$backGroundColor' },
  wished: { backgroundColor: 'white' },
  notWished: { backgroundColor: 'rgba(23, 23, 37, 0.3)' },
});
