import { ActivityIndicator, View } from 'react-native';

import { addressOf, freshAccessToken } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { within } from '#/core/utils/within';
import { pdfFile } from '#/platform/media/pdfFile';
import { httpFetch } from '#/platform/network/http';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/text/Text';

const DOWNLOAD_TIMEOUT = 60_000;
const SIGNATURE = '%PDF';

/**
 * Downloads a document of the member and hands it to the phone's reader, behind a waiting dialog, which the member may
 * close meanwhile. `path` is what follows the main API's base, with its query. A failure is told.
 */
export async function downloadPDF(path: string, waitingText: string): Promise<void> {
  const session = sessionNumber();
  const headerComponent = <Waiting text={waitingText} />;
  QVAlert.show({ headerComponent, buttons: [{ label: t('close'), action: (close) => close() }] });
  const content = await within(DOWNLOAD_TIMEOUT, download(path)).catch(() => undefined);
  // Another alert may have taken its place.
  QVAlert.discard((alert) => alert.headerComponent === headerComponent);
  try {
    // What arrives after a logout is not for whoever holds the phone now.
    if (!content || session !== sessionNumber()) throw new Error('No document');
    pdfFile.open(fileName(new Date()), content);
  } catch {
    QVAlert.show({ title: t('errorOccurred') });
  }
}

async function download(path: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const token = await freshAccessToken();
  if (!token) return undefined;
  const headers = { Authorization: `Bearer ${token}` };
  const response = await httpFetch(await addressOf({ link: path }), { headers });
  if (response.status !== 200) return undefined;
  const content = new Uint8Array(await response.arrayBuffer());
  return String.fromCharCode(...content.subarray(0, SIGNATURE.length)) === SIGNATURE ? content : undefined;
}

function fileName(now: Date): string {
  return `${Math.floor(now.getTime() + now.getSeconds() / 2)}.pdf`;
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
