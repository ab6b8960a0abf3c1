import { StyleSheet } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import type { MapProps } from './mapViewProps';

export const isMapMovable: boolean = false;

/** A browser has no map: where a screen draws one all the same, some streets stand for it. */
export function MapView(_props: MapProps) {
  return (
    <Svg
      aria-hidden
      width="100%"
      height="100%"
      viewBox="0 0 400 400"
      preserveAspectRatio="xMidYMid slice"
      style={StyleSheet.absoluteFill}
    >
      <Rect width="400" height="400" fill="#EEF0EA" />
      <Path d="M20 140h80v50H20zM290 215h90v60h-90z" fill="#CFE6C4" />
      <Path d="M0 130h400M0 200h400M0 285h400M110 0v400M280 0v400" stroke="white" strokeWidth="8" />
      <Path d="M0 260 400 140" stroke="#F8DFA0" strokeWidth="11" />
    </Svg>
  );
}
