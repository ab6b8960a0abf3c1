import { type ReactNode, useState } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  title?: string;
  /** HTML, or a view that is shown as it is. */
  value?: ReactNode;
  /** The place among all sections that such a page can have. Section 0 is always open. */
  index?: number;
  onLinkPress?: (event: GestureResponderEvent, href: string) => void;
};

/** One section of a reference page. It has room below it, but none at its sides. */
export function QVTermExpandableRow({ title, value, index, onLinkPress }: Props) {
  const [expanded, setExpanded] = useState(false);

  const isText = typeof value === 'string';
  const content = isText ? (
    <QVHtmlView
      html={value}
      ignoredTags={['img', 'video']}
      onLinkPress={onLinkPress}
      widths="100%"
      fontStyle={styles.text}
    />
  ) : (
    value
  );

  if (index === 0) {
    return (
      <View style={styles.first}>
        {title ? (
          <Text accessibilityRole="header" style={styles.firstTitle}>
            {title}
          </Text>
        ) : null}
        {content}
      </View>
    );
  }
  if (!title) return null;
  return (
    <View style={styles.section}>
      <Pressable
        accessibilityLabel={title}
        aria-expanded={expanded}
        onPress={() => setExpanded(!expanded)}
        style={({ pressed }) => [styles.heading, pressed && styles.pressed]}
      >
        <Text style={styles.title}>{title}</Text>
        <QVImage
          source={expanded ? 'ic_expand_arrow_up' : 'ic_arrow_down2'}
          tintColor={themeValue('$primaryColor')}
          style={styles.arrow}
        />
      </Pressable>
      {expanded &&
        (isText ? (
          // A screen reader reads the text and its links, and closes the section by its heading.
          <Pressable accessible={false} tabIndex={-1} onPress={() => setExpanded(false)} style={styles.body}>
            {content}
          </Pressable>
        ) : (
          <View style={styles.body}>{content}</View>
        ))}
    </View>
  );
}

const styles = createStyles({
  first: { gap: 8, marginBottom: 16 },
  firstTitle: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  section: {
    marginBottom: 12,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
    backgroundColor: 'white',
  },
  heading: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    backgroundColor: '$gray8',
  },
  pressed: { backgroundColor: '$gray7' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  arrow: { width: 20, height: 20 },
  body: { padding: 12 },
  text: { fontSize: '$14n', lineHeight: 28 },
});
