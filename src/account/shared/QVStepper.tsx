import { Dimensions, type StyleProp, View, type ViewStyle } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from '#/ui/icons/QVImage';

type Props = {
  /** The number of steps. */
  count?: number;
  /** The current one, counted from 0. */
  index?: number;
  style?: StyleProp<ViewStyle>;
};

/** How far a form of several steps has come, as a row of dots that runs against the direction of reading. */
export function QVStepper({ count = 0, index = 0, style }: Props) {
  if (count <= 1) return null;
  const reached = Math.min(index + 1, count);
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`${reached} / ${count}`}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={reached}
      style={[styles.row, isRTL() ? styles.fromLeft : styles.fromRight, style]}
    >
      {Array.from({ length: count }, (_, step) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place
        <View key={step} style={styles.step}>
          {step > 0 && <View style={styles.line} />}
          <Dot step={step} index={index} />
        </View>
      ))}
    </View>
  );
}

function Dot({ step, index }: { step: number; index: number }) {
  if (step === index) return <View testID="step_current" style={styles.current} />;
  if (step > index) {
    return (
      <View
        testID="step_ahead"
        style={[styles.ahead, { borderColor: pregnancyValue('#D5B6C7', themeValue('$gray6')) }]}
      />
    );
  }
  return (
    <QVImage
      testID="step_done"
      source={pregnancyValue('ic_radio_checked_new_preg', 'ic_radio_checked')}
      tintColor={themeValue('$primaryColor')}
      style={styles.done}
    />
  );
}

const styles = createStyles({
  row: { flexDirection: 'row-reverse', flexWrap: 'wrap', maxWidth: Dimensions.get('window').width * 0.7 },
  // Both stand at the right edge of the row, with the free points on the left.
  fromRight: { justifyContent: 'flex-start', marginStart: 8 },
  fromLeft: { justifyContent: 'flex-end', marginEnd: 8 },
  step: { flexDirection: 'row-reverse', alignItems: 'center' },
  line: { width: 8, height: 1, backgroundColor: '$primaryColor' },
  ahead: { width: 10, height: 10, borderRadius: 5, borderWidth: 2 },
  current: {
    width: 9,
    height: 9,
    borderRadius: 4.5,
    borderWidth: 2,
    borderColor: '$primaryColor',
    backgroundColor: '#F1F6F4',
  },
  done: { width: 15, height: 15 },
});
