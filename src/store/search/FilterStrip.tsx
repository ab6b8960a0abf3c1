import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import type { Panel } from './FilterPanel';
import type { Choice, Tag } from './searchChoice';

const FIRST_TAGS = 4;
const labels = { main: 'sortResult', trademark: 'searchBrand', category: 'Categories' } as const;

type StripProps = { panels: Panel[]; open?: Panel; onPress: (panel: Panel) => void };

export function FilterStrip({ panels, open, onPress }: StripProps) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.buttons}
    >
      {panels.map((panel) => (
        <Pressable
          key={panel}
          accessibilityLabel={t(labels[panel])}
          aria-expanded={panel === open}
          onPress={() => onPress(panel)}
          style={[styles.button, panel === open && styles.open]}
        >
          <Text style={styles.label}>{t(labels[panel])}</Text>
          <View style={panel === open && styles.turned}>
            <QVImage source="ic_arrow_down_new2" style={{ size: 14 }} />
          </View>
        </Pressable>
      ))}
    </ScrollView>
  );
}

/** What the search is narrowed by. A press takes a tag off. */
export function FilterTags({ tags, onChange }: { tags: Tag[]; onChange: (choice: Choice) => void }) {
  const [expanded, setExpanded] = useState(false);
  const more = t(expanded ? 'seeLess' : 'seeMore');
  return (
    <View style={styles.tags}>
      {(expanded ? tags : tags.slice(0, FIRST_TAGS)).map(({ key, label, without }) => (
        <Pressable
          key={key}
          accessibilityLabel={`${t('delete')}: ${label}`}
          onPress={() => onChange(without)}
          style={styles.touch}
        >
          <View style={styles.tag}>
            <QVImage source="ic_close_popup" tintColor={themeValue('$gray2')} style={{ size: 14 }} />
            <Text style={styles.label}>{label}</Text>
          </View>
        </Pressable>
      ))}
      {tags.length > FIRST_TAGS && (
        <Pressable accessibilityLabel={more} onPress={() => setExpanded(!expanded)} style={styles.touch}>
          <View style={[styles.tag, styles.more]}>
            <Text style={styles.label}>{more}</Text>
            <View style={expanded === isRTL() && styles.turned}>
              <QVImage source="ic_arrow_left_new_one" style={{ size: 14 }} />
            </View>
          </View>
        </Pressable>
      )}
    </View>
  );
}

const styles = createStyles({
  strip: { flexGrow: 0, flexShrink: 0, borderBottomWidth: 1, borderColor: '$gray6' },
  buttons: { flexGrow: 1, gap: 6, paddingHorizontal: 16, paddingVertical: 12 },
  button: {
    minHeight: 44,
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  open: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  turned: { transform: [{ rotate: '180deg' }] },
  label: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, paddingHorizontal: 16 },
  touch: { minHeight: 44, justifyContent: 'flex-end' },
  tag: {
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: '$componentBackground',
  },
  more: { backgroundColor: '$gray7' },
});
