import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { AnnouncedText } from '#/ui/text/announcements';

/** Stands between a search field and the rows that were found before. */
export function SearchFailed({ onRetry }: { onRetry: () => void }) {
  return (
    <View style={styles.row}>
      <AnnouncedText accessibilityRole="alert" style={styles.text}>
        {t('searchFailed')}
      </AnnouncedText>
      <QVButton secondary oldStyle label={t('connectionFailedRetry')} onPress={onRetry} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  text: { flex: 1, color: '$gray2', fontSize: '$13n', lineHeight: 22 },
});
