import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

export function OfflineHint() {
  return (
    <View style={[styles.bar, styles.hint]}>
      <QVImage source="ic_clock" tintColor={themeValue('$gray2')} style={styles.clock} />
      <Text style={styles.barText}>{t('offline_chat_hint')}</Text>
    </View>
  );
}

export function ConnectingBar() {
  return (
    <View style={[styles.bar, styles.connecting]}>
      <AnnouncedText style={[styles.barText, styles.white]}>{t('tryToConnect')}</AnnouncedText>
    </View>
  );
}

type FailedProps = { message: string; onRetry: () => void; onBack: () => void };

/** The consultation could not be read, and there is no chat without it. */
export function ReadFailed({ message, onRetry, onBack }: FailedProps) {
  return (
    <View style={styles.failed}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <AnnouncedText style={styles.message}>{message || t('connectionFailedError')}</AnnouncedText>
      <QVButton label={t('connectionFailedRetry')} onPress={onRetry} />
      <QVButton secondary label={t('back')} onPress={onBack} />
    </View>
  );
}

const styles = createStyles({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  hint: { backgroundColor: '$componentBackground' },
  connecting: { backgroundColor: '$red4' },
  clock: { width: 16, height: 16 },
  barText: { flexShrink: 1, color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  white: { color: 'white' },
  failed: { flex: 1, justifyContent: 'center', gap: 12, padding: 32 },
  picture: { width: 64, height: 64, alignSelf: 'center' },
  message: { marginBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
