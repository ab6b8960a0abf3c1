import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { RemotePicture } from '#/platform/views/remotePicture';
import { Pressable } from '#/ui/buttons/Pressable';

type Props = { url?: string; label: string; onPress: () => void; children?: ReactNode };

/** A post's picture, which fills its place. Its children lie over it. */
export function PostPicture({ url, label, onPress, children }: Props) {
  return (
    <Pressable accessibilityLabel={label} onPress={onPress} style={styles.frame}>
      {/* By its key, a reused row never shows its last post's picture while this one loads. */}
      {url ? <RemotePicture key={url} uri={serviceUrl(url)} style={StyleSheet.absoluteFill} /> : null}
      {children}
    </Pressable>
  );
}

const styles = createStyles({
  frame: {
    flex: 1,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 10,
    backgroundColor: '$gray7',
    overflow: 'hidden',
  },
});
