import { type StyleProp, View, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';

type Props = {
  /** The share that is still to go: 1 draws an empty bar, 0 a full one. */
  progress: number;
  /** Replaces the look of the track as a whole. */
  customStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  progressStyle?: StyleProp<ViewStyle>;
};

/** Shows how far a sequence has come, from the left in both languages. */
export function QVProgressBar({ progress, customStyle, containerStyle, progressStyle }: Props) {
  const done = (1 - progress) * 100;
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('progressSoFar')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(done)}
      style={[customStyle ?? [styles.track, isRTL() && styles.fromLeft], containerStyle]}
    >
      <View style={[styles.filled, { width: `${done}%` }, progressStyle]} />
    </View>
  );
}

const styles = createStyles({
  track: {
    height: 7,
    flexDirection: 'row',
    marginHorizontal: 20,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: '$gray6',
  },
  fromLeft: { flexDirection: 'row-reverse' },
  filled: { height: '100%', overflow: 'hidden', backgroundColor: '$blue6' },
});
