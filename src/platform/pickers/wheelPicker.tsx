import PhoneWheel from '@quidone/react-native-wheel-picker';
import { type StyleProp, Text, type TextStyle, useWindowDimensions } from 'react-native';

import { Adjustable } from './Adjustable';
import { useTurns } from './turningWheels';

export type WheelItem<Value> = { value: Value; label: string };

export type WheelPickerProps<Value> = {
  items: readonly WheelItem<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  /** What is chosen here, for screen readers. */
  label: string;
  itemHeight?: number;
  visibleItems?: number;
  textStyle?: StyleProp<TextStyle>;
  /** Of the chosen row's text, on a phone. */
  chosenColor?: string;
  /** Draws nothing around the chosen row, for a wheel that stands in a frame. */
  bare?: boolean;
};

/** The phones' own wheels don't grow with their owner's texts at all. */
const MOST_GROWTH = 1.3;

export function WheelPicker<Value>(props: WheelPickerProps<Value>) {
  const {
    items,
    value,
    onChange,
    label,
    itemHeight = 44,
    visibleItems = 5,
    textStyle,
    chosenColor,
    bare,
  } = props;
  const growth = Math.min(useWindowDimensions().fontScale, MOST_GROWTH);
  const position = items.findIndex((item) => item.value === value);
  const turns = useTurns();

  const turn = (by: number) => {
    const next = items[position + by];
    if (next) onChange(next.value);
    return next?.label;
  };

  return (
    <Adjustable label={label} value={items[position]?.label} turn={turn} style={{ flex: 1 }}>
      <PhoneWheel
        data={items}
        value={value}
        onValueChanged={({ item }) => onChange(item.value)}
        _onScrollStart={turns.begin}
        _onScrollEnd={turns.end}
        enableScrollByTapOnItem={items.length > 1}
        itemHeight={itemHeight * growth}
        visibleItemCount={visibleItems}
        renderItem={({ item }) => (
          <Text
            maxFontSizeMultiplier={MOST_GROWTH}
            style={[
              { fontSize: 20, lineHeight: itemHeight, textAlign: 'center' },
              textStyle,
              item.value === value && !!chosenColor && { color: chosenColor },
            ]}
          >
            {item.label}
          </Text>
        )}
        renderOverlay={bare ? null : undefined}
      />
    </Adjustable>
  );
}
