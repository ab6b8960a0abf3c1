/*
 * Draws a bottom tab bar from the navigator's routes, finding each route's icon and label in the
 * tab list by name. The bar keeps no state of its own: the selected tab comes from the navigation
 * state, and a press sends a jump action whose result redraws the bar. Position decides which item
 * is raised and, in right-to-left layouts, how wide it is, so the order of the routes matters.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { TabActions } from '@react-navigation/native';
import { useWindowDimensions, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import type { Tab } from './tabs';

/**
 * Counted from zero, so the third tab. In the list that pregnancyTabs builds, that is
 * QVCallDoctorTab; a change of order there has to be matched here and in the shares below.
 */
const RAISED = 2;

/** The tabs' shares of the width: the raised one's label is the longest. */
const arabicShares = [1.15, 0.8, 1.4, 1.1, 0.85];
/** Below this width the labels need smaller letters to stay apart. */
const NARROW = 380;

type Props = BottomTabBarProps & { tabs: Tab[] };

/** The pregnancy edition's tabs, the one that offers a doctor raised in their middle. */
export function QVPregnancyBar({ state, navigation, insets, tabs }: Props) {
  const isNarrow = useWindowDimensions().width < NARROW;
  return (
    <View style={styles.behind}>
      <View accessibilityRole="tablist" style={[styles.bar, { paddingBottom: insets.bottom }]}>
        {state.routes.map((route, position) => {
          const tab = tabs.find(({ name }) => name === route.name);
          // A route without an entry draws nothing but still uses up its position, so the tabs
          // after it keep their indices.
          if (!tab) return null;
          const isSelected = position === state.index;
          // Right to left, the raised tab also gets the widest share. On a bar 400 wide, 392
          // remain inside the padding, and 392 × 1.4 / 5.3 is about 104, where equal shares would
          // give 78.
          const isRaised = position === RAISED;
          const color = themeValue(isSelected ? '$primaryColor' : '$gray2');
          const icon = isSelected && tab.selectedIcon ? tab.selectedIcon : tab.icon;
          return (
            <Pressable
              key={route.key}
              accessibilityRole="tab"
              accessibilityLabel={t(tab.label)}
              aria-selected={isSelected}
              onPress={() => {
                if (isSelected) return;
                // The target is the key of this navigator's state, so no other navigator in the
                // tree answers the jump.
                navigation.dispatch({ ...TabActions.jumpTo(route.name), target: state.key });
              }}
              style={({ pressed }) => [
                styles.item,
                { flex: isRTL() ? arabicShares[position] : 1 },
                pressed && styles.pressed,
              ]}
            >
              <View style={isRaised && styles.oval}>
                <QVImage
                  key={icon}
                  source={icon}
                  tintColor={color}
                  style={isRaised ? styles.raisedIcon : styles.icon}
                />
              </View>
              <Text
                testID={`tabbarItem${position}`}
                numberOfLines={1}
                maxFontSizeMultiplier={1.2}
                style={[
                  styles.label,
                  isRaised && styles.raisedLabel,
                  isNarrow && styles.narrowLabel,
                  { color },
                ]}
              >
                {t(tab.label)}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The raised icon of 50 with its padding of 5 makes a circle 60 across. At the default text size
 * its lower edge lies 60 − 6 − 20 − 4 = 30 below the top of the item, so the other 30 stand out
 * above the bar.
 */
const styles = createStyles({
  behind: { backgroundColor: '$backGroundColor' },
  bar: {
    flexDirection: 'row',
    paddingHorizontal: 4,
    borderTopStartRadius: 15,
    borderTopEndRadius: 15,
    backgroundColor: 'white',
    boxShadow: '0 0 4px rgba(0, 0, 0, 0.2)',
  },
  item: { height: 60, alignItems: 'center', justifyContent: 'flex-end', paddingBottom: 6, gap: 4 },
  pressed: { opacity: 0.6 },
  icon: { width: 22, height: 22 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 17, textAlign: 'center' },
  oval: { marginTop: -40, padding: 5, borderRadius: 30, backgroundColor: 'white' },
  raisedIcon: { width: 50, height: 50 },
  raisedLabel: { fontSize: '$11n', lineHeight: 20 },
  narrowLabel: { fontSize: '$9n' },
});
