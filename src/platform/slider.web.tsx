import type { SliderProps } from './slider';

export type { SliderProps } from './slider';

export function Slider(props: SliderProps) {
  const { value, minimumValue, maximumValue, step, onValue, label, testID } = props;
  return (
    <input
      type="range"
      data-testid={testID}
      aria-label={label}
      value={value}
      min={minimumValue}
      max={maximumValue}
      step={step || 'any'}
      onChange={(event) => onValue(Number(event.target.value))}
      onPointerUp={(event) => onValue(Number(event.currentTarget.value))}
      style={{ width: '100%', height: 44, margin: 0, accentColor: props.thumbColor }}
    />
  );
}
