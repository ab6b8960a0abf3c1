import { useState } from 'react';
import { Image, View } from 'react-native';
import type { Attachment } from '#/core/records/attachments';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { askFirst } from '#/ui/overlays/askFirst';
import { Text } from '#/ui/text/Text';
import { attachmentId, attachmentName, isPdf } from './attachmentRecords';

type Props = {
  item: Attachment;
  /** A thumbnail, or a row that says that the file has been uploaded. */
  theme?: 'default' | 'row';
  onOpen?: (item: Attachment) => void;
  /** Follows the user's consent. The cell itself deletes nothing. */
  onDelete?: (item: Attachment) => void;
  /** Of the thumbnail. */
  width?: number;
  height?: number;
};

/** A narrower thumbnail has no room for a document's name. */
const NAMED_FROM = 100;

/** One attached photo or document. */
export function QVAttachmentCell({ item, theme = 'default', ...props }: Props) {
  const { onOpen, onDelete, width = 200, height = 80 } = props;
  const name = attachmentName(item);
  const open = {
    testID: `open_attachment_${attachmentId(item)}`,
    accessibilityLabel: name || t('attachmentTitle'),
    onPress: () => onOpen?.(item),
  } as const;

  if (theme === 'row') {
    const state = t(item.isPendingUpload ? 'fileAttached' : 'askUploadDone');
    return (
      <View style={styles.row}>
        <Pressable
          {...open}
          accessibilityLabel={`${name} ${state}`}
          style={({ pressed }) => [styles.rowContent, pressed && styles.pressed]}
        >
          <View style={styles.preview}>{isPdf(item) ? <PdfIcon /> : <Picture address={item.fileUrl} />}</View>
          <View style={styles.texts}>
            {name !== '' && (
              <Text numberOfLines={1} ellipsizeMode="middle" style={styles.name}>
                {name}
              </Text>
            )}
            <View style={styles.done}>
              <QVImage
                source={pregnancyValue('ic_newCheckPreg', 'ic_radio_checked')}
                style={{ width: 16, height: 16 }}
              />
              <Text style={styles.doneText}>{state}</Text>
            </View>
          </View>
        </Pressable>
        <IconButton
          isField
          testID="confirmRemovingFile"
          icon="ic_delete_reskin"
          label={`${t('delete')} ${name}`}
          tintColor={themeValue('$primaryColor')}
          onPress={() => askToDelete(() => onDelete?.(item))}
        />
      </View>
    );
  }

  const isDocument = isPdf(item);
  return (
    <Pressable
      {...open}
      style={({ pressed }) => [
        styles.thumbnail,
        isDocument && styles.document,
        { width },
        // A name in large letters needs more.
        isDocument ? { minHeight: height } : { height },
        pressed && styles.pressed,
      ]}
    >
      {isDocument ? (
        <>
          <PdfIcon />
          <View style={[styles.texts, width < NAMED_FROM && styles.leftOut]}>
            <Text numberOfLines={2} ellipsizeMode="middle" style={styles.name}>
              {name}
            </Text>
            {item.size ? <Text style={styles.size}>{`${item.size}mb`}</Text> : null}
          </View>
        </>
      ) : (
        <Picture address={item.fileUrl} />
      )}
    </Pressable>
  );
}

function PdfIcon() {
  return <QVImage source="ic-pdf" style={{ width: 32, height: 36 }} />;
}

/** Fills its box. A drawing stands there until the picture has come, and stays when it doesn't. */
function Picture({ address }: { address?: string }) {
  const [loading, setLoading] = useState(true);
  return (
    <>
      {loading && (
        <QVImage source="ic_gallery" tintColor={themeValue('$gray4')} style={{ width: 28, height: 28 }} />
      )}
      <Image
        source={{ uri: address && serviceUrl(address) }}
        resizeMode="cover"
        onLoad={() => setLoading(false)}
        style={styles.picture}
      />
    </>
  );
}

function askToDelete(deleteIt: () => void): void {
  askFirst(
    {
      title: t('attachmentMsgDeleteTitle'),
      body: t('attachmentMsgDeleteBody'),
      yes: t('delete'),
      no: t('cancel'),
    },
    deleteIt,
  );
}

const styles = createStyles({
  pressed: { opacity: 0.6 },
  picture: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: '$12n', lineHeight: 22 },
  thumbnail: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: '$gray7',
  },
  leftOut: { display: 'none' },
  document: {
    flexDirection: 'row',
    gap: 8,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: '$gray5',
    backgroundColor: 'white',
  },
  size: { color: '$gray3', fontSize: '$10n' },
  row: { minHeight: 70, flexDirection: 'row', alignItems: 'center', gap: 4, marginVertical: 6 },
  rowContent: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  preview: {
    width: 70,
    height: 70,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 12,
    borderColor: '$primaryColor',
  },
  done: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  doneText: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
});
