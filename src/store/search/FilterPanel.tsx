import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { getCategoriesList } from '#/core/endpoints';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { asReply } from '#/store/products/productQueries';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { type Reading, useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { PriceWindow } from './PriceWindow';
import { type Choice, isAmong, type Option, type Sort, sorts, toggled } from './searchChoice';

/** Sorting, brands, categories. */
export type Panel = 'main' | 'trademark' | 'category';

type Choosing = { choice: Choice; onChange: (choice: Choice) => void };
type Props = Choosing & { panel: Panel; keyword: string; brands: Reading<Option[]>; onClose: () => void };

/** Lies over the results, which stay as they are until it closes. */
export function FilterPanel({ panel, keyword, brands, onClose, ...choosing }: Props) {
  const { choice, onChange } = choosing;
  const height = useWindowDimensions().height / 2;
  return (
    <View style={StyleSheet.absoluteFill}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={onClose}
        style={[StyleSheet.absoluteFill, styles.backdrop]}
      />
      <View style={[styles.sheet, panel !== 'main' && { height }]}>
        {panel === 'main' &&
          (Object.keys(sorts) as Sort[]).map((sort) => (
            <Row
              key={sort}
              kind="radio"
              label={t(sort)}
              isChosen={sort === choice.sort}
              onPress={() => onChange({ ...choice, sort })}
            />
          ))}
        {panel === 'main' && (
          <PriceWindow
            keyword={keyword}
            choice={choice}
            onChange={(price) => onChange({ ...choice, price })}
          />
        )}
        {panel === 'trademark' && <Brands brands={brands} {...choosing} />}
        {panel === 'category' && <Categories {...choosing} />}
        <QVButton label={t('cdmFilter')} onPress={onClose} containerStyle={styles.button} />
      </View>
    </View>
  );
}

function Brands({ brands, ...choosing }: Choosing & { brands: Reading<Option[]> }) {
  const [search, setSearch] = useState('');
  const data = brands.data?.filter(({ label }) => matchesTyped(label, search));
  return (
    <>
      <QVSearchBar3
        testID="brand_search"
        placeholder={t('brandSearchHint')}
        onChangeText={setSearch}
        styleButton={styles.search}
      />
      <Options list="brands" options={{ ...brands, data }} {...choosing} />
    </>
  );
}

async function readCategories() {
  const answer = await getCategoriesList({});
  const options = answer.children_data?.map(({ id, name }) => ({ label: name, value: String(id) }));
  return asReply(answer, options);
}

function Categories(choosing: Choosing) {
  const options = useReply(readCategories);
  return <Options list="categories" options={options} {...choosing} />;
}

type OptionsProps = Choosing & { list: 'categories' | 'brands'; options: Reading<Option[]> };

function Options({ list, options, choice, onChange }: OptionsProps) {
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.options}>
      <ReplyView reply={options} empty={<QVNoResult smallStyle title={t('noResultTitle')} />}>
        {(rows) =>
          rows.map((option) => (
            <Row
              key={option.value}
              kind="checkbox"
              label={t(option.label)}
              isChosen={isAmong(choice[list], option)}
              onPress={() => onChange(toggled(choice, list, option))}
            />
          ))
        }
      </ReplyView>
    </ScrollView>
  );
}

type RowProps = { kind: 'radio' | 'checkbox'; label: string; isChosen: boolean; onPress: () => void };

function Row({ kind, label, isChosen, onPress }: RowProps) {
  return (
    <Pressable
      accessibilityRole={kind}
      accessibilityLabel={label}
      aria-checked={isChosen}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={[styles.label, isChosen && styles.chosen]}>{label}</Text>
      {isChosen && <QVImage source="ic_tick" tintColor={themeValue('$primaryColor')} style={{ size: 20 }} />}
    </Pressable>
  );
}

const styles = createStyles({
  backdrop: { backgroundColor: 'rgba(23, 23, 37, 0.45)' },
  sheet: {
    maxHeight: '100%',
    borderBottomStartRadius: 20,
    borderBottomEndRadius: 20,
    backgroundColor: 'white',
  },
  search: { marginTop: 12, marginBottom: 4, marginHorizontal: 16 },
  options: { flexGrow: 1 },
  row: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: '$gray7',
  },
  pressed: { opacity: 0.6 },
  label: { flex: 1, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  chosen: { color: '$gray1', fontFamily: '$fontBoldNew' },
  button: { marginHorizontal: 16, marginVertical: 12 },
});
