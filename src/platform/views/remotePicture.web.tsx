import { StyleSheet, View } from 'react-native';

import type { RemotePictureProps } from './remotePicture';

const covering = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;

/** The usual `Image` asks for its picture three times here, and is drawn again at each stage of the loading. */
export function RemotePicture({ uri, onError, style }: RemotePictureProps) {
  return (
    <View style={[styles.frame, style]}>
      <img key={uri} src={uri} alt="" decoding="async" draggable={false} onError={onError} style={covering} />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
