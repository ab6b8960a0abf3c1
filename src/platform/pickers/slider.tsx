import PhoneSlider from '@react-native-community/slider';

import { Adjustable } from './Adjustable';

export type SliderProps = {
  value: number;
  minimumValue: number;
  maximumValue: number;
  step?: number;
  /** Gets each value while the thumb moves, and the last one again when it is let go. */
  onValue: (value: number) => void;
  label?: string;
  testID?: string;
  color: string;
  trackColor: string;
  thumbColor: string;
};

const THUMB_SIZE = 30;

export function Slider({ onValue, label, color, trackColor, thumbColor, ...range }: SliderProps) {
  const { value, minimumValue, maximumValue, step = 1 } = range;
  const turn = (by: number) => {
    const next = Math.min(Math.max(value + by * step, minimumValue), maximumValue);
    if (next === value) return undefined;
    onValue(next);
    return String(next);
  };

  // By itself it would tell its value in percent.
  return (
    <Adjustable label={label} value={value < minimumValue ? undefined : String(value)} turn={turn}>
      <PhoneSlider
        {...range}
        onValueChange={onValue}
        onSlidingComplete={onValue}
        minimumTrackTintColor={color}
        maximumTrackTintColor={trackColor}
        thumbTintColor={thumbColor}
        thumbSize={THUMB_SIZE}
        style={{ height: 44 }}
      />
    </Adjustable>
  );
}
