/*
 * Draws a card for a wrapping grid, with an icon above a title and a count. Three values settle
 * its width together: it starts at `flexBasis`, grows with its row, and stops at `maxWidth`, so a
 * card alone in the last row does not stretch across it.
 */
import { useWindowDimensions, View } from 'react-native';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/** Beside and between the two cards of a row. */
const MARGINS = 52;

type Props = { image: IconName; title: string; subTitle: string; onPress: () => void };

export function QVSmallDaleelCard({ image, title, subTitle, onPress }: Props) {
  // The margins of 52 are the grid's padding of 18 on both sides and its gap of 16, both set in
  // `QVNewDaleelIndex`, so they have to change together.
  const { width } = useWindowDimensions();
  const flexBasis = useGrown(110);
  // In a window 360 wide the limit is (360 - 52) / 2 = 154. If `flexBasis` were 170, the limit
  // would rise to 170 and not cut the card below its basis.
  return (
    <Pressable
      testID={title}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        { flexBasis, maxWidth: Math.max(flexBasis, (width - MARGINS) / 2) },
        isPregnancyApp() && styles.outlined,
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.tile}>
        <QVImage
          source={image}
          tintColor={themeValue(pregnancyValue('$secondaryColor', '$primaryColor'))}
          style={styles.icon}
        />
      </View>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.count}>{subTitle}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  card: { flexGrow: 1, padding: 16, borderRadius: 16, backgroundColor: 'white' },
  outlined: { borderWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.7 },
  tile: {
    alignSelf: 'flex-start',
    marginBottom: 12,
    padding: 8,
    borderRadius: 14,
    backgroundColor: '$componentBackground',
  },
  icon: { width: 40, height: 40 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  // Keeps its line while the number is not known.
  count: { minHeight: 24, color: '$gray3', fontSize: '$11n', lineHeight: 24 },
});
