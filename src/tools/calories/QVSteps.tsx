import { Fragment } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';

/** How far a questionnaire has come. `index` counts from 1. */
export function QVSteps({ index, count }: { index: number; count: number }) {
  const steps = Array.from({ length: count }, (_, place) => place + 1);
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`${index} / ${count}`}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={index}
      style={styles.row}
    >
      {steps.map((step) => (
        <Fragment key={step}>
          {step > 1 && <View style={[styles.line, step <= index && styles.reached]} />}
          {step < index && <DoneCircle />}
          {step === index && <SelectedCircle />}
          {step > index && <UnSelectedCircle />}
        </Fragment>
      ))}
    </View>
  );
}

const DoneCircle = () => (
  <View style={[styles.circle, styles.reached]}>
    <QVImage source="ic_check5" tintColor="white" style={styles.check} />
  </View>
);

const SelectedCircle = () => (
  <View style={[styles.circle, styles.reached]}>
    <View style={[styles.dot, styles.whiteDot]} />
  </View>
);

const UnSelectedCircle = () => (
  <View style={[styles.circle, styles.ahead]}>
    <View style={styles.dot} />
  </View>
);

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center' },
  line: { flex: 1, height: 2, backgroundColor: '$gray7' },
  circle: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  reached: { backgroundColor: '$primaryColor' },
  ahead: { borderWidth: 1.5, borderColor: '$gray7', backgroundColor: '$gray8' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '$gray5' },
  whiteDot: { backgroundColor: 'white' },
  check: { width: 14, height: 14 },
});
