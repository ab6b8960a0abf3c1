import { ScrollView, type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props<Id> = {
  /** A count shows beside its label from 1 on. */
  tabs: readonly { id: Id; label: string; icon?: IconName; count?: number; testID?: string }[];
  selected?: Id;
  /** Also told of a press on the selected tab. */
  onSelect: (id: Id) => void;
  /** Tabs that don't fit scroll sideways, and their labels keep to one line. */
  scrolls?: boolean;
  /** Of the bar under the selected tab. */
  color?: string;
  hasShortBar?: boolean;
  /** The selected label is dark without one. */
  labelColor?: string;
  style?: StyleProp<ViewStyle>;
};

/** More would leave a page no room. */
const MOST_LINES = 4;

/** A row of tabs, with a bar under the selected one. */
export function Tabs<Id extends number | string>(props: Props<Id>) {
  const { tabs, selected, onSelect, hasShortBar, style } = props;
  const { color = themeValue('$primaryColor'), labelColor = themeValue('$gray1') } = props;
  const { fontScale } = useWindowDimensions();
  // In large texts a row has room for one or two, and nothing shows that there are others beyond the edge.
  const wraps = fontScale > 1 && tabs.length <= MOST_LINES;
  const scrolls = !wraps && (props.scrolls || fontScale > 1);

  const row = tabs.map(({ id, label, icon, count = 0, testID }) => (
    <Pressable
      key={id}
      testID={testID}
      accessibilityRole="tab"
      accessibilityLabel={count > 0 ? `${label}, ${count}` : label}
      aria-selected={id === selected}
      onPress={() => onSelect(id)}
      style={({ pressed }) => [
        styles.tab,
        !scrolls && !wraps && (tabs.length === 2 ? styles.half : styles.fitted),
        pressed && styles.pressed,
      ]}
    >
      {icon && (
        <QVImage
          source={icon}
          tintColor={id === selected ? labelColor : themeValue('$gray3')}
          style={styles.icon}
        />
      )}
      <Text style={[styles.label, id === selected && [styles.bold, { color: labelColor }]]}>{label}</Text>
      {count > 0 && (
        <View style={styles.counter}>
          <Text style={styles.count}>{count}</Text>
        </View>
      )}
      {id === selected && (
        <View style={styles.foot}>
          <View style={[styles.bar, hasShortBar && styles.shortBar, { backgroundColor: color }]} />
        </View>
      )}
    </Pressable>
  ));

  if (!scrolls) {
    return (
      <View accessibilityRole="tablist" style={[styles.strip, styles.row, wraps && styles.wrapped, style]}>
        {row}
      </View>
    );
  }
  return (
    <ScrollView
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.strip, style]}
      contentContainerStyle={styles.scrollingRow}
    >
      {row}
    </ScrollView>
  );
}

const styles = createStyles({
  strip: {
    flexGrow: 0,
    flexShrink: 0,
    borderBottomWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  row: { flexDirection: 'row' },
  wrapped: { flexWrap: 'wrap' },
  scrollingRow: { flexGrow: 1, paddingHorizontal: 8 },
  tab: {
    flexGrow: 1,
    minWidth: 48,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  half: { flexBasis: 0 },
  fitted: { flexShrink: 1, paddingHorizontal: 6 },
  pressed: { opacity: 0.6 },
  icon: { width: 18, height: 18 },
  label: { flexShrink: 1, color: '$gray3', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  bold: { fontFamily: '$fontBoldNew' },
  counter: { minWidth: 20, paddingHorizontal: 5, borderRadius: 10, backgroundColor: '$gray6' },
  count: { fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20, textAlign: 'center' },
  foot: { position: 'absolute', start: 0, end: 0, bottom: 0, alignItems: 'center' },
  bar: { width: '100%', height: 3 },
  shortBar: { width: 48, borderRadius: 1.5 },
});
