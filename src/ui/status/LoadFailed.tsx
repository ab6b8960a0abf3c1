import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';

type Props = {
  /** Why, where a server has said so. */
  text?: string;
  onRetry: () => void;
};

/** What stands in the place of content that could not be loaded. */
export function LoadFailed({ text = t('connectionFailedError'), onRetry }: Props) {
  return (
    <View style={styles.column}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <AnnouncedText style={styles.text}>{text}</AnnouncedText>
      <QVButton secondary oldStyle label={t('connectionFailedRetry')} onPress={onRetry} />
    </View>
  );
}

const styles = createStyles({
  column: { alignItems: 'center', gap: 16, padding: 24 },
  picture: { width: 64, height: 64 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
