/*
 * Reads the first products of one category and lays them out as a row of small cells, a grid or a
 * row of large cells. The same component serves as one section among many and, with `filterMode`,
 * as the only listing on the screen. That decides where trouble shows: alone, it draws its own
 * failure or empty notice, while among others it draws nothing and passes its retry to the parent
 * through `onFailed`. The title, row and empty notice are exported for use elsewhere.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { ScrollView, View } from 'react-native';

import { navigate } from '#/core/navigation';
import type { EcommerceCategory } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ProductGrid, QVHorizontalLargeProducts, QVHorizontalSmallProducts } from '#/store/products/cells';
import { NothingHere } from '#/store/products/NothingHere';
import { ENABLED, filterGroup, readProducts } from '#/store/products/productQueries';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';

const PAGE_SIZE = '10';
/**
 * Large rows cut the ten products read down to six; the button beside their title leads to the
 * rest.
 */
const LARGE_CELLS = 6;

type Props = {
  item: EcommerceCategory;
  kind: 'small' | 'grid' | 'large';
  /** The category is shown alone. */
  filterMode?: boolean;
  /** Hears how to try again, or nothing once there is no need to. */
  onFailed?: (retry?: () => void) => void;
};

/** One category's first products. Among other sections, one that has none takes no room. */
export function QVECommerceProductsListing({ item, kind, filterMode, onFailed }: Props) {
  // The category and the enabled state sit in separate filter groups, so that a product has to
  // meet both. Two filters within one group would be alternatives.
  const query = {
    ...filterGroup(0, [{ field: 'category_id', value: String(item.id), conditionType: 'eq' }]),
    ...filterGroup(1, [ENABLED]),
    'searchCriteria[pageSize]': PAGE_SIZE,
    'searchCriteria[currentPage]': 1,
  };
  const { data, isLoading, failure, reload } = useReply(() => readProducts(query), item.id, {
    isPublic: true,
  });

  // Reduced to a boolean so that the effect below runs on a change between failed and not failed,
  // and not for each new failure value.
  const hasFailed = failure !== undefined;
  // Reads the latest `onFailed` and `reload` without making them dependencies. The home screen
  // passes a new `onFailed` at each render and sets state in it, so as a dependency it would make
  // the effect and the render call each other without end.
  const tellFailed = useEffectEvent(() => onFailed?.(hasFailed ? reload : undefined));
  // biome-ignore lint/correctness/useExhaustiveDependencies: told at each change of it
  useEffect(() => tellFailed(), [hasFailed]);

  if (isLoading) return <Waiting style={styles.waiting} />;
  // Must come after the loading check, as there are no products yet then. Any products at hand are
  // shown even if `failure` is set.
  if (!data?.length) return filterMode && (failure ? <LoadFailed onRetry={reload} /> : <NoProducts />);

  // Opens the filter screen limited to this category; only large sections offer it.
  const showAll = () => navigate('QVECommerceFilter', { categoryData: item, onlyOneCategoryMood: true });
  return (
    <View>
      <SectionTitle title={t(item.name ?? '')} onMore={kind === 'large' ? showAll : undefined} />
      {kind === 'grid' && <ProductGrid products={data} style={styles.grid} />}
      {kind === 'small' && (
        <ProductRow>
          {data.map((product) => (
            <QVHorizontalSmallProducts key={product.sku} item={product} />
          ))}
        </ProductRow>
      )}
      {kind === 'large' && (
        <ProductRow>
          {data.slice(0, LARGE_CELLS).map((product) => (
            <QVHorizontalLargeProducts key={product.sku} item={product} />
          ))}
        </ProductRow>
      )}
    </View>
  );
}

/**
 * Also stands in on the home screen when there are no categories at all.
 */
export function NoProducts() {
  return <NothingHere picture="ic_gray_shopping_bag" title={t('noProductsAvailable')} />;
}

/**
 * An empty title leaves out the header text, so that screen readers meet no blank heading; the
 * button depends on `onMore` alone.
 */
export function SectionTitle({ title, onMore }: { title: string; onMore?: () => void }) {
  return (
    <View style={styles.titleRow}>
      {title !== '' && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      {onMore && <TextButton label={t('ShowMoreNew')} onPress={onMore} />}
    </View>
  );
}

/**
 * The padding is on the content and not on the scroll view, so cells can scroll to the very edge
 * of the screen.
 */
export function ProductRow({ children }: { children: ReactNode }) {
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {children}
    </ScrollView>
  );
}

const styles = createStyles({
  waiting: { height: 160, justifyContent: 'center' },
  titleRow: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 12,
    paddingStart: 16,
    paddingEnd: 8,
  },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  grid: { paddingHorizontal: 16 },
  row: { gap: 12, paddingHorizontal: 16 },
});
