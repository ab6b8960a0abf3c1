/*
 * Shows the bar under a product with its buy, add and heart buttons. Buying and adding share
 * `put`, which sends the units, reports success in a toast and starts a fresh read of the cart.
 * They differ in what they wait for: adding lasts until the cart has been read, while buying moves
 * on to the cart screen as soon as it may. The heart goes through `asMember`, so a guest signs in
 * first.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { navigate } from '#/core/navigation';
import type { EcommerceProduct } from '#/core/records/store';
import type { Navigation } from '#/core/routes';
import { asMember } from '#/core/session/session';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { addToCart, isInCart, isMember, refreshCart } from '#/store/cart/cartActions';
import { addWish, toggleWish, useIsWished } from '#/store/products/wishList';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { showToast } from '#/ui/overlays/toast';

type Props = { navigation: Navigation; item: EcommerceProduct; qty: number };

/** The product page's three actions. */
export function BuyBar({ navigation, item, qty }: Props) {
  const { bottom } = useSafeAreaInsets();
  const isWished = useIsWished(item);

  /** Reads the cart in any case: the units may have arrived although the store's answer did not. */
  const put = async () => {
    const isAdded = await addToCart(item.sku, qty);
    if (isAdded) showToast(t('productAddedToCartSuccessfully'));
    // The read's promise is handed over inside an object, so `put` itself doesn't wait for it.
    // Returned bare, it would be awaited by the async function, and each caller would lose the
    // choice.
    return { isAdded, isRead: refreshCart() };
  };
  // Returning the promise makes the action last until the read has ended, not just until the units
  // were sent.
  const [add, isAdding] = useAction(async () => (await put()).isRead);
  const [buyNow, isBuying] = useAction(async () => {
    // When the cart already has this product in this quantity, it is only opened; adding again
    // would raise the quantity.
    if (isInCart(item.sku, qty)) return navigate('QVMyCart');
    const { isAdded, isRead } = await put();
    // A member goes on without waiting for the read, a guest only once it has succeeded. Focus is
    // checked last because the user may have left during either wait.
    if (isAdded && (isMember() || (await isRead)) && navigation.isFocused()) navigate('QVMyCart');
  });

  const [toggle] = useAction(() => toggleWish(item));
  // After a fresh sign-in the product is added and not toggled: the member's list may already hold
  // it, and a toggle would then take it out.
  const pressHeart = () => asMember((hasJustSignedIn) => void (hasJustSignedIn ? addWish(item) : toggle()));

  const look = { iconStyle: styles.icon, labelStyle: styles.label, containerStyle: styles.button };
  return (
    <View style={[styles.bar, { paddingBottom: 12 + bottom }]}>
      <QVButton
        {...look}
        label={t('buyNow')}
        icon="ic_add_more2"
        iconTintColor="white"
        disabled={isAdding}
        loading={isBuying}
        onPress={buyNow}
      />
      <QVButton
        {...look}
        secondary
        disablePressedEffect
        label={t('addToCart')}
        icon="ic_shopping_cart"
        iconTintColor={themeValue('$primaryColor')}
        loading={isAdding}
        onPress={add}
      />
      <IconButton
        testID="product_heart"
        icon="ic_newShape"
        label={t(isWished ? 'removeFromFavorite' : 'addToFavorite')}
        size={22}
        tintColor={isWished ? 'white' : themeValue('$gray1')}
        onPress={pressHeart}
        style={[styles.heart, isWished && styles.wished]}
      />
    </View>
  );
}

const styles = createStyles({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: '$gray6',
  },
  button: { flexGrow: 1, flexShrink: 1, minWidth: 112, paddingHorizontal: 4 },
  icon: { width: 16, height: 16 },
  label: { flexShrink: 1, fontSize: '$12n' },
  heart: {
    width: 52,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: '$backGroundColor',
  },
  wished: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
});
