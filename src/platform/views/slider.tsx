import PhoneSlider from '@react-native-community/slider';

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
  return (
    <PhoneSlider
      {...range}
      tapToSeek
      onValueChange={onValue}
      onSlidingComplete={onValue}
      accessibilityLabel={label}
      minimumTrackTintColor={color}
      maximumTrackTintColor={trackColor}
      thumbTintColor={thumbColor}
      thumbSize={THUMB_SIZE}
      style={{ height: 44 }}
    />
  );
}
