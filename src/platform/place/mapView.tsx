import { useImperativeHandle, useRef } from 'react';
import { Platform, StyleSheet } from 'react-native';
import PhoneMap from 'react-native-maps';

import type { Position } from '#/platform/place/positionAnswer';
import type { MapProps } from './mapViewProps';

const MOVE_MS = Platform.OS === 'android' ? 1500 : 0;

export const isMapMovable: boolean = true;

const around = ({ latitude, longitude }: Position) => ({
  latitude,
  longitude,
  latitudeDelta: 0.012,
  longitudeDelta: 0.01,
});

export function MapView({ ref, start, color, isFixed, onReady, onPhonePosition, onDrag, onRest }: MapProps) {
  const map = useRef<PhoneMap>(null);
  useImperativeHandle(ref, () => ({
    moveTo: (position) => map.current?.animateToRegion(around(position), MOVE_MS),
  }));

  return (
    <PhoneMap
      ref={map}
      testID="map"
      style={StyleSheet.absoluteFill}
      initialRegion={start && around(start)}
      showsUserLocation
      showsMyLocationButton={false}
      showsPointsOfInterests={false}
      showsCompass={false}
      toolbarEnabled={false}
      rotateEnabled={false}
      pitchEnabled={false}
      scrollEnabled={!isFixed}
      zoomEnabled={!isFixed}
      loadingEnabled
      loadingIndicatorColor={color}
      onMapReady={onReady}
      onPanDrag={onDrag}
      // The maps of iOS do not always report a drag.
      onTouchMove={onDrag}
      onUserLocationChange={({ nativeEvent: { coordinate } }) => coordinate && onPhonePosition?.(coordinate)}
      onRegionChangeComplete={({ latitude, longitude }) => onRest?.({ latitude, longitude })}
    />
  );
}
