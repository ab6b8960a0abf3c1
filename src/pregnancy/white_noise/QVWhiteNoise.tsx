import { useEffect } from 'react';
import { Image, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import { getWhiteNoise } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { WhiteNoiseTrack } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';

/** The sounds that help a baby sleep. */
export function QVWhiteNoise() {
  const tracks = useReply(() => getWhiteNoise({ expand: 'audioMedia,imageMedia' }));
  const { bottom } = useSafeAreaInsets();
  useEffect(() => {
    trackEvent('Screen Presented', { page: 'White Noise' });
  }, []);

  return (
    <View style={styles.whole}>
      <ScrollView contentContainerStyle={styles.content}>
        <SectionTitle>{t('whiteNoiseDescription')}</SectionTitle>
        <Text style={styles.text}>{t('whiteNoiseSubTitle')}</Text>
        <ReplyView reply={tracks}>
          {(rows) => (
            <View style={styles.grid}>
              {rows.map((track, place) => (
                <Track key={track.id} testID={`white_noise_${place}`} item={track} />
              ))}
            </View>
          )}
        </ReplyView>
      </ScrollView>
      <View style={[styles.warning, { paddingBottom: bottom + 12 }]}>
        <QVImage
          source="ic_alert_warning_reskin"
          tintColor={themeValue('$primaryColor')}
          style={styles.icon}
        />
        <Text style={[styles.text, styles.whole]}>{t('whiteNoiseWarning')}</Text>
      </View>
    </View>
  );
}

function Track({ item, testID }: { item: WhiteNoiseTrack; testID: string }) {
  const picture = item.imageMedia?.url;
  return (
    <Pressable
      testID={testID}
      onPress={() => navigate('QVWhiteNoisePlayer', { item })}
      style={({ pressed }) => [styles.track, pressed && styles.pressed]}
    >
      {picture ? (
        <Image
          aria-hidden
          source={{ uri: serviceUrl(picture) }}
          resizeMode="contain"
          style={styles.picture}
        />
      ) : (
        <QVImage source="ic_playButton" tintColor={themeValue('$lightPink')} style={styles.picture} />
      )}
      <Text style={styles.title}>{item.title}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  whole: { flex: 1 },
  content: { flexGrow: 1, padding: 16 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 12,
    marginTop: 16,
  },
  track: {
    width: '48%',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
  },
  pressed: { backgroundColor: '$gray8' },
  picture: { width: 96, height: 96 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 12,
    paddingHorizontal: 16,
    backgroundColor: '$componentBackground',
  },
  icon: { width: 24, height: 24 },
});
