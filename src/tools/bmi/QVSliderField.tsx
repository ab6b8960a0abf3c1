/*
 * Joins a number input and a slider for one measure and reports a change in either through
 * `onChange`. Typing leaves the text alone, reports its number and moves the slider; sliding
 * rounds, writes into the field and reports the same number. Both children are driven through
 * refs, so no value is kept here, and judging the range is up to the caller, whose `error` appears
 * below the slider.
 */
import { useRef } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { QVPlainInput, type QVPlainInputHandle } from '#/ui/fields/QVPlainInput';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { Text } from '#/ui/Text';
import { look } from '../ToolPage';

type Props = {
  title: string;
  min: number;
  max: number;
  error?: string;
  testID: string;
  /** Gets what the field shows: NaN when that is no number. */
  onChange: (value: number) => void;
};

/** A number to type or to slide to. */
export function QVSliderField({ title, min, max, error, testID, onChange }: Props) {
  const field = useRef<QVPlainInputHandle>(null);
  const slider = useRef<QVSliderHandle>(null);

  // Typing "9.5" reports 9.5 and puts the slider at 9, since it moves in whole steps. The caller
  // also gets the NaN of an emptied field and has to refuse it.
  const type = (typed: string | number) => {
    const value = Number.parseFloat(convertToEnglishNum(typed));
    onChange(value);
    slider.current?.updateValue(Math.trunc(value));
  };

  // The field and the caller get the same rounded number, so 69.6 shows and counts as 70.
  const slide = (place: number) => {
    // From a lower end of 1.6, every step has a fraction.
    const value = Math.round(place);
    field.current?.set(value);
    onChange(value);
  };

  // Three characters are enough for 175 or 9.5. An empty `error` draws nothing, and a new one is
  // read out politely, after what the screen reader is saying.
  return (
    <View style={look.card}>
      <View style={look.row}>
        <Text style={[look.title, look.grow]}>{title}</Text>
        <QVPlainInput
          ref={field}
          testID={testID}
          accessibilityLabel={title}
          initialValue="0"
          keyboardType="numeric"
          maxLength={3}
          selectTextOnFocus
          onChange={type}
          inputStyle={look.numberField}
        />
      </View>
      <QVSlider
        ref={slider}
        label={title}
        minimumValue={min}
        maximumValue={max}
        step={1}
        onValueChange={slide}
      />
      {error ? (
        <Text accessibilityRole="alert" accessibilityLiveRegion="polite" style={[look.note, styles.error]}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

const styles = createStyles({ error: { color: '$red4' } });
