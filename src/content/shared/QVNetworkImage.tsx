import { useState } from 'react';
import { Image, type ImageProps, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';

type Props = Omit<ImageProps, 'source' | 'onError'> & { source: { uri?: string | null } };

/** A picture, or a placeholder when there is none or it has once failed to load. */
export function QVNetworkImage({ source: { uri }, ...props }: Props) {
  const [hasFailed, setHasFailed] = useState(false);
  if (uri && !hasFailed)
    return <Image {...props} source={{ uri: serviceUrl(uri) }} onError={() => setHasFailed(true)} />;
  return (
    <View style={[styles.placeholder, props.style]}>
      <QVImage source="ic_no_image" tintColor={themeValue('$gray4')} />
    </View>
  );
}

const styles = createStyles({
  placeholder: { alignItems: 'center', justifyContent: 'center', backgroundColor: '$gray7' },
});
