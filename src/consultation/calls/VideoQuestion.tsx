import { ScrollView, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { CallButton } from './CallButton';

/**
 * Who has asked for a written chat may not be dressed for a picture, and the chat opens by itself: so a video is
 * accepted first, as a call is.
 */
export function VideoQuestion({ onAnswer }: { onAnswer: (isSeen: boolean) => void }) {
  return (
    <ScrollView style={styles.view} contentContainerStyle={styles.content}>
      <AnnouncedText style={styles.text}>{t('doctorWaitsInVideo')}</AnnouncedText>
      <View style={styles.answers}>
        <CallButton
          testID="video_with_camera"
          look="accept"
          icon="ic_video_camera_on"
          label={t('joinWithCamera')}
          onPress={() => onAnswer(true)}
        />
        <CallButton
          testID="video_by_voice"
          look="accept"
          icon="ic_mic_mute_off"
          label={t('joinByVoice')}
          onPress={() => onAnswer(false)}
        />
      </View>
      {/* Some have chosen to write because they are deaf, or can't talk aloud at home. */}
      <Text style={styles.text}>{t('writeForCamera')}</Text>
    </ScrollView>
  );
}

const styles = createStyles({
  view: { flex: 1, backgroundColor: '$gray1' },
  content: { flexGrow: 1, justifyContent: 'center', gap: 32, padding: 16 },
  text: { color: 'white', fontSize: '$16n', lineHeight: 30, textAlign: 'center' },
  answers: { flexDirection: 'row', justifyContent: 'space-evenly' },
});
