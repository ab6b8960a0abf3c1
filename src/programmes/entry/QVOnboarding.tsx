import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import { getPatientCategory } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { serviceUrl } from '#/platform/network/http';
import { VideoView } from '#/platform/views/videoView';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { useBlueBar } from '../parts/useBlueBar';
import { openQuestionnaire } from './nextScreen';
import { QVVideoProgressButton } from './QVVideoProgressButton';

/** The programme's introduction, to be watched for a while before one can join. */
export function QVOnboarding({ navigation, route }: ScreenProps<{ phr_id: PhrId }>) {
  const { bottom } = useSafeAreaInsets();
  useBlueBar(navigation);
  const category = useReply(
    () => getPatientCategory({ id: Constants.DIABETES_CATEGORY_ID(), expand: 'videoMedia' }),
    '',
    { onFailure: showAllResponseMessage },
  );
  const video = category.data?.videoMedia?.url;

  // The screen stays in the stack, and must not go on talking under the next one.
  const [wasLeft, setWasLeft] = useState(false);
  useEffect(() => navigation.addListener('blur', () => setWasLeft(true)), [navigation]);

  const join = () => {
    openQuestionnaire(route.params.phr_id);
    trackEvent('CDM predefined questions started', { Platform: device.os });
  };

  return (
    <View style={[styles.screen, { paddingBottom: bottom + 24 }]}>
      <View style={styles.still}>
        <QVImage source="ic_diabetes_icon" tintColor={themeValue('$blue6')} style={{ size: 96 }} />
        <Text accessibilityRole="header" style={styles.title}>
          {t('DiabetesProgram')}
        </Text>
        <Text style={styles.text}>{t('DiabetesProgramSubTitle')}</Text>
      </View>
      {video && !wasLeft ? (
        <VideoView
          source={serviceUrl(video)}
          autoPlay
          muted={Platform.OS === 'web'}
          controls={false}
          fit="fill"
          label={t('video')}
          style={[StyleSheet.absoluteFill, styles.video]}
        />
      ) : null}
      <QVVideoProgressButton label={t('joinUs')} activationTime={20} stopSecond={30} onPress={join} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backgroundBlue' },
  still: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 36, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  video: { width: '100%', height: '100%' },
});
