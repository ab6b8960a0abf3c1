import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

/** What a notice says, to a screen reader. */
export const wordsOf = (...lines: (string | undefined)[]) => lines.filter(Boolean).join('. ');

/** Without `lines`, the body shows whole. */
export function NoticeLines({ text, body, lines }: { text?: string; body?: string; lines?: number }) {
  return (
    <View style={styles.texts}>
      {text ? <Text style={styles.title}>{text}</Text> : null}
      {body ? (
        <Text numberOfLines={lines} style={styles.body}>
          {body}
        </Text>
      ) : null}
    </View>
  );
}

export const noticeStyles = createStyles({
  room: { width: '100%', paddingHorizontal: 16 },
  notice: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0 6px 24px rgba(23, 23, 37, 0.16)',
  },
  pressed: { backgroundColor: '$gray8' },
});

const styles = createStyles({
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  body: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
