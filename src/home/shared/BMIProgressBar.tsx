/*
 * Draws a coloured bar with the limits above it, the class titles below it and a marker at the
 * result. The marker's place depends on the bar's width, so it appears only after the first layout
 * has stored that width. To a screen reader the whole is one image, named by the rounded result
 * and the title of its class.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { BMI_LIMITS, bmiClass, spotIndicator } from './bmi';

/**
 * The titles are looked up by the number from bmiClass, so their order must follow it. Titles and
 * colours also serve as keys and must not repeat. The spoken result has one decimal, 23.456
 * becoming 23.5, while its class comes from the unrounded value.
 */
type Props = { result: number; titles: string[]; colors: string[] };

/** The four classes of the body mass index side by side, with a marker on the result. */
export function BMIProgressBar({ result, titles, colors }: Props) {
  // Stays 0 until the bar is measured. A bar 320 wide then hands spotIndicator a band width of 80,
  // and the offset it returns counts from the end edge.
  const [width, setWidth] = useState(0);
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${Math.round(result * 10) / 10}, ${titles[bmiClass(result)]}`}
      style={styles.scale}
    >
      <View style={styles.limits}>
        {[...BMI_LIMITS].reverse().map((limit) => (
          <Text key={limit} accessible={false} style={styles.label}>
            {limit}
          </Text>
        ))}
      </View>
      <View onLayout={(event) => setWidth(event.nativeEvent.layout.width)} style={styles.track}>
        <View style={styles.bar}>
          {colors.map((backgroundColor) => (
            <View key={backgroundColor} style={[styles.band, { backgroundColor }]} />
          ))}
        </View>
        {width > 0 && (
          <View style={[styles.place, { end: spotIndicator(result, width / 4) }]}>
            <QVImage source="indicator" style={styles.marker} />
          </View>
        )}
      </View>
      <View style={styles.titles}>
        {titles.map((title) => (
          <Text key={title} accessible={false} maxFontSizeMultiplier={1} style={styles.label}>
            {title}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  scale: { gap: 2 },
  // Half a band at each side puts every number over its boundary.
  limits: { flexDirection: 'row', width: '75%', alignSelf: 'center' },
  track: { height: 24, justifyContent: 'center' },
  bar: { height: 14, flexDirection: 'row', overflow: 'hidden', borderRadius: 7 },
  band: { flex: 1 },
  place: { position: 'absolute', top: 0 },
  marker: { width: 10, height: 24 },
  titles: { flexDirection: 'row' },
  label: { flex: 1, color: '$gray2', fontSize: '$10n', lineHeight: 18, textAlign: 'center' },
});
