import { pushScreen } from '#/core/navigation';
import { deployment } from '#/core/settings/deployment';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { languageCode } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';

/** Opens the video that shows how the app is used. */
export function QVGuidePlayer() {
  const play = () => {
    const ids = pregnancyValue(deployment.pregnancyGuideVideoIds, deployment.guideVideoIds);
    pushScreen('QVVideoPlayer', { videoUrl: deployment.videoEmbedAddress + ids[languageCode()] });
  };
  const tint = themeValue('$primaryColor');
  return (
    <Pressable
      testID="guide_video"
      accessibilityLabel={`${t('video')}, ${t('guideTab')}`}
      onPress={play}
      style={({ pressed }) => [styles.banner, pressed && styles.pressed]}
    >
      <QVImage source="help_placeholder_img" tintColor={tint} style={styles.picture} />
      <QVImage source="help_play" tintColor={tint} style={styles.play} />
    </Pressable>
  );
}

const styles = createStyles({
  banner: {
    height: 200,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '$componentBackground',
  },
  pressed: { opacity: 0.8 },
  picture: { width: 360, height: 200 },
  play: { position: 'absolute', width: 70, height: 70 },
});
