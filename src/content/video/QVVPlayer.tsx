/*
 * Shows one video file, filling the screen, from the address in the route's parameters. It exists
 * only while the screen has focus: losing focus removes the player, and coming back mounts a new
 * one that starts by itself. The built-in controls are off, so the covers for the stopped and
 * failed states offer the only buttons, wired to the `play` and `retry` functions that `VideoView`
 * hands them.
 */
import { useIsFocused } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { serviceUrl } from '#/platform/network/http';
import { VideoView } from '#/platform/views/videoView';
import { IconButton } from '#/ui/buttons/IconButton';
import { Cover } from '#/ui/status/Cover';
import { LoadFailed } from '#/ui/status/LoadFailed';

/** Plays a video file over the whole screen, at once. */
export function QVVPlayer({ route }: ScreenProps<{ videoUrl: string }>) {
  // A doctor may call above it.
  if (!useIsFocused()) return null;
  return (
    <VideoView
      autoPlay
      controls={false}
      fit="fill"
      source={serviceUrl(route.params.videoUrl)}
      label={t('video')}
      style={styles.player}
      stoppedView={(play) => (
        <Cover style={styles.shade}>
          <IconButton
            icon="ic_play_circle"
            label={t('playVideo')}
            size={72}
            tintColor="white"
            onPress={play}
          />
        </Cover>
      )}
      failedView={(retry) => (
        <Cover style={styles.white}>
          <LoadFailed onRetry={retry} />
        </Cover>
      )}
    />
  );
}

const styles = StyleSheet.create({
  player: { flex: 1, width: '100%', minHeight: 0, backgroundColor: 'black' },
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  white: { backgroundColor: 'white' },
});
