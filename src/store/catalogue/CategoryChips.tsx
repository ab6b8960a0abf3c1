/*
 * Draws a horizontal strip of category chips, led by one that stands for all categories. The strip
 * keeps no choice of its own: `chosen` comes from the parent, and a press only reports through
 * `onChoose`. One function draws both sorts of chip, the leading one being the call without a
 * category.
 */
import { Image, ScrollView, View } from 'react-native';
import type { EcommerceCategory } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { storePicture } from '#/store/products/productRules';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  categories: EcommerceCategory[];
  /** Without one, all categories are shown. */
  chosen?: EcommerceCategory;
  /**
   * Called without a category when the chip for all is pressed, and also when the pressed chip is
   * already the chosen one.
   */
  onChoose: (category?: EcommerceCategory) => void;
};

export function CategoryChips({ categories, chosen, onChoose }: Props) {
  const width = useGrown(68);
  // Passed straight to `map`, which also hands over the index and the array. A second parameter
  // added here would receive the index.
  const chip = (category?: EcommerceCategory) => {
    // With nothing chosen both sides are undefined for the leading chip, so that one is marked.
    // With category 5 chosen, only the chip with id 5 is.
    const isChosen = category?.id === chosen?.id;
    const tint = isChosen ? 'white' : themeValue('$primaryColor');
    // May hold a line break for the two-line label; the accessibility label puts a space in place
    // of the first one.
    const name = t(category?.name ?? 'allCategories');
    return (
      <Pressable
        key={category?.id}
        accessibilityRole="tab"
        accessibilityLabel={name.replace('\n', ' ')}
        aria-selected={isChosen}
        onPress={() => onChoose(category)}
        style={({ pressed }) => [styles.chip, { width }, pressed && styles.pressed]}
      >
        <View style={[styles.disc, isChosen && styles.chosenDisc]}>
          {category?.image ? (
            <Image source={{ uri: storePicture(category.image) }} tintColor={tint} style={styles.icon} />
          ) : (
            <QVImage source="ic_categorys" tintColor={tint} style={{ size: 26 }} />
          )}
        </View>
        <Text numberOfLines={2} style={[styles.name, isChosen && styles.chosenName]}>
          {name}
        </Text>
      </Pressable>
    );
  };

  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.strip}>
      <View accessibilityRole="tablist" style={styles.chips}>
        {chip()}
        {categories.map(chip)}
      </View>
    </ScrollView>
  );
}

const styles = createStyles({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { flexDirection: 'row', gap: 10, paddingTop: 4, paddingHorizontal: 10 },
  chip: { alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.7 },
  disc: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 28,
    backgroundColor: 'white',
  },
  chosenDisc: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  icon: { width: 32, height: 32 },
  name: { color: '$gray2', fontSize: '$10n', lineHeight: 19, textAlign: 'center' },
  chosenName: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
