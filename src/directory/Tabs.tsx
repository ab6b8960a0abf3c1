/*
 * Draws a horizontal strip of tabs from the list it is given and reports a press on another tab
 * through onSelect. It keeps no state of its own: the highlight moves when the caller passes the
 * new id back as selected.
 */
import { Pressable, ScrollView } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/Text';

/**
 * Ids are compared with ===, so selected must have the same type as the ids: '3' would not mark
 * the tab 3.
 */
type Props<Id> = { tabs: { id: Id; label: string }[]; selected: Id; onSelect: (id: Id) => void };

/** A row of tabs that scrolls when they don't fit. The selected one takes no press. */
export function Tabs<Id extends number | string>({ tabs, selected, onSelect }: Props<Id>) {
  return (
    <ScrollView
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.row}
    >
      {tabs.map(({ id, label }) => (
        <Pressable
          key={id}
          accessibilityRole="tab"
          accessibilityLabel={label}
          aria-selected={id === selected}
          onPress={() => id !== selected && onSelect(id)}
          style={[styles.tab, id === selected && styles.selectedTab]}
        >
          <Text accessible={false} style={[styles.label, id === selected && styles.selectedLabel]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

/**
 * Both the row and its tabs grow, so a few short tabs share the full width. The strip itself must
 * not grow, or it would take height from the content below it.
 */
const styles = createStyles({
  strip: {
    flexGrow: 0,
    flexShrink: 0,
    borderBottomWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  row: { flexGrow: 1, paddingHorizontal: 8 },
  tab: {
    flexGrow: 1,
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderBottomWidth: 3,
    borderColor: 'transparent',
  },
  selectedTab: { borderColor: '$primaryColor2' },
  label: { color: '$gray3', fontSize: '$12n', textAlign: 'center' },
  selectedLabel: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
