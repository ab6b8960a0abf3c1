import { Image, Platform, View } from 'react-native';
import { directed, linkIn, plainText } from '#/consultation/chat/messages';
import { openWebAddress } from '#/core/links/openWebAddress';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { type PickedFile, serviceUrl } from '#/platform/network/http';
import { isPdf } from '#/ui/attachments/attachmentRecords';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { LinkText } from '#/ui/text/LinkText';
import { Text } from '#/ui/text/Text';

/** `said` is who has written it and when, which a screen reader says before the content. */
type TextProps = { raw: string; isOwn: boolean; said: string };

export function TextContent({ raw, isOwn, said }: TextProps) {
  const plain = plainText(raw);
  const link = linkIn(plain);
  const { text, direction } = directed(plain);
  // A phone aligns a text by the app's language, a browser by its `dir`.
  const side = Platform.OS !== 'web' && (direction === 'rtl' ? styles.arabic : styles.latin);
  const style = [styles.text, side, isOwn && styles.ownText];
  const bubble = { testID: 'chat_text', dir: direction, accessibilityLabel: `${said}: ${plain}`, style };
  if (!link) return <Text {...bubble}>{text}</Text>;
  return (
    <LinkText
      {...bubble}
      onPress={() => openWebAddress(link)}
      style={[style, isOwn ? styles.ownLink : styles.link]}
    >
      {text}
    </LinkText>
  );
}

type FileProps = { url: string; file?: PickedFile; said: string; onPress: () => void };

export function FileContent({ url, file, said, onPress }: FileProps) {
  const isDocument = isPdf({ fileUrl: url });
  return (
    <Pressable
      testID={isDocument ? 'chat_pdf' : 'chat_photo'}
      accessibilityLabel={`${said}: ${t(isDocument ? 'chatOpenDocument' : 'chatOpenPhoto')}`}
      onPress={onPress}
      style={({ pressed }) => [styles.file, pressed && styles.pressed]}
    >
      {isDocument ? (
        <View style={styles.document}>
          <QVImage source="ic_pdf" tintColor={themeValue('$red4')} style={styles.documentIcon} />
        </View>
      ) : (
        <Image source={{ uri: file?.uri ?? serviceUrl(url) }} resizeMode="cover" style={styles.photo} />
      )}
    </Pressable>
  );
}

type RequestProps = { question: string; said: string; accent: string; onAdd?: () => Promise<void> };

/** The doctor asks for a reading. */
export function RequestContent({ question, said, accent, onAdd }: RequestProps) {
  const [add, isAdding] = useAction(async () => onAdd?.());
  return (
    <>
      <Text accessibilityLabel={`${said}: ${question}`} style={styles.text}>
        {question}
      </Text>
      {onAdd && (
        <QVButton
          removeShadow
          label={t('phr_add_cta_pre')}
          loading={isAdding}
          onPress={add}
          containerStyle={[styles.add, { backgroundColor: accent }]}
          labelStyle={styles.addLabel}
        />
      )}
    </>
  );
}

const styles = createStyles({
  text: { fontSize: '$14n', lineHeight: 24 },
  arabic: { textAlign: '$forceRightAlign', writingDirection: 'rtl' },
  latin: { textAlign: '$forceLeftAlign', writingDirection: 'ltr' },
  ownText: { color: 'white' },
  link: { color: '#2980b9' },
  // Blue can't be read on the colours of the member's own bubbles.
  ownLink: { textDecorationLine: 'underline' },
  file: {
    overflow: 'hidden',
    borderRadius: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    backgroundColor: '$gray7',
  },
  pressed: { opacity: 0.7 },
  document: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  documentIcon: { width: 28, height: 32 },
  photo: { width: 200, height: 200 },
  add: { minHeight: 44, marginTop: 8, marginBottom: 4, paddingVertical: 6, borderRadius: 8 },
  addLabel: { fontSize: '$14n' },
});
