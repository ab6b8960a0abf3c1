/*
 * Lays a picture, two announced texts and one button over a page. It keeps no state and asks the
 * server nothing itself: the button only calls onRetry, and the cover stays until the caller stops
 * drawing it.
 */
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { AnnouncedText } from '#/ui/announcements';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/QVImage';
import { Cover } from '#/ui/status/Cover';

/** Covers a payment page that is over, while the server can't say how it has ended. */
export function Unconfirmed({ onRetry }: { onRetry: () => void }) {
  return (
    <Cover style={styles.cover}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <AnnouncedText style={styles.title}>{t('paymentUnconfirmedTitle')}</AnnouncedText>
      <AnnouncedText style={styles.body}>{t('paymentUnconfirmedBody')}</AnnouncedText>
      <QVButton label={t('paymentCheckAgain')} onPress={onRetry} containerStyle={styles.button} />
    </Cover>
  );
}

/**
 * The white background hides the page underneath, and the button stretches over the full width
 * whatever alignment the cover gives its other children.
 */
const styles = createStyles({
  cover: { gap: 12, padding: 24, backgroundColor: 'white' },
  picture: { width: 88, height: 88 },
  title: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  body: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 12 },
});
