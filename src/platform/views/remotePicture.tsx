import { Image, type ImageStyle, type StyleProp } from 'react-native';

export type RemotePictureProps = { uri: string; onError?: () => void; style?: StyleProp<ImageStyle> };

/** A picture that covers the box of its style, for the rows of long lists. What stands around it gives the label. */
export function RemotePicture({ uri, onError, style }: RemotePictureProps) {
  return <Image source={{ uri }} onError={onError} style={style} />;
}
