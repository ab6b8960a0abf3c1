import type { CSSProperties } from 'react';

import { isRTL } from '#/platform/language';
import type { SliderProps } from './slider';

export type { SliderProps } from './slider';

const track = `height: 4px; border-radius: 2px;
  background: linear-gradient(to ${isRTL() ? 'left' : 'right'},
    var(--color) var(--filled), var(--track-color) var(--filled));`;
const thumb = `appearance: none; width: 30px; height: 30px; border: 0; border-radius: 50%;
  background: var(--thumb-color); box-shadow: 0 1px 4px rgba(23, 23, 37, 0.3);`;
const ring = 'outline: 2px solid #171725; outline-offset: 2px;';

/** The parts of a browser's slider can only be reached by a style sheet, each browser's by a name of its own. */
const sheet = `
.slider { appearance: none; width: 100%; height: 44px; margin: 0; background: none; cursor: pointer; }
.slider:focus { outline: none; }
.slider::-webkit-slider-runnable-track { ${track} }
.slider::-moz-range-track { ${track} }
.slider::-webkit-slider-thumb { ${thumb} margin-top: -13px; }
.slider::-moz-range-thumb { ${thumb} }
.slider:focus-visible::-webkit-slider-thumb { ${ring} }
.slider:focus-visible::-moz-range-thumb { ${ring} }`;

export function Slider(props: SliderProps) {
  const { value, minimumValue, maximumValue, step, onValue, label, testID } = props;
  const filled = (Math.max(value, minimumValue) - minimumValue) / (maximumValue - minimumValue || 1);
  const settings = {
    '--color': props.color,
    '--track-color': props.trackColor,
    '--thumb-color': props.thumbColor,
    '--filled': `${filled * 100}%`,
  } as CSSProperties;
  return (
    <>
      <style href="slider" precedence="default">
        {sheet}
      </style>
      <input
        type="range"
        className="slider"
        data-testid={testID}
        aria-label={label}
        value={value}
        min={minimumValue}
        max={maximumValue}
        step={step || 'any'}
        onChange={(event) => onValue(Number(event.target.value))}
        onPointerUp={(event) => onValue(Number(event.currentTarget.value))}
        style={settings}
      />
    </>
  );
}
