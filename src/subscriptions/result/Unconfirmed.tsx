import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Cover } from '#/ui/status/Cover';
import { AnnouncedText } from '#/ui/text/announcements';

const READS_EVERY = 5000;

type Props = {
  /** Reads the member again, without a word. */
  onRead: () => void;
  onRetry: () => void;
};

/** While nobody can say whether a payment has gone through. It is looked for meanwhile, also after a visit to the bank's app. */
export function Unconfirmed({ onRead, onRetry }: Props) {
  const read = useEffectEvent(onRead);
  useEffect(() => {
    const timer = setInterval(() => read(), READS_EVERY);
    const subscription = AppState.addEventListener('change', (state) => state === 'active' && read());
    return () => {
      clearInterval(timer);
      subscription.remove();
    };
  }, []);

  return (
    <Cover style={styles.cover}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <AnnouncedText style={styles.title}>{t('paymentUnconfirmedTitle')}</AnnouncedText>
      <AnnouncedText style={styles.body}>{t('paymentLookedFor')}</AnnouncedText>
      <QVButton label={t('paymentCheckAgain')} onPress={onRetry} containerStyle={styles.button} />
      <ContactWhatsApp />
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
