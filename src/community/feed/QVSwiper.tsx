import { Pressable, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { type ListId, pisTabs } from './lists';

type Props = { selected: ListId; onSelect: (id: ListId) => void; isEnabled: boolean };

/** The strip that chooses one of the community's lists. */
export function QVSwiper({ selected, onSelect, isEnabled }: Props) {
  return (
    <View accessibilityRole="tablist" style={styles.strip}>
      {pisTabs.map(({ id, label, icon }, place) => {
        const isSelected = id === selected;
        return (
          <Pressable
            key={id}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => isEnabled && onSelect(id)}
            style={[styles.tab, isSelected && styles.selectedTab]}
          >
            <QVImage
              source={icon}
              tintColor={themeValue(isSelected ? '$primaryColor' : '$gray3')}
              style={styles.icon}
            />
            <Text testID={`tab${place}`} style={[styles.label, isSelected && styles.selectedLabel]}>
              {t(label)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = createStyles({
  strip: { flexDirection: 'row', paddingHorizontal: 12, borderBottomWidth: 1, borderColor: '$gray6' },
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderBottomWidth: 3,
    borderColor: 'transparent',
  },
  selectedTab: { borderColor: '$primaryColor' },
  icon: { width: 18, height: 18 },
  label: { flexShrink: 1, color: '$gray3', fontSize: '$12n' },
  selectedLabel: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
});
