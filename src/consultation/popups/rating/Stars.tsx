/*
 * Draws a row of five star icons in two forms: large buttons that report the pressed number, and a
 * small fixed row that shows the number chosen. Neither keeps state; the parent says which star to
 * mark.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';

/**
 * The literal types let the icon names built from these numbers be typed as 'ic_rating1B' and so
 * on, not as plain strings.
 */
const STARS = [1, 2, 3, 4, 5] as const;

/** Five large stars to choose from. The one that was pressed is marked until its reasons have come. */
export function StarChoice({ pressed, onPress }: { pressed?: number; onPress: (stars: number) => void }) {
  return (
    <View style={styles.row}>
      {STARS.map((star) => (
        <Pressable
          key={star}
          testID={`star${star}`}
          accessibilityLabel={t('starsOutOfFive', star)}
          aria-busy={star === pressed}
          onPress={() => onPress(star)}
          style={styles.target}
        >
          <QVImage
            source={`ic_rating${star}B`}
            tintColor={themeValue(star === pressed ? '$primaryColor' : '$gray5')}
            style={styles.large}
          />
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Marks just the star whose number matches: for 4, the fourth gets 'ic_rating4' in the primary
 * colour and the others their grey B icons. The row is one accessible image, so a screen reader
 * gets a single label.
 */
export function ChosenStar({ stars }: { stars: number }) {
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('starsOutOfFive', stars)}
      style={styles.row}
    >
      {STARS.map((star) => (
        <QVImage
          key={star}
          source={star === stars ? `ic_rating${star}` : `ic_rating${star}B`}
          tintColor={themeValue(star === stars ? '$primaryColor' : '$gray5')}
          style={styles.small}
        />
      ))}
    </View>
  );
}

/**
 * Five targets of 56 with four gaps of 4 make the large row 296 wide.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 4 },
  target: { padding: 2 },
  large: { width: 52, height: 52 },
  small: { width: 32, height: 32 },
});
