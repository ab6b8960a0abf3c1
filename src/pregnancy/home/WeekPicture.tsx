import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { ContentPicture } from '#/content/shared/ContentPicture';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { FULL_TERM_WEEKS } from '#/pregnancy/shared/weeks';
import { QVMediaViewer } from '#/ui/attachments/QVMediaViewer';
import { Pressable } from '#/ui/buttons/Pressable';
import { ProgressRing } from '#/ui/status/ProgressRing';
import { Text } from '#/ui/text/Text';

/** Of the screen's width. */
const HEIGHT_SHARE = 320 / 411;

type Props = {
  url?: string | null;
  /** Given while another week is on show: a bubble leads back to it. */
  ownWeek?: number;
  onSelect: (week: number) => void;
};

export function WeekPicture({ url, ownWeek, onSelect }: Props) {
  const { width } = useWindowDimensions();
  const [isEnlarged, setIsEnlarged] = useState(false);
  return (
    <View style={styles.frame}>
      <Pressable
        testID="week_picture"
        accessibilityLabel={t('enlargeWeekPicture')}
        disabled={!url}
        onPress={() => setIsEnlarged(true)}
      >
        <ContentPicture url={url} style={[styles.picture, { height: width * HEIGHT_SHARE }]} />
      </Pressable>
      {ownWeek && (
        <Pressable
          testID="own_week"
          accessibilityLabel={`${t('current_pregnancy_week')} ${ownWeek}`}
          onPress={() => onSelect(ownWeek)}
          style={styles.bubble}
        >
          <ProgressRing
            size={44}
            thickness={4}
            share={ownWeek / FULL_TERM_WEEKS}
            color={themeValue('$primaryColor')}
            trackColor={themeValue('$lightPink')}
          >
            <Text maxFontSizeMultiplier={1.2} style={styles.number}>
              {ownWeek}
            </Text>
          </ProgressRing>
        </Pressable>
      )}
      <QVMediaViewer
        showMedia={isEnlarged && url ? { url } : undefined}
        onClose={() => setIsEnlarged(false)}
      />
    </View>
  );
}

const styles = createStyles({
  frame: { marginHorizontal: 16 },
  picture: { borderRadius: 20, backgroundColor: 'rgba(255, 255, 255, 0.2)' },
  bubble: {
    position: 'absolute',
    bottom: 12,
    end: 12,
    padding: 3,
    borderRadius: 25,
    backgroundColor: 'white',
    boxShadow: '0 2px 6px rgba(23, 23, 37, 0.2)',
  },
  number: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
