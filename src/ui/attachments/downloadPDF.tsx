import { ActivityIndicator, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/text/Text';
import { openPdf } from './openPdf';

/** `openPdf` behind a waiting dialog, which the member may close meanwhile. A failure is told. */
export async function downloadPDF(path: string, waitingText: string): Promise<void> {
  const headerComponent = <Waiting text={waitingText} />;
  QVAlert.show({ headerComponent, buttons: [{ label: t('close'), action: (close) => close() }] });
  const isOpened = await openPdf(path);
  // Another alert may have taken its place.
  QVAlert.discard((alert) => alert.headerComponent === headerComponent);
  if (!isOpened) QVAlert.show({ title: t('errorOccurred') });
}

function Waiting({ text }: { text: string }) {
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{t('PleaseWait')}</Text>
      <Text style={styles.text}>{text}</Text>
      <ActivityIndicator
        size="large"
        color={themeValue('$primaryColor')}
        accessibilityLabel={t('PleaseWait')}
      />
    </View>
  );
}

const styles = createStyles({
  box: { alignSelf: 'stretch', gap: 12, paddingVertical: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  text: { fontSize: '$12n', lineHeight: 24, color: '$gray2', textAlign: 'center' },
});
