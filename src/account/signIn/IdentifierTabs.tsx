import { Pressable, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/Text';

/** What an account is known by. */
export type Identifier = 'mobile' | 'email';

type Props = { selected: Identifier; onSelect: (identifier: Identifier) => void };

export function IdentifierTabs({ selected, onSelect }: Props) {
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {(['mobile', 'email'] as const).map((tab) => {
        const label = t(tab === 'mobile' ? 'mobileNumber' : 'email');
        return (
          <Pressable
            key={tab}
            testID={`tab_${tab}`}
            accessibilityRole="tab"
            accessibilityLabel={label}
            aria-selected={tab === selected}
            onPress={() => onSelect(tab)}
            style={({ pressed }) => [
              styles.tab,
              tab === selected && styles.selectedTab,
              pressed && styles.pressed,
            ]}
          >
            <Text accessible={false} style={[styles.tabLabel, tab === selected && styles.selectedLabel]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = createStyles({
  tabs: { flexDirection: 'row', marginBottom: 20 },
  tab: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderColor: '$gray6',
  },
  selectedTab: { borderColor: '$primaryColor' },
  tabLabel: { color: '$gray3', fontSize: '$14n', textAlign: 'center' },
  selectedLabel: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
  pressed: { opacity: 0.6 },
});
