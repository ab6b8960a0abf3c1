import { type Ref, useImperativeHandle, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Slider } from '#/platform/pickers/slider';

export type QVSliderHandle = {
  /** 0 until the user or the screen sets a value. */
  get(): number;
  /** Leaves the slider where it is when the value lies beyond its ends. Does not call `onValueChange`. */
  updateValue(value: string | number): void;
};

type Props = {
  ref?: Ref<QVSliderHandle>;
  minimumValue: number;
  maximumValue: number;
  /** Gets each value while the thumb moves, and the last one once more when it is let go. */
  onValueChange: (value: number) => void;
  /** What is measured, for screen readers. */
  label?: string;
  testID?: string;
  containerStyle?: StyleProp<ViewStyle>;
};

const MARKS = Array.from({ length: 41 }, (_, place) => place);

/** A whole number to slide to, over a ruler. */
export function QVSlider(props: Props) {
  const { ref, minimumValue, maximumValue, onValueChange, label, testID } = props;
  const [value, setValue] = useState(0);

  useImperativeHandle(ref, () => ({
    get: () => value,
    updateValue(next) {
      const number = Number.parseFloat(String(next)) || minimumValue;
      if (number >= minimumValue && number <= maximumValue) setValue(number);
    },
  }));

  return (
    <View style={[styles.container, props.containerStyle]}>
      <View>
        <Slider
          value={value}
          minimumValue={minimumValue}
          maximumValue={maximumValue}
          step={1}
          label={label}
          testID={testID}
          color={themeValue('$primaryColor')}
          trackColor={themeValue('$gray6')}
          thumbColor={pregnancyValue('#BE4C96', '#00A99D')}
          onValue={(next) => {
            setValue(next);
            onValueChange(next);
          }}
        />
      </View>
      <View style={styles.ruler}>
        {MARKS.map((mark) => (
          <View key={mark} style={[styles.mark, mark % 5 === 0 && styles.longMark]} />
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  container: { margin: 6 },
  // The thumb's middle stands over the first and the last mark at the ends.
  ruler: { height: 16, marginHorizontal: 15, flexDirection: 'row', justifyContent: 'space-between' },
  mark: { width: 1, height: 6, backgroundColor: '$gray5' },
  longMark: { height: 12, backgroundColor: '$gray4' },
});
