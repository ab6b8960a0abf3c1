import { Image, type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { navigate } from '#/core/navigation';
import type { EcommerceProduct } from '#/core/records/store';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { CartButton, HeartButton } from './cellButtons';
import { Price } from './Price';
import { ProductBadges } from './ProductBadges';
import { checkItemData } from './productRules';

type CellProps = { item: EcommerceProduct };

/** Two to a row. */
export function QVGridProducts(props: CellProps & { fromWishList?: boolean; source?: 'filter' }) {
  const { item, fromWishList, source } = props;
  const width = useWindowDimensions().width / 2 - (source === 'filter' ? 28 : 24);
  return (
    <View style={[styles.card, { width, minHeight: 260 }]}>
      <Face item={item} pictureHeight={171} nameLines={1} hasButton />
      <ProductBadges item={item} style={styles.besideHeart} />
      <HeartButton item={item} style={styles.heart} />
      <CartButton item={item} saysSo={fromWishList} style={styles.cart} />
    </View>
  );
}

export function QVHorizontalLargeProducts(props: CellProps & { onClick?: (item: EcommerceProduct) => void }) {
  const { item, onClick } = props;
  return (
    <View style={[styles.card, styles.large]}>
      <Face item={item} pictureHeight={145} nameLines={2} hasButton onClick={onClick} />
      <ProductBadges item={item} />
      <CartButton item={item} style={styles.cart} />
    </View>
  );
}

export function QVHorizontalSmallProducts({ item }: CellProps) {
  return (
    <View style={[styles.card, styles.small]}>
      <Face item={item} pictureHeight={105} nameLines={2} />
      <ProductBadges item={item} hideNew />
    </View>
  );
}

type GridProps = { products: EcommerceProduct[]; fromWishList?: boolean; style?: StyleProp<ViewStyle> };

export function ProductGrid({ products, fromWishList, style }: GridProps) {
  return (
    <View style={[styles.grid, style]}>
      {products.map((item) => (
        <QVGridProducts key={item.sku} item={item} fromWishList={fromWishList} />
      ))}
    </View>
  );
}

type FaceProps = CellProps & {
  pictureHeight: number;
  nameLines: number;
  /** Keeps the cart button's place free. The button lies beside this one, where a screen reader can reach it. */
  hasButton?: boolean;
  onClick?: (item: EcommerceProduct) => void;
};

function Face({ item, pictureHeight, nameLines, hasButton, onClick = openProduct }: FaceProps) {
  const uri = checkItemData(item.custom_attributes, 'image');
  return (
    <Pressable
      testID={`product_${item.sku}`}
      onPress={() => onClick(item)}
      style={({ pressed }) => [styles.face, pressed && styles.pressed]}
    >
      <View style={[styles.frame, { height: pictureHeight }]}>
        {uri && <Image source={{ uri }} resizeMode="cover" style={styles.picture} />}
      </View>
      {/* The product's own page has it in larger letters. */}
      <Text numberOfLines={nameLines} maxFontSizeMultiplier={1.6} style={styles.name}>
        {item.name}
      </Text>
      <View style={[styles.price, hasButton && styles.besideButton]}>
        <Price item={item} />
      </View>
    </Pressable>
  );
}

export function openProduct(item: EcommerceProduct): void {
  navigate('QVProductDetails', { item });
}

const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 16 },
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
    backgroundColor: 'white',
  },
  large: { width: 150, minHeight: 235 },
  small: { width: 130, minHeight: 175 },
  face: { flexGrow: 1 },
  pressed: { opacity: 0.7 },
  frame: { backgroundColor: '$gray7' },
  picture: { flex: 1 },
  name: {
    flexGrow: 1,
    marginTop: 8,
    marginHorizontal: 10,
    color: '$gray2',
    fontSize: '$11n',
    lineHeight: 20,
  },
  price: { minHeight: 32, justifyContent: 'center', paddingHorizontal: 10 },
  besideButton: { minHeight: 48, paddingEnd: 46 },
  besideHeart: { end: 48, flexDirection: 'column', alignItems: 'flex-start' },
  heart: { position: 'absolute', top: 2, end: 2 },
  cart: { position: 'absolute', bottom: 2, end: 2 },
});
