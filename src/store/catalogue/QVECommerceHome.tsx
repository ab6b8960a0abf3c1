/*
 * Builds the store's home screen: title bar with badges, a search field that opens the filter
 * screen, category chips and one section of products per category. The categories are read once as
 * a list, and a category's place in it decides the kind of its section. Choosing a chip replaces
 * all sections by that category's products alone. Sections report their failures upwards, so that
 * a single retry below them can serve all.
 */
import { Fragment, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { getCategoriesListCustomApi } from '#/core/endpoints';
import type { EcommerceCategory } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { useStoreRefresh } from '#/store/cart/storeRefresh';
import { BothBadges } from '#/store/products/headerBadges';
import { asReply } from '#/store/products/productQueries';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { Pressable } from '#/ui/buttons/Pressable';
import { TitleBar } from '#/ui/frame/TitleBar';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { CategoryChips } from './CategoryChips';
import { NoProducts, QVECommerceProductsListing } from './QVECommerceProductsListing';

/** The first categories are the shop window: each has a section of its own kind, and no chip. */
const WINDOW = ['small', 'grid'] as const;

/**
 * Only categories without children get a section or a chip; a missing list counts the same as an
 * empty one.
 */
const isLeaf = ({ children_data }: EcommerceCategory) => !children_data?.length;

async function readCategories() {
  const answer = await getCategoriesListCustomApi({});
  return asReply(answer, answer.children_data);
}

/**
 * Chips are cut from the list after the window places, and then need an active leaf. Sections need
 * only a leaf, so an inactive category still gets its section.
 */
export function QVECommerceHome({ navigation }: ScreenProps) {
  useStoreRefresh();
  const categories = useReply(readCategories, '', { isPublic: true });
  // `taps` makes every tap on a chip ask for the products again.
  const [alone, setAlone] = useState<{ category: EcommerceCategory; taps: number }>();
  // Keyed by category id. Several sections may report in one pass, so updates build on the last
  // state; setting from a captured object would lose all but one report.
  const [retries, setRetries] = useState<Record<string, (() => void) | undefined>>({});
  // A section that has recovered, or never failed, leaves its key with undefined, so the values
  // are filtered and the keys not counted.
  const failed = Object.values(retries).filter((retry) => retry !== undefined);
  // Nothing sets it back to true, so an advertisement that failed stays away for as long as this
  // screen is mounted.
  const [showMPU, setShowMPU] = useState(true);

  // `place` is the index in the full list, before leaves are picked: 0 gives small, 1 gives grid,
  // and from 2 on `WINDOW` has no entry, which gives large. A parent category in place 0 thus uses
  // up the small section. The advertisement follows the grid section, and is missing if that
  // category is no leaf.
  const section = (category: EcommerceCategory, place: number) => (
    <Fragment key={category.id}>
      <QVECommerceProductsListing
        item={category}
        kind={WINDOW[place] ?? 'large'}
        onFailed={(retry) => setRetries((last) => ({ ...last, [category.id]: retry }))}
      />
      {WINDOW[place] === 'grid' && showMPU && (
        <QVQelvoraMPU zone_name="eCommerceHomeAd" onFailureFN={() => setShowMPU(false)} style={styles.ad} />
      )}
    </Fragment>
  );

  return (
    <View style={styles.screen}>
      <TitleBar
        title={null}
        start={
          <>
            {navigationBack(() => navigation.goBack())}
            <Text accessibilityRole="header" style={styles.title}>
              {t('shop_tab_label')}
            </Text>
          </>
        }
        end={<BothBadges />}
      />
      <Pressable
        testID="store_search"
        accessibilityLabel={t('EcommeceSearchTitle')}
        onPress={() => navigation.push('QVECommerceFilter')}
        style={[styles.search, isRTL() && styles.iconAtLeft]}
      >
        <QVImage source="ic_search_reskin" tintColor={themeValue('$gray3')} style={{ size: 20 }} />
        <Text style={styles.hint}>{t('EcommeceSearchTitle')}</Text>
      </Pressable>
      <ReplyView reply={categories} empty={<NoProducts />}>
        {(list) => (
          <ScrollView contentContainerStyle={styles.body}>
            <CategoryChips
              categories={list.slice(WINDOW.length).filter((one) => one.is_active && isLeaf(one))}
              chosen={alone?.category}
              onChoose={(category) => setAlone(category && { category, taps: (alone?.taps ?? 0) + 1 })}
            />
            {alone ? (
              <QVECommerceProductsListing key={alone.taps} item={alone.category} kind="grid" filterMode />
            ) : (
              list.map((category, place) => isLeaf(category) && section(category, place))
            )}
            {!alone && failed.length > 0 && (
              <LoadFailed
                onRetry={() => {
                  // Each retry reloads its own section; those that succeed then report undefined,
                  // and the failure notice goes once none is left.
                  for (const retry of failed) retry();
                }}
              />
            )}
          </ScrollView>
        )}
      </ReplyView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  title: { marginStart: 4, color: 'white', fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 28 },
  search: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    marginVertical: 12,
    paddingHorizontal: 18,
    borderRadius: 25,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.1)',
  },
  // As in the search field that it stands for.
  iconAtLeft: { flexDirection: 'row-reverse' },
  hint: { flex: 1, color: '$gray3', fontSize: '$12n', lineHeight: 24 },
  body: { flexGrow: 1, paddingBottom: 40 },
  ad: { marginVertical: 30 },
});
