/*
 * Ties a number input and a slider to one quantity and reports a change in either to the caller as
 * a number. The input and the slider hold what they show and are set through refs, so there is no
 * state here. Typing passes through `read`, which yields the text to show and the number to
 * report, and then moves the slider; sliding writes a rounded number into the field. `min` and
 * `max` bound only the slider: a typed number is reported unchecked, and the caller answers with
 * `error`.
 */
import { useRef } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { LONGEST_MEASURE } from '#/phr/shared/measures';
import { QVPlainInput, type QVPlainInputHandle } from '#/ui/fields/QVPlainInput';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { look } from './ToolPage';

/** A typed text as the field is to show it, and its number: NaN when it has none. */
export type Entry = { text: string; value: number };

type Props = {
  title: string;
  /** Stands behind the title in lighter letters. */
  unit?: string;
  min: number;
  max: number;
  initialText?: string;
  /**
   * Lets a caller rewrite the text while it is being typed; the default leaves it as it is.
   */
  read?: (typed: string) => Entry;
  error?: string;
  testID: string;
  onChange: (value: number) => void;
};

/** A number to type or to slide to. */
export function QVSliderField(props: Props) {
  const { title, unit, min, max, initialText = '0', read = readNumber, error, testID, onChange } = props;
  const field = useRef<QVPlainInputHandle>(null);
  const slider = useRef<QVSliderHandle>(null);

  // With the default `read`, "69.6" stays in the field and is reported as 69.6, while the slider
  // goes to 69.
  const type = (typed: string | number) => {
    const { text, value } = read(String(typed));
    field.current?.set(text);
    onChange(value);
    slider.current?.updateValue(Math.trunc(value));
  };

  const slide = (place: number) => {
    // From a lower end of 1.6, every step has a fraction.
    const value = Math.round(place);
    field.current?.set(value);
    onChange(value);
  };

  // The title is no stop of its own for a screen reader, since the input and the slider both carry
  // it as their label.
  return (
    <View style={look.card}>
      <View style={look.row}>
        <Text accessible={false} style={[look.title, look.grow]}>
          {title}
          {unit && <Text style={styles.unit}>{` ${unit}`}</Text>}
        </Text>
        <QVPlainInput
          ref={field}
          testID={testID}
          accessibilityLabel={title}
          initialValue={initialText}
          keyboardType="numeric"
          maxLength={LONGEST_MEASURE}
          selectTextOnFocus
          onChange={type}
          inputStyle={look.numberField}
        />
      </View>
      <QVSlider ref={slider} label={title} minimumValue={min} maximumValue={max} onValueChange={slide} />
      {error ? (
        <AnnouncedText accessibilityRole="alert" style={[look.note, styles.error]}>
          {error}
        </AnnouncedText>
      ) : null}
    </View>
  );
}

/**
 * Digits are converted first because `parseFloat` knows only 0 to 9: "١٧٥" is reported as 175 but
 * stays on show as typed.
 */
const readNumber = (text: string): Entry => ({ text, value: Number.parseFloat(convertToEnglishNum(text)) });

const styles = createStyles({ unit: { fontFamily: '$fontRegularNew' }, error: { color: '$red4' } });
