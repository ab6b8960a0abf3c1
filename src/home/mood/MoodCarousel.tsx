import { useWindowDimensions, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { SnapList } from '#/ui/lists/SnapList';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { homeEmojisData, type Mood } from './moods';

const CELL_SHARE = 0.43;

/** The moods side by side. The one in the middle is the chosen one. */
export function MoodCarousel({ mood, onChange }: { mood: Mood; onChange: (mood: Mood) => void }) {
  const { width } = useWindowDimensions();
  return (
    <View style={styles.carousel}>
      <SnapList
        items={homeEmojisData}
        index={mood.index}
        onChange={(index) => onChange(homeEmojisData[index] ?? mood)}
        slideWidth={width * CELL_SHARE}
        neighbourScale={1}
        labelOf={({ labelKey }) => t(labelKey)}
        renderItem={({ index, imgKey, labelKey }) =>
          index === mood.index ? (
            <View key="chosen" style={styles.cell}>
              <QVImage source={imgKey} style={{ size: 130 }} />
              <AnnouncedText testID="current_mood" style={styles.chosenName}>
                {t(labelKey)}
              </AnnouncedText>
            </View>
          ) : (
            <View key="other" aria-hidden style={[styles.cell, styles.faint]}>
              <QVImage source={imgKey} style={{ size: 60 }} />
              <Text style={styles.name}>{t(labelKey)}</Text>
            </View>
          )
        }
      />
      <View aria-hidden style={styles.dots}>
        {homeEmojisData.map(({ index }) => (
          <View key={index} style={[styles.dot, index === mood.index && styles.litDot]} />
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  carousel: { gap: 24 },
  cell: { minHeight: 190, alignItems: 'center', justifyContent: 'center', gap: 12 },
  faint: { opacity: 0.6 },
  chosenName: { fontFamily: '$fontBoldNew', fontSize: 26, lineHeight: 40, textAlign: 'center' },
  name: { fontSize: 16, lineHeight: 24, textAlign: 'center' },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8 },
  dot: { width: 9, height: 9, borderRadius: 5, backgroundColor: '$gray5' },
  litDot: { backgroundColor: '$primaryColor' },
});
