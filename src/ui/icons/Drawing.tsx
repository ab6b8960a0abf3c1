import type { ColorValue, DimensionValue } from 'react-native';
import Svg, { Path, type PathProps, type SvgProps } from 'react-native-svg';

import { themeValue } from '#/core/styles';
import type { ColorVariable } from '#/core/theme';
import type { Glyph, Icon } from './registry';

type Shape = {
  d: string;
  /** "tint" is the icon's colour; any other colour stays as it is. */
  fill?: string;
  stroke?: string;
  width?: number;
  evenOdd?: true;
  opacity?: number;
  matrix?: PathProps['transform'];
};

export type DrawingProps = Omit<SvgProps, 'width' | 'height'> & {
  icon: Icon;
  tintColor?: ColorValue;
  width: DimensionValue;
  height: DimensionValue;
};

/** An icon in a box of the given size, centred in it and never distorted. */
export function Drawing({ icon, tintColor, width, height, style, ...others }: DrawingProps) {
  const { box, shapes } = shapesOf(icon.glyph);
  const color = icon.fixed || !tintColor ? ownColor(icon) : tintColor;
  const painted = (paint = 'none') => (paint === 'tint' ? color : paint);
  return (
    <Svg
      {...others}
      width={width as SvgProps['width']}
      height={height as SvgProps['height']}
      viewBox={`0 0 ${box.join(' ')}`}
      style={[style, { width, height }]}
    >
      {shapes.map((shape) => (
        <Path
          key={`${shape.d}${shape.matrix}`}
          d={shape.d}
          fill={painted(shape.fill)}
          fillRule={shape.evenOdd && 'evenodd'}
          stroke={painted(shape.stroke)}
          strokeWidth={shape.width}
          strokeLinecap="round"
          strokeLinejoin="round"
          opacity={shape.opacity}
          transform={shape.matrix}
        />
      ))}
    </Svg>
  );
}

function ownColor({ color }: Icon): string {
  return color.startsWith('$') ? themeValue(color as ColorVariable) : color;
}

/** Read when the first icon is shown, so that the start of the app does not pay for it. */
function shapesOf(glyph: Glyph): { box: [number, number]; shapes: Shape[] } {
  return require('./generated/glyphs.json')[glyph];
}
