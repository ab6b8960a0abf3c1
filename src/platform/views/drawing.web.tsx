import Svg, { Path } from 'react-native-svg';

import type { DrawingProps } from './drawingProps';

export function Drawing({ box, shapes, color, ...view }: DrawingProps) {
  const painted = (paint = 'none') => (paint === 'tint' ? color : paint);
  return (
    <Svg {...view} viewBox={`0 0 ${box.join(' ')}`}>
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
