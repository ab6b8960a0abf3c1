import { View } from 'react-native';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

export type ToolGroup = 'MyTools' | 'MyChildTools';

type Props = { value: ToolGroup; onChange: (group: ToolGroup) => void };

/** The switch between the mother's tools, under her name, and her children's. */
export function QVActivitiesVCHeader({ value, onChange }: Props) {
  const firstName = useAppSelector((state) => state.loggedUser?.first_name);
  const groups: [ToolGroup, string][] = [
    ['MyTools', firstName || t('myTools')],
    ['MyChildTools', t('profile_list_my_children')],
  ];
  return (
    <View style={styles.row}>
      {groups.map(([group, label]) => (
        <Pressable
          key={group}
          testID={group}
          accessibilityRole="radio"
          aria-checked={group === value}
          onPress={() => onChange(group)}
          style={[styles.button, group === value && styles.chosen]}
        >
          <Text numberOfLines={1} style={[styles.label, group === value && styles.chosenLabel]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row' },
  button: {
    flex: 1,
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderBottomWidth: 3,
    borderColor: '$gray6',
  },
  chosen: { borderColor: '$primaryColor' },
  label: {
    color: '$gray3',
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 26,
    textAlign: 'center',
  },
  chosenLabel: { color: '$primaryColor' },
});
