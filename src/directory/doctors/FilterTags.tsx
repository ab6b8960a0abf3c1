/*
 * Draws the active filters as a sideways scrolling row of tags; what removing one means is left to
 * the caller's function.
 */
import { ScrollView, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Text } from '#/ui/text/Text';

/**
 * The text also serves as the React key, so two shown tags must not have the same one.
 */
type Tag = { text: string; remove: () => void };

/** What narrows the list, each with a cross that takes it away. */
export function FilterTags({ tags }: { tags: Tag[] }) {
  // An empty text stands for a filter that is not set, which lets callers pass a fixed list of
  // tags.
  const shown = tags.filter(({ text }) => text);
  if (shown.length === 0) return null;
  // A horizontal ScrollView would stretch into the free height of a column; the plain View around
  // it keeps it as tall as its tags.
  return (
    <View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.row}
      >
        {shown.map(({ text, remove }) => (
          <View key={text} style={styles.tag}>
            <Text testID="dr_specialty_filter" style={styles.text}>
              {text}
            </Text>
            <IconButton icon="ic_delete_tag" label={`${t('delete')} ${text}`} size={16} onPress={remove} />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  row: { gap: 8, paddingHorizontal: 16, paddingBottom: 12 },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 16,
    borderWidth: 1,
    borderColor: '$borderColor',
    borderRadius: 23,
    backgroundColor: '$tagBackground',
  },
  text: { fontSize: '$11n' },
});
