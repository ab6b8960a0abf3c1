import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';

type Props = { count: number; index: number; color?: string };

/** A short bar for each slide, with the one on show marked. */
export function CarouselIndexView({ count, index, color }: Props) {
  return (
    <View aria-hidden style={styles.row}>
      {[...Array(count).keys()].map((place) => (
        <View
          key={place}
          testID={place === index ? `slide_${place}_shown` : undefined}
          style={[styles.bar, place === index && (color ? { backgroundColor: color } : styles.shown)]}
        />
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  bar: { width: 18, height: 4, borderRadius: 2, backgroundColor: '$gray5' },
  shown: { backgroundColor: '$primaryColor' },
});
