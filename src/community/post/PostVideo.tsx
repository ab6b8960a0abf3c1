import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useRef, useState } from 'react';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { VideoView, type VideoViewHandle } from '#/platform/views/videoView';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Cover } from '#/ui/status/Cover';

/**
 * A post's video, which fills its place and on a long press the screen. Its player exists only from the first press
 * until its screen is left: a player in every row would exhaust a phone.
 */
export function PostVideo({ url = '' }: { url?: string }) {
  const navigation = use(NavigationContext);
  const player = useRef<VideoViewHandle>(null);
  const [started, setStarted] = useState<'inPlace' | 'fullScreen'>();
  useEffect(() => navigation?.addListener('blur', () => setStarted(undefined)), [navigation]);

  if (!started) {
    return (
      <Pressable
        accessibilityLabel={t('playVideo')}
        onPress={() => setStarted('inPlace')}
        onLongPress={() => setStarted('fullScreen')}
        style={[styles.frame, styles.centred]}
      >
        <QVImage source="ic_playButton2" tintColor="white" style={styles.play} />
      </Pressable>
    );
  }

  const enterFullscreen = () => {
    setStarted('inPlace');
    player.current?.enterFullscreen();
  };
  return (
    <Pressable accessible={false} tabIndex={-1} onLongPress={enterFullscreen} style={styles.frame}>
      <VideoView
        ref={player}
        autoPlay
        fit="cover"
        source={serviceUrl(url)}
        label={t('video')}
        onReady={() => started === 'fullScreen' && enterFullscreen()}
        failedView={(retry) => (
          <Cover style={styles.failed}>
            <TextButton label={t('connectionFailedRetry')} color="white" onPress={retry} />
          </Cover>
        )}
        style={styles.player}
      />
    </Pressable>
  );
}

const styles = createStyles({
  frame: { flex: 1, borderRadius: 10, backgroundColor: 'black', overflow: 'hidden' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  play: { width: 56, height: 56 },
  player: { width: '100%', height: '100%' },
  failed: { backgroundColor: 'black' },
});
