/*
 * Draws a picture over a grey ground and, when `playIcon` is given, a shaded layer with that icon
 * on top. All of it is hidden from screen readers, so the element around it has to say what the
 * picture shows.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { RemotePicture } from '#/platform/views/remotePicture';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Cover } from '#/ui/status/Cover';

/**
 * `style` has to give the place its size, because the picture is laid out absolutely and adds no
 * height of its own.
 */
type Props = { url?: string | null; playIcon?: IconName; style: StyleProp<ViewStyle> };

/** A picture cropped to its place, which stays grey without one. A video's has the play icon. */
export function ContentPicture({ url, playIcon, style }: Props) {
  return (
    <View aria-hidden style={[styles.ground, style]}>
      {url ? <RemotePicture uri={serviceUrl(url)} style={StyleSheet.absoluteFill} /> : null}
      {playIcon && (
        <Cover style={styles.shade}>
          <QVImage source={playIcon} tintColor="white" style={styles.play} />
        </Cover>
      )}
    </View>
  );
}

const styles = createStyles({
  ground: { overflow: 'hidden', backgroundColor: '#EEEEEE' },
  shade: { backgroundColor: 'rgba(23, 23, 37, 0.35)' },
  play: { width: 60, height: 60 },
});
