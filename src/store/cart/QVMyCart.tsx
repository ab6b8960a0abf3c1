/*
 * Shows the cart by joining three readings: the lines from the app's state, the products that
 * describe them, and the total from the store. A press in a row goes to the line changes, whose
 * result comes back through the state and leads to a new total. The total is handed to the
 * checkout and has its own retry, so its failure leaves the rows in view. Until the store has
 * confirmed an empty cart, a failed read is shown as a failure.
 */
import { useLayoutEffect } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useEvent } from '#/core/events';
import { navigate, popToTop, stackRoutes } from '#/core/navigation';
import type { EcommerceCartItem, EcommerceProduct } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVWishListNumber } from '#/store/products/headerBadges';
import { NothingHere } from '#/store/products/NothingHere';
import { asReply, useProducts } from '#/store/products/productQueries';
import { isSameProduct } from '#/store/products/productRules';
import { useCurrency } from '#/store/shared/currency';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { usePinned } from '#/ui/hooks/usePinned';
import { type Reading, useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { QVLoader } from '#/ui/status/QVLoader';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { CartRow } from './CartRow';
import { readTotal, useUnitsInCart } from './cartActions';
import { useStoreRefresh } from './storeRefresh';
import { useCheckout } from './useCheckout';
import { useLineChanges } from './useLineChanges';

/**
 * Only written into the delivery note, before the user's currency; nothing here is calculated from
 * it.
 */
const FREE_DELIVERY_ABOVE = 100;

/**
 * While the checkout waits, the loading state takes the place of the rows and the bar, so the
 * order can't be confirmed a second time. The loader at the end lies over the page instead and
 * leaves the rows where they are.
 */
export function QVMyCart({ navigation }: ScreenProps) {
  // A layout effect runs before the screen is painted, so the header doesn't first appear without
  // its badge.
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <QVWishListNumber /> }), [navigation]);
  const refresh = useStoreRefresh();
  const lines = useAppSelector((state) => state.ecommerceData.cartData?.items) ?? [];
  // This counts units, not lines, and the hook also writes the count into the state for the
  // checkout, so it has to run on this screen even where the number isn't shown.
  const hasLines = useUnitsInCart() > 0;
  const products = useProducts(lines.map(({ sku }) => String(sku)));
  // The second argument sums up the cart as text, such as "65:2,66:1", so a new quantity or a
  // removed line gives a different text and calls for a new total. An empty cart counts as 0
  // without a request.
  const total = useReply(
    async () => asReply({}, hasLines ? await readTotal() : 0),
    lines.map(({ item_id, qty }) => `${item_id}:${qty}`).join(),
  );
  // A sign-in can move the shopper to another country, and so the total into another currency.
  useEvent('countryCodeChanged', total.reload);
  const checkout = useCheckout(navigation, total.data);
  // `quantityOf` gives the number for the row in place of `line.qty`, so a step shows at once,
  // before the store has answered.
  const { change, quantityOf, isLocked, isCovered } = useLineChanges();

  // A cart that could not be read may be that of before a sign-in, and "empty" is only said once the store confirms it.
  const reading =
    hasLines && !refresh.failure
      ? { ...products, data: products.data && { rows: products.data } }
      : { ...refresh, data: undefined, failure: refresh.failure ?? (refresh.data?.refusal && {}) };
  // Either reading may be the one that failed, so both are asked again.
  const reload = () => {
    refresh.reload();
    products.reload();
  };

  const isPinned = usePinned();
  // One element with two possible places: fixed below the list when pinned, otherwise the last
  // thing that scrolls with the rows.
  const bar = <BottomBar total={total} onCheckout={checkout.start} />;

  return (
    <View style={styles.screen}>
      <ReplyView
        reply={checkout.isWaiting ? { isLoading: true, reload } : { ...reading, reload }}
        empty={
          <NothingHere picture="ic_big_shop_bag" title={t('noProductInCart')} text={t('browseTheStore')} />
        }
      >
        {({ rows }) => (
          <>
            <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
              {Constants.DRUG_DELIVERY_SERVICE_FEES === 0 && <DeliveryNote />}
              <Text accessibilityRole="header" style={styles.heading}>
                {t('SelectQuantity')}
              </Text>
              {rowsOf(lines, rows).map(({ line, product }) => (
                <CartRow
                  key={line.item_id}
                  line={line}
                  product={product}
                  qty={quantityOf(line)}
                  isLocked={isLocked}
                  onChange={(kind) => change(line, kind)}
                />
              ))}
              {!isPinned && bar}
            </ScrollView>
            {isPinned && bar}
          </>
        )}
      </ReplyView>
      <QVLoader visible={isCovered} />
    </View>
  );
}

