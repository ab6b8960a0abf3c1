/*
 * Sorts a video address by `videoSource` and either plays it in a web view or replaces itself with
 * the screen for files or web pages. The player is mounted only while the screen has focus, so
 * losing focus ends playback.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { WebView } from '#/platform/views/webView';
import { Cover } from '#/ui/status/Cover';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Spinner } from '#/ui/status/Spinner';
import { videoSource } from './videoSource';

/** Plays a video of the online service, at once. Files and other pages go on to their own screens. */
export function QVVideoPlayer({ navigation, route }: ScreenProps<{ videoUrl: string }>) {
  // The player's box is half the window high and keeps that height while the web view is absent,
  // so the layout doesn't jump.
  const { height } = useWindowDimensions();
  // A doctor may call above it.
  const isInView = useIsFocused();
  const { kind, url } = videoSource(route.params.videoUrl);

  // `replace` keeps this screen out of the history; with a push, going back would land here and be
  // sent on again. `videoSource` returns a new object on each render, so the effect depends on its
  // two strings, which compare by value.
  useEffect(() => {
    if (kind === 'page') navigation.replace('QVWebView', { url });
    if (kind === 'file') navigation.replace('QVVPlayer', { videoUrl: url });
  }, [navigation, kind, url]);

  return (
    <View style={styles.screen}>
      <View style={{ height: height / 2 }}>
        {kind === 'online' && isInView && (
          <WebView
            playsVideo
            url={url}
            title={t('video')}
            style={styles.player}
            loadingView={
              <Cover style={styles.white}>
                <Spinner />
              </Cover>
            }
            failedView={(retry) => (
              <Cover style={styles.white}>
                <LoadFailed onRetry={retry} />
              </Cover>
            )}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: 'white' },
  player: { width: '100%', height: '100%', backgroundColor: 'black' },
  white: { backgroundColor: 'white' },
});
