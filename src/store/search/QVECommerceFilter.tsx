import { useEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';

import { getBrandsList } from '#/core/endpoints';
import type { EcommerceCategory } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { BothBadges } from '#/store/products/headerBadges';
import { asReply } from '#/store/products/productQueries';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { TitleBar } from '#/ui/frame/TitleBar';
import { useReply } from '#/ui/hooks/useReply';
import { useBackButton } from '#/ui/overlays/backButton';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { FilterPanel, type Panel } from './FilterPanel';
import { FilterStrip, FilterTags } from './FilterStrip';
import { SearchResults } from './SearchResults';
import { type Choice, tagsOf } from './searchChoice';

const TYPING_PAUSE_MS = 1000;

type Params = { categoryData?: EcommerceCategory; onlyOneCategoryMood?: boolean };

async function readBrands() {
  const answer = await getBrandsList({});
  // The store's list begins with a blank option, which stands for "no brand".
  return asReply(answer, Array.isArray(answer) ? answer.filter((brand) => brand?.value) : undefined);
}

/** Searches the whole store, or one category of it. */
export function QVECommerceFilter({ navigation, route }: ScreenProps<Params>) {
  const category = route.params?.onlyOneCategoryMood ? route.params.categoryData : undefined;
  const brands = useReply(readBrands, '', { isPublic: true });

  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const [panel, setPanel] = useState<Panel>();
  const [choice, setChoice] = useState<Choice>({
    categories: category ? [{ label: category.name, value: String(category.id) }] : [],
    brands: [],
  });
  // The results follow the choice when no panel lies over them.
  const [applied, setApplied] = useState(choice);
  const [wasNarrowed, setWasNarrowed] = useState(category !== undefined);
  if (!panel && applied !== choice) {
    setApplied(choice);
    setWasNarrowed(true);
  }

  useEffect(() => {
    const timer = setTimeout(() => setKeyword(typed), TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [typed]);

  const closePanel = () => setPanel(undefined);
  useBackButton(panel !== undefined, closePanel);

  const hasResults = wasNarrowed || typed !== '';
  const tags = tagsOf(applied, category !== undefined);
  return (
    <View style={styles.screen}>
      <TitleBar
        title={t(category?.name ?? 'searchTab')}
        start={navigationBack(() => navigation.goBack())}
        end={<BothBadges />}
      />
      <QVSearchBar3
        testID="product_search"
        autoFocus={!category}
        placeholder={category ? `${t('search_in')} ${t(category.name)}` : t('EcommeceSearchTitle')}
        onChangeText={(text) => {
          setTyped(text);
          // The first letter does not wait.
          if (!hasResults) setKeyword(text);
        }}
        onFocus={closePanel}
        styleButton={styles.search}
      />
      <FilterStrip
        panels={category ? ['main', 'trademark'] : ['main', 'trademark', 'category']}
        open={panel}
        onPress={(pressed) => {
          Keyboard.dismiss();
          setPanel(pressed === panel ? undefined : pressed);
        }}
      />
      <View style={styles.screen}>
        <View aria-hidden={panel !== undefined} style={styles.screen}>
          <FilterTags tags={tags} onChange={setChoice} />
          {hasResults && (
            <SearchResults
              key={JSON.stringify([keyword, applied])}
              keyword={keyword}
              choice={applied}
              showsCount={tags.length > 0}
            />
          )}
        </View>
        {panel && (
          <FilterPanel
            key={panel}
            panel={panel}
            keyword={keyword}
            brands={brands}
            choice={choice}
            onChange={setChoice}
            onClose={closePanel}
          />
        )}
      </View>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  search: { marginTop: 12, marginHorizontal: 16 },
});