/** A line that the store no longer describes is still paid for, and can only be removed where it is listed. */
function rowsOf(lines: EcommerceCartItem[], products: EcommerceProduct[]) {
  // Described lines come first, in the order of the products, then those without a product. With
  // lines B and A and only A described, the result is A with its product, then B with `undefined`.
  return [
    ...products.flatMap((product) => {
      const line = lines.findLast((one) => isSameProduct(one, product));
      // A product whose line has just left the state gives no row, even while the products' answer
      // still lists it.
      return line ? [{ line, product }] : [];
    }),
    ...lines
      .filter((line) => !products.some((product) => isSameProduct(product, line)))
      .map((line) => ({ line, product: undefined })),
  ];
}

function DeliveryNote() {
  const { currency } = useCurrency();
  return (
    <View style={styles.note}>
      <Text
        style={styles.noteText}
      >{`${t('deliveryFeesWillBeZero')} ${FREE_DELIVERY_ABOVE} ${currency}`}</Text>
      <QVImage source="ic_deliveryTruck" tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
    </View>
  );
}

/**
 * The failure is tested first, so the retry is shown even if an earlier total is still there. The
 * amount is already in the user's currency and is only formatted: 12.5 becomes "12.500 JOD".
 */
function BottomBar({ total, onCheckout }: { total: Reading<number>; onCheckout: () => void }) {
  const { currency } = useCurrency();
  // Added to the bar's own 12, to keep the buttons clear of the system's area at the bottom edge:
  // an inset of 34 gives 46.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: 12 + bottom }]}>
      <View style={styles.totalRow}>
        <View style={styles.grows}>
          <Text style={styles.heading}>{t('TotalAmount')}</Text>
          <Text style={styles.tax}>{t('includedTax')}</Text>
        </View>
        {total.failure ? (
          <TextButton label={t('connectionFailedRetry')} onPress={total.reload} />
        ) : total.data ? (
          <Text
            testID="cart_total"
            style={styles.total}
          >{`${Number(total.data).toFixed(3)} ${currency}`}</Text>
        ) : (
          <ActivityIndicator aria-label={t('pleaseWait')} color={themeValue('$primaryColor')} />
        )}
      </View>
      <View style={styles.buttons}>
        <QVButton
          secondary
          label={t('addProductsLbl')}
          onPress={backToProducts}
          containerStyle={styles.button}
        />
        <QVButton label={t('ConfirmationOrder')} onPress={onCheckout} containerStyle={styles.button} />
      </View>
    </View>
  );
}

function backToProducts(): void {
  // The shop's home is aimed at only if it is already in the stack; otherwise the way leads to the
  // stack's first screen.
  if (stackRoutes().some(({ name }) => name === 'QVECommerceHome')) navigate('QVECommerceHome');
  else popToTop();
}

/**
 * The two buttons need at least 130 + 12 + 130 = 272 between the bar's paddings. With less room or
 * long labels the second wraps onto a row of its own, and both grow to the full width.
 */
const styles = createStyles({
  screen: { flex: 1 },
  list: { backgroundColor: '$backGroundColor' },
  rows: { gap: 12, padding: 16 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '$primaryColor',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  noteText: { flex: 1, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  bar: { gap: 12, paddingTop: 12, paddingHorizontal: 16, borderTopWidth: 1, borderColor: '$gray6' },
  totalRow: { minHeight: 48, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  grows: { flex: 1, minWidth: 130 },
  tax: { color: '$gray3', fontSize: '$10n', lineHeight: 20 },
  total: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { flexGrow: 1, minWidth: 130, paddingHorizontal: 8 },
});
