import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { copyText } from '#/platform/clipboard';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { Waiting } from '#/ui/status/Waiting';
import { announce, useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = { reference?: string | number; isLoading: boolean; onRetry: () => void };

/** The number under which a bill is paid, or another try at getting one. */
export function Reference({ reference, isLoading, onRetry }: Props) {
  const caption = t('referenceNumberEfawaterkom', '').trim();
  const copy = async () => {
    if (await copyText(String(reference))) announce(t('referenceCopied'));
  };
  useAnnouncement(reference ? `${caption} ${reference}` : '');
  return (
    <View style={styles.box}>
      <Text style={styles.caption}>{caption}</Text>
      {reference ? (
        <View style={styles.row}>
          <Text testID="paymentCode" selectable style={styles.number}>
            {reference}
          </Text>
          <IconButton
            icon="ic_copy"
            label={t('copyReference')}
            tintColor={themeValue('$gray2')}
            onPress={copy}
          />
        </View>
      ) : isLoading ? (
        <Waiting style={styles.row} />
      ) : (
        <QVButton secondary oldStyle label={t('connectionFailedRetry')} onPress={onRetry} />
      )}
    </View>
  );
}

const styles = createStyles({
  box: {
    alignItems: 'center',
    gap: 4,
    marginVertical: 12,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$borderColor',
    backgroundColor: '$tagBackground',
  },
  caption: { color: '$gray2', fontSize: '$13n' },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 4 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$24n', letterSpacing: 1 },
});
