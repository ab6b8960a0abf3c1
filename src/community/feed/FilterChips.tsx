import { ScrollView } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { type ActivityFilter, activityFilters } from './lists';

type Props = { selected: ActivityFilter; onSelect: (id: ActivityFilter) => void };

export function FilterChips({ selected, onSelect }: Props) {
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.chips}>
      {activityFilters.map(({ id, label }) => (
        <Pressable
          key={id}
          testID={`activityFilter${id}`}
          accessibilityRole="radio"
          aria-checked={id === selected}
          onPress={() => onSelect(id)}
          style={[styles.chip, id === selected && styles.selectedChip]}
        >
          <Text style={[styles.label, id === selected && styles.selectedLabel]}>{t(label)}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = createStyles({
  chips: { gap: 8, paddingHorizontal: 20, paddingVertical: 12 },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
    backgroundColor: '$gray7',
  },
  selectedChip: { backgroundColor: '$primaryColor' },
  label: { color: '$gray2', fontSize: '$12n' },
  selectedLabel: { color: 'white', fontFamily: '$fontBoldNew' },
});
