import { type ReactNode, useState } from 'react';
import { Image, ImageBackground, type ImageProps, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';

type Props = Omit<ImageProps, 'source'> & {
  /** An address, or what `require` gives for a picture of the app. */
  source?: { uri?: string | null } | number;
  /** The picture lies behind the children. */
  background?: boolean;
  children?: ReactNode;
};

/** A picture, or a placeholder when there is none or it has once failed to load. */
export function QVNetworkImage({ source, background, children, onError, ...props }: Props) {
  const [hasFailed, setHasFailed] = useState(false);
  const picture = pictureOf(source);

  if (!picture || hasFailed) {
    return (
      <View style={[styles.placeholder, props.style]}>
        <QVImage source="ic_no_image" tintColor={themeValue('$gray4')} />
      </View>
    );
  }

  const fail: ImageProps['onError'] = (event) => {
    setHasFailed(true);
    onError?.(event);
  };
  if (!background) return <Image {...props} source={picture} onError={fail} />;
  return (
    <ImageBackground {...props} source={picture} onError={fail}>
      {children}
    </ImageBackground>
  );
}

function pictureOf(source: Props['source']): ImageProps['source'] {
  if (typeof source !== 'object') return source;
  if (!source.uri) return undefined;
  // In a browser, a picture of the app has an address too, which is a path and stays as it is.
  return { ...source, uri: serviceUrl(source.uri) };
}

const styles = createStyles({
  placeholder: { alignItems: 'center', justifyContent: 'center', backgroundColor: '$gray7' },
});
