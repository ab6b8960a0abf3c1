import type { ColorValue, DimensionValue } from 'react-native';
import Svg, { Path, type PathProps, type SvgProps } from 'react-native-svg';

import { themeValue } from '#/core/theme/styles';
import type { ColorVariable } from '#/core/theme/theme';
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

type Drawn = { box: [width: number, height: number]; shapes: Shape[] };

export type DrawingProps = Omit<SvgProps, 'width' | 'height'> & {
  icon: Icon;
  tintColor?: ColorValue;
  width: DimensionValue;
  height: DimensionValue;
};

/** An icon in a box of the given size, centred in it and never distorted. */
export function Drawing({ icon, tintColor, width, height, style, ...others }: DrawingProps) {
  const { box, shapes } = drawnGlyph(icon.glyph);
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
      {shapes.map((shape, place) => (
        <Path
          // biome-ignore lint/suspicious/noArrayIndexKey: the shapes of a glyph never change places.
          key={place}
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

const shown = new Map<Glyph, Drawn>();

/** Nothing is read before the first icon is shown, and each glyph only when it is: the start of the app waits for none. */
function drawnGlyph(glyph: Glyph): Drawn {
  const known = shown.get(glyph);
  if (known) return known;
  const drawn: Drawn = JSON.parse(require('./generated/glyphs.json')[glyph]);
  shown.set(glyph, drawn);
  return drawn;
}
