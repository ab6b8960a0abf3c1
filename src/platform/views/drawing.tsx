import { type ColorValue, Platform, processColor } from 'react-native';
// The package's entry loads each of its hundred parts.
import RNSVGSvgAndroid from 'react-native-svg/src/fabric/AndroidSvgViewNativeComponent';
import RNSVGSvgIOS from 'react-native-svg/src/fabric/IOSSvgViewNativeComponent';
import RNSVGPath from 'react-native-svg/src/fabric/PathNativeComponent';

import type { DrawingProps } from './drawingProps';

const Canvas = Platform.OS === 'android' ? RNSVGSvgAndroid : RNSVGSvgIOS;
/** As the native views count them. */
const COLOR = 0;
const EVEN_ODD = 0;
const ROUND = 1;

/** Gives the native views what they need: the package's own components cost a first screen an eighth of its time. */
export function Drawing({ box: [vbWidth, vbHeight], shapes, color, ...view }: DrawingProps) {
  const brush = (paint?: string) =>
    paint
      ? { type: COLOR, payload: processColor(paint === 'tint' ? color : paint) as ColorValue }
      : undefined;
  return (
    <Canvas {...view} vbWidth={vbWidth} vbHeight={vbHeight} align="xMidYMid">
      {shapes.map((shape, place) => (
        <RNSVGPath
          // biome-ignore lint/suspicious/noArrayIndexKey: the shapes of a glyph never change places.
          key={place}
          d={shape.d}
          fill={brush(shape.fill)}
          fillRule={shape.evenOdd && EVEN_ODD}
          stroke={brush(shape.stroke)}
          strokeWidth={shape.width}
          strokeLinecap={ROUND}
          strokeLinejoin={ROUND}
          opacity={shape.opacity}
          matrix={shape.matrix}
        />
      ))}
    </Canvas>
  );
}
