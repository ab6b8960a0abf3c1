import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/QVImage';
import { Cover } from '#/ui/status/Cover';
import { Text } from '#/ui/Text';

/** Covers a payment page that is over, while the server can't say how it has ended. */
export function Unconfirmed({ onRetry }: { onRetry: () => void }) {
  return (
    <Cover accessibilityLiveRegion="polite" style={styles.cover}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <Text style={styles.title}>{t('paymentUnconfirmedTitle')}</Text>
      <Text style={styles.body}>{t('paymentUnconfirmedBody')}</Text>
      <QVButton label={t('paymentCheckAgain')} onPress={onRetry} containerStyle={styles.button} />
    </Cover>
  );
}

const styles = createStyles({
  cover: { gap: 12, padding: 24, backgroundColor: 'white' },
  picture: { width: 88, height: 88 },
  title: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  body: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 12 },
});
