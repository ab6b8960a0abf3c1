/*
 * Draws one line of the cart as a card: picture, name and price open the product, while the
 * quantity steps and the delete button report to the parent through one callback. The row holds no
 * state, so what it shows changes only with its props.
 */
import { Image, View } from 'react-native';
import type { EcommerceCartItem, EcommerceProduct } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { openProduct } from '#/store/products/cells';
import { Price } from '#/store/products/Price';
import { checkItemData } from '#/store/products/productRules';
import { Quantity } from '#/store/products/Quantity';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import type { LineChange } from './useLineChanges';

type Props = {
  line: EcommerceCartItem;
  /** Missing where the store no longer describes it: then the row shows what the cart knows. */
  product?: EcommerceProduct;
  /**
   * The number to show, which can be ahead of `line.qty` while a change is on its way to the
   * store.
   */
  qty: number;
  /**
   * Dims the delete button without disabling it, so `onChange('delete')` can still be called while
   * this is true.
   */
  isLocked: boolean;
  onChange: (kind: LineChange) => void;
};

export function CartRow({ line, product, qty, isLocked, onChange }: Props) {
  const uri = checkItemData(product?.custom_attributes, 'image');
  const name = product?.name ?? line.name ?? line.sku;
  // Only an undefined price leaves the price out; a price of 0 is still shown.
  const priced = product ?? (line.price === undefined ? undefined : { price: line.price });
  return (
    <View testID={`line_${line.sku}`} style={styles.card}>
      <Pressable
        disabled={!product}
        onPress={() => product && openProduct(product)}
        style={({ pressed }) => [styles.product, pressed && styles.pressed]}
      >
        <View style={styles.frame}>{uri && <Image source={{ uri }} style={styles.picture} />}</View>
        <View style={styles.words}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {priced && <Price item={priced} style={styles.price} />}
        </View>
      </Pressable>
      <View style={styles.controls}>
        <Quantity value={qty} isLocked={isLocked} onStep={onChange} />
        <IconButton
          icon="ic_new_delete_ecc"
          label={`${t('removeFromCart')}: ${name}`}
          onPress={() => onChange('delete')}
          style={isLocked && styles.locked}
        />
      </View>
    </View>
  );
}

/**
 * Also places the controls, which lie over the card outside its pressable part: they start at 104
 * + 24 = 128, which is the padding of 12, the picture and the gap of 12, and so line up with the
 * name. The 54 below the words keeps room for them.
 */
const PICTURE = 104;

const styles = createStyles({
  card: { borderWidth: 1, borderColor: '$gray6', borderRadius: 14, backgroundColor: 'white' },
  product: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  pressed: { opacity: 0.7 },
  frame: { width: PICTURE, height: PICTURE, overflow: 'hidden', borderRadius: 10, backgroundColor: '$gray7' },
  picture: { flex: 1 },
  words: { flex: 1, minHeight: PICTURE, gap: 2, paddingBottom: 54 },
  name: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  price: { fontSize: '$12n', lineHeight: 24 },
  controls: {
    position: 'absolute',
    bottom: 12,
    start: PICTURE + 24,
    end: 4,
    flexDirection: 'row',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  locked: { opacity: 0.4 },
});
