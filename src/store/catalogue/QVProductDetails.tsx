/*
 * Shows one product with its pictures, price, quantity, notes and similar products, above a bar
 * for buying it. The product comes from the route's params, and the chosen quantity is held here
 * because both the stepper and BuyBar need it. Pressing a similar product replaces the params
 * instead of opening another screen, so whatever belongs to one product has to start afresh when
 * the sku changes.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';

import { QVTermExpandableRow } from '#/content/shared/QVTermExpandableRow';
import type { EcommerceProduct } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVHorizontalLargeProducts } from '#/store/products/cells';
import { BothBadges } from '#/store/products/headerBadges';
import { Price } from '#/store/products/Price';
import { useProducts } from '#/store/products/productQueries';
import { checkItemData } from '#/store/products/productRules';
import { Quantity } from '#/store/products/Quantity';
import { Text } from '#/ui/text/Text';
import { BuyBar } from './BuyBar';
import { ProductGallery } from './ProductGallery';
import { ProductRow, SectionTitle } from './QVECommerceProductsListing';

const NOTES = [
  ['productdeliveryInfo', 'productdeliveryInfoDesc'],
  ['storePolicy', 'storePolicyDesc'],
] as const;

export function QVProductDetails({ navigation, route }: ScreenProps<{ item: EcommerceProduct }>) {
  const { item } = route.params;
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <BothBadges /> }), [navigation]);
  const page = useRef<ScrollView>(null);

  // A quantity belongs to the product that it was chosen for.
  const [chosen, setChosen] = useState({ sku: item.sku, qty: 1 });
  // Setting state while rendering makes React drop this pass and render again before anything is
  // drawn, so the old quantity is not seen beside the new product. The condition is false in the
  // next pass, which ends the loop.
  if (chosen.sku !== item.sku) setChosen({ sku: item.sku, qty: 1 });
  const { qty } = chosen;

  // The screen stays mounted with its scroll position, so it has to be scrolled back up to show
  // the new product from the top.
  const switchTo = (product: EcommerceProduct) => {
    navigation.setParams({ item: product });
    page.current?.scrollTo({ y: 0, animated: true });
  };

  const description = checkItemData(item.custom_attributes, 'description');
  // The sku in the keys remounts the gallery and the similar products when the product changes,
  // which drops their state. BuyBar stands outside the ScrollView and so stays in view. A step is
  // applied here without a limit, so Quantity must not report a minus at 1.
  return (
    <View style={styles.screen}>
      <ScrollView ref={page} bounces={false} contentContainerStyle={styles.page}>
        <ProductGallery key={item.sku} item={item} />
        <View style={styles.about}>
          <Text accessibilityRole="header" style={styles.name}>
            {item.name}
          </Text>
          <View style={styles.priceRow}>
            <View style={styles.prices}>
              <Price item={item} style={styles.price} />
              {checkItemData(item.custom_attributes, 'specialPrice') && <Price item={item} isRegular />}
            </View>
            <Quantity
              value={qty}
              onStep={(step) => setChosen({ ...chosen, qty: qty + (step === 'plus' ? 1 : -1) })}
            />
          </View>
          {description !== '' && <Text style={styles.text}>{description}</Text>}
        </View>
        <View style={styles.notes}>
          {NOTES.map(([title, text]) => (
            <QVTermExpandableRow
              key={title}
              title={t(title)}
              value={<Text style={styles.text}>{t(text)}</Text>}
            />
          ))}
        </View>
        <SimilarProducts key={`similar ${item.sku}`} item={item} onClick={switchTo} />
      </ScrollView>
      <BuyBar navigation={navigation} item={item} qty={qty} />
    </View>
  );
}

function SimilarProducts({
  item,
  onClick,
}: {
  item: EcommerceProduct;
  onClick: (item: EcommerceProduct) => void;
}) {
  // Links are optional, and a product without them passes an empty list.
  const { data } = useProducts(item.product_links?.map((link) => String(link.linked_product_sku)) ?? []);
  // While the products load, after a failure and for an empty result the section is left out with
  // its title, so it cannot disturb the rest of the page.
  if (!data?.length) return null;
  return (
    <>
      <SectionTitle title={t('similarProducts')} />
      <ProductRow>
        {data.map((product) => (
          <QVHorizontalLargeProducts key={product.sku} item={product} onClick={onClick} />
        ))}
      </ProductRow>
    </>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  page: { paddingBottom: 24 },
  about: { gap: 12, padding: 16 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  priceRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  prices: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  price: { fontSize: '$20n', lineHeight: 34 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 26 },
  notes: { paddingHorizontal: 16 },
});
