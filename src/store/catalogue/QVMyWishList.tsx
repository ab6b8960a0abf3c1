/*
 * Shows the products of the customer's wish list as a grid. The skus come from the wish list in
 * the store, useProducts turns them into products, and ReplyView draws its reply, or the heart
 * picture when there is nothing to list.
 */
import { useLayoutEffect } from 'react';
import { ScrollView } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useStoreRefresh } from '#/store/cart/storeRefresh';
import { ProductGrid } from '#/store/products/cells';
import { QVCartNumber } from '#/store/products/headerBadges';
import { NothingHere } from '#/store/products/NothingHere';
import { useProducts } from '#/store/products/productQueries';
import { ReplyView } from '#/ui/status/ReplyView';

export function QVMyWishList({ navigation }: ScreenProps) {
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <QVCartNumber /> }), [navigation]);
  const refresh = useStoreRefresh();
  const wishList = useAppSelector((state) => state.ecommerceData.customerWishList);
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const skus = wishList?.items?.map(({ sku }) => String(sku)) ?? [];
  const products = useProducts(skus);

  // Without skus the products' reply is not used. A member whose list is missing from the state
  // gets an empty object as the failure, which is truthy, so that an unread list does not pass for
  // an empty one. A guest, or a member with no entries, has neither data nor failure.
  const withoutEntries = { ...refresh, data: undefined, failure: isMember && !wishList ? {} : undefined };
  return (
    <ReplyView
      reply={skus.length > 0 ? products : withoutEntries}
      empty={<NothingHere picture="ic_heart_broken" title={t('emptyWish')} text={t('browseTheStore')} />}
    >
      {(list) => (
        <ScrollView>
          <ProductGrid products={list} fromWishList style={styles.grid} />
        </ScrollView>
      )}
    </ReplyView>
  );
}

const styles = createStyles({ grid: { padding: 16, paddingBottom: 40 } });
