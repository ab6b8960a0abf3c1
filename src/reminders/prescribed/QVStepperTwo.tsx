import { type StyleProp, View, type ViewStyle } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  count: number;
  index: number;
  /** One under each mark. */
  names?: readonly string[];
  style?: StyleProp<ViewStyle>;
};

/** How far a pass of several steps has come, in the direction of reading. */
export function QVStepperTwo({ count, index, names = [], style }: Props) {
  if (count <= 1) return null;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`${index + 1} / ${count}`}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={index + 1}
      style={[styles.row, style]}
    >
      {[...Array(count).keys()].map((step) => (
        <View key={step} style={styles.step}>
          <View style={styles.markRow}>
            <View style={[styles.line, step === 0 && styles.unseen]} />
            <Mark step={step} index={index} />
            <View style={[styles.line, step === count - 1 && styles.unseen]} />
          </View>
          <Text
            numberOfLines={1}
            // The current one is the page's title too.
            maxFontSizeMultiplier={1.4}
            style={[styles.name, step < index && styles.doneName, step === index && styles.currentName]}
          >
            {names[step]}
          </Text>
        </View>
      ))}
    </View>
  );
}

function Mark({ step, index }: { step: number; index: number }) {
  if (step === index) return <View style={[styles.ring, styles.current]} />;
  if (step > index)
    return <View style={[styles.ring, { borderColor: pregnancyValue('#D5B6C7', themeValue('$gray5')) }]} />;
  return (
    <QVImage
      source={pregnancyValue('ic_radio_checked_new_preg', 'ic_radio_checked')}
      tintColor={themeValue('$primaryColor')}
      style={{ size: 30 }}
    />
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', justifyContent: 'center' },
  step: { flex: 1, maxWidth: 110 },
  markRow: { height: 30, flexDirection: 'row', alignItems: 'center' },
  line: { flex: 1, height: 1, backgroundColor: '$primaryColor' },
  unseen: { opacity: 0 },
  ring: { width: 21, height: 21, borderWidth: 5, borderRadius: 10.5 },
  current: { borderColor: '$primaryColor', backgroundColor: '#F1F6F4' },
  name: { paddingHorizontal: 4, color: '$gray4', fontSize: '$10n', lineHeight: 22, textAlign: 'center' },
  doneName: { color: '$primaryColor' },
  currentName: { color: '$gray2', fontFamily: '$fontBoldNew' },
});
