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

const neighbour: CSSProperties = {
  color: '#74747C',
  textAlign: 'center',
  cursor: 'pointer',
  userSelect: 'none',
};

/**
 * A browser has a list for this, which a mouse, a keyboard and a thumb all open. A wheel with a row height also shows
 * the rows around the chosen one.
 */
export function WheelPicker<Value>(props: WheelPickerProps<Value>) {
  const { items, value, onChange, label, textStyle, bare, itemHeight, visibleItems = 1 } = props;
  const position = items.findIndex((item) => item.value === value);
  const turnTo = (place: number) => {
    const chosen = items[place];
    if (chosen) onChange(chosen.value);
  };
  const text = StyleSheet.flatten(textStyle) as CSSProperties;
  const list = (
    <select
      aria-label={label}
      value={position}
      onChange={(event) => turnTo(Number(event.target.value))}
      style={{ ...look, ...(bare && { border: 'none' }), ...text }}
    >
      {items.map((item, place) => (
        <option key={item.label} value={place}>
          {item.label}
        </option>
      ))}
    </select>
  );
  if (bare || !itemHeight) return list;

  const reach = Math.floor(visibleItems / 2);
  const row = { ...text, ...neighbour, height: itemHeight, lineHeight: `${itemHeight}px` };
  const neighbours = (side: -1 | 1) =>
    Array.from({ length: reach }, (_, step) => {
      const distance = side < 0 ? reach - step : step + 1;
      const place = position + side * distance;
      return (
        <div
          key={distance}
          aria-hidden
          onClick={() => turnTo(place)}
          style={{ ...row, transform: `scale(${1 - distance * 0.15})` }}
        >
          {items[place]?.label}
        </div>
      );
    });
  return (
    <div style={{ flex: 1, minWidth: 0 }}>
      {neighbours(-1)}
      <div style={{ display: 'flex', height: itemHeight }}>{list}</div>
      {neighbours(1)}
    </div>
  );
}
