import { Image, View } from 'react-native';

import type { Navigation } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { isPdf } from './attachmentRecords';

type Props = {
  attachment: { file_name?: string; fileUrl?: string; extension?: string };
  navigation: Pick<Navigation, 'push'>;
};

/** A row with one attached file, which opens in the viewer. */
export function QVRenderAttachment({ attachment, navigation }: Props) {
  const { file_name = '', fileUrl = '', extension } = attachment;
  const open = () => {
    QVActionSheet.hide();
    navigation.push('QVAttachmentView', { item: attachment });
  };
  return (
    <Pressable
      accessibilityLabel={file_name}
      onPress={open}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {isPdf({ extension, fileUrl: file_name }) ? (
        <View style={styles.pdf}>
          <QVImage source="ic_pdf" style={styles.pdfIcon} />
        </View>
      ) : (
        <Image source={{ uri: serviceUrl(fileUrl) }} resizeMode="cover" style={styles.picture} />
      )}
      <Text numberOfLines={2} style={styles.name}>
        {file_name}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  row: { minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { opacity: 0.6 },
  pdf: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  pdfIcon: { width: 28, height: 32 },
  picture: { width: 50, height: 50, borderRadius: 8, borderWidth: 1, borderColor: '$gray6' },
  name: { flex: 1, fontSize: '$12n', lineHeight: 24 },
});
