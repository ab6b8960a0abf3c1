import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';

import type { WheelPickerProps } from './wheelPicker';

export type { WheelItem, WheelPickerProps } from './wheelPicker';

const arrow = encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 12 8"><path d="M1 1l5 5 5-5" fill="none" stroke="#74747C" stroke-width="1.5"/></svg>',
);

const look: CSSProperties = {
  flex: 1,
  minWidth: 0,
  minHeight: 48,
  padding: '0 8px',
  border: '1px solid #E7E7E9',
  borderRadius: 12,
  appearance: 'none',
  background: `white url("data:image/svg+xml,${arrow}") no-repeat center bottom 4px / 10px`,
  color: '#171725',
  textAlign: 'center',
  textAlignLast: 'center',
};

/** A browser has a list for this, which a mouse, a keyboard and a thumb all open. */
export function WheelPicker<Value>(props: WheelPickerProps<Value>) {
  const { items, value, onChange, label, textStyle, bare } = props;
  return (
    <select
      aria-label={label}
      value={items.findIndex((item) => item.value === value)}
      onChange={(event) => {
        const chosen = items[Number(event.target.value)];
        if (chosen) onChange(chosen.value);
      }}
      style={{
        ...look,
        ...(bare && { border: 'none' }),
        ...(StyleSheet.flatten(textStyle) as CSSProperties),
      }}
    >
      {items.map((item, position) => (
        <option key={item.label} value={position}>
          {item.label}
        </option>
      ))}
    </select>
  );
}
