import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';

/** What stands in the place of content that could not be loaded. */
export function LoadFailed({ onRetry }: { onRetry: () => void }) {
  return (
    <View style={styles.column}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <AnnouncedText style={styles.text}>{t('connectionFailedError')}</AnnouncedText>
      <QVButton secondary oldStyle label={t('connectionFailedRetry')} onPress={onRetry} />
    </View>
  );
}

const styles = createStyles({
  column: { alignItems: 'center', gap: 16, padding: 24 },
  picture: { width: 64, height: 64 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
