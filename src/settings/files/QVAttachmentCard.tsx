import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { fullImageLink } from '#/core/links/addresses';
import type { Attachment } from '#/core/records/attachments';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { attachmentName, isPdf } from '#/ui/attachments/attachmentRecords';
import { Pressable } from '#/ui/buttons/Pressable';
import { RoundMark } from '#/ui/choices/RoundMark';
import { QVImage } from '#/ui/icons/QVImage';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { QVImageLoader } from './QVImageLoader';

/** Of the window. */
export const CARD_WIDTH = 13 / 30;
const CARD_HEIGHT = 0.24375;

type Props = {
  item: Attachment;
  selectMode?: boolean;
  isSelected?: boolean;
  onOpen?: (item: Attachment) => void;
};

const pictureAt = (path = '') => ({ uri: serviceUrl(fullImageLink(path)) });

/** One of the member's medical files. */
export function QVAttachmentCard({ item, selectMode = false, isSelected = false, onOpen }: Props) {
  const { width, height } = useWindowDimensions();
  const isDocument = isPdf(item);
  const [isLoading, setIsLoading] = useState(!isDocument);
  const name = attachmentName(item);

  return (
    <Pressable
      accessibilityRole={selectMode ? 'checkbox' : 'button'}
      accessibilityLabel={isDocument ? undefined : name || t('medicalFiles')}
      aria-checked={selectMode ? isSelected : undefined}
      onPress={() => onOpen?.(item)}
      style={({ pressed }) => [
        styles.card,
        { width: width * CARD_WIDTH, [isDocument ? 'minHeight' : 'height']: height * CARD_HEIGHT },
        isSelected && styles.selected,
        pressed && styles.pressed,
      ]}
    >
      {isDocument ? (
        <View style={styles.document}>
          <QVImage source="ic-pdf" style={{ size: 48 }} />
          <Text numberOfLines={2} ellipsizeMode="middle" style={styles.name}>
            {name}
          </Text>
          {item.size ? <Text style={styles.size}>{leftToRight(`${item.size} mb`)}</Text> : null}
        </View>
      ) : (
        <QVImageLoader
          thumbnailSource={pictureAt(item.thumbFileUrl || item.fileUrl)}
          source={pictureAt(item.fileUrl)}
          resizeMode="cover"
          onLoadEnd={() => setIsLoading(false)}
          style={styles.picture}
        />
      )}
      {selectMode && (!isLoading || isSelected) && (
        <View style={[styles.mark, !isSelected && styles.faint]}>
          <RoundMark selected={isSelected} icon="ic_gray_check" size={26} color={themeValue('$gray3')} />
        </View>
      )}
    </Pressable>
  );
}

const styles = createStyles({
  card: { alignSelf: 'center', overflow: 'hidden', borderRadius: 16, borderWidth: 1, borderColor: '$gray6' },
  selected: { borderColor: '$primaryColor' },
  pressed: { opacity: 0.7 },
  picture: { flex: 1 },
  document: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 12,
    backgroundColor: '$gray8',
  },
  name: { fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  size: { color: '$gray3', fontSize: '$10n', lineHeight: 18 },
  mark: { position: 'absolute', top: 10, start: 10 },
  faint: { opacity: 0.8 },
});
