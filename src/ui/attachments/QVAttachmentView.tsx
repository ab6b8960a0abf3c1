import { useEffect, useState } from 'react';
import { Image, View } from 'react-native';
import type { Attachment } from '#/core/records/attachments';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { openPdf, PdfView } from '#/platform/views/pdfView';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { useBackButton } from '#/ui/overlays/backButton';
import { Cover } from '#/ui/status/Cover';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Spinner } from '#/ui/status/Spinner';
import { Text } from '#/ui/text/Text';
import { attachmentName, isPdf } from './attachmentRecords';
import { ZoomView } from './ZoomView';

/** Shows one photo or document on a page of its own. */
export function QVAttachmentView({ navigation, route }: ScreenProps<{ item: Attachment }>) {
  const { item } = route.params;
  useBackButton(true, navigation.goBack);
  return <View style={styles.page}>{isPdf(item) ? <Document item={item} /> : <Photo item={item} />}</View>;
}

function Document({ item }: { item: Attachment }) {
  const { fileUrl = '' } = item;
  useEffect(() => {
    if (!PdfView) openPdf(fileUrl);
  }, [fileUrl]);

  if (PdfView) return <PdfView url={fileUrl} title={attachmentName(item)} />;
  return (
    <View style={styles.middle}>
      <QVImage source="ic-pdf" style={{ width: 64, height: 72 }} />
      <Text style={styles.name}>{attachmentName(item)}</Text>
      <QVButton label={t('show')} onPress={() => openPdf(fileUrl)} />
    </View>
  );
}

function Photo({ item }: { item: Attachment }) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  if (state === 'failed') {
    return (
      <View style={styles.middle}>
        <LoadFailed onRetry={() => setState('loading')} />
      </View>
    );
  }
  return (
    <ZoomView>
      <Image
        accessible
        accessibilityRole="image"
        accessibilityLabel={attachmentName(item) || t('attachmentTitle')}
        source={{ uri: serviceUrl(item.fileUrl ?? '') }}
        resizeMode="contain"
        onLoad={() => setState('shown')}
        onError={() => setState('failed')}
        style={styles.whole}
      />
      {state === 'loading' && (
        <Cover>
          <Spinner />
        </Cover>
      )}
    </ZoomView>
  );
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  whole: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  name: { fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
