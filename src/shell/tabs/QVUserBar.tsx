/*
 * Draws a bottom tab bar with a round button over a gap in its row, and a card that offers the
 * ways to reach a doctor. The button and the 'showCallDocPopUp' event open the card, whose choice
 * goes to askDoctor. A press on a tab runs through openTab, which closes the card, sends a guest
 * to sign in where the tab asks for it, lets listeners stop the press, and only then jumps.
 * Whether the card is open is the bar's only state of its own.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { TabActions } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { askDoctor } from '#/consultation/shared/askDoctor';
import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import { QVNewCallDoctorBanner } from '#/consultation/start/QVNewCallDoctorBanner';
import { startingMedium } from '#/consultation/start/startConsultation';
import { useEvent } from '#/core/events';
import { currentMember } from '#/core/session/currentMember';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { CENTRE_BUTTON, type Tab } from './tabs';

type Props = BottomTabBarProps & { tabs: Tab[] };

/** The main edition's tabs, with the button that offers a doctor in their middle. */
export function QVUserBar({ state, descriptors, navigation, insets, tabs }: Props) {
  const mediums = useOfferedMediums();
  // Only the QVNotificationsTab item receives this count; the others get null.
  const unseen = useAppSelector((root) => root.general.notificationCenterCount);
  // Shared by all that moves the card: the round button toggles it, while a pressed tab and the
  // card's own onClose shut it.
  const [isCardShown, setIsCardShown] = useState(false);
  // Sets true and does not toggle, so an event that comes while the card is open leaves it open.
  useEvent('showCallDocPopUp', () => setIsCardShown(true));

  // The position counts all routes, the centre button's included, so it must come from
  // state.routes and not from a list of the visible tabs.
  const openTab = (position: number, needsLogin?: boolean) => {
    const route = state.routes[position];
    if (!route) return;
    // Comes before the checks below, so the card closes even when the press ends at the sign-in or
    // is stopped by a listener.
    setIsCardShown(false);
    // The member is looked up at the press, not at the last drawing. A guest's press ends here:
    // listeners hear no tabPress, and this function does not go on to the tab after the sign-in.
    if (needsLogin && !currentMember()) return openAuthFlow();
    // A custom bar has to emit this event itself, or tabPress listeners on the screens would never
    // run. The selected tab emits it too, so a screen can react to a second press.
    const press = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
    if (press.defaultPrevented) return;
    // The state's key directs the jump to this navigator alone.
    navigation.dispatch({ ...TabActions.jumpTo(route.name), target: state.key });
  };

  return (
    <>
      {isCardShown && (
        <QVNewCallDoctorBanner
          comingFromTabBar
          medium={mediums}
          onChoose={askDoctor}
          onClose={() => setIsCardShown(false)}
        />
      )}
      <View style={[styles.bar, { paddingBottom: insets.bottom }]}>
        <View accessibilityRole="tablist" style={styles.tabs}>
          {state.routes.map((route, position) => {
            const tab = tabs.find(({ name }) => name === route.name);
            if (!tab) return null;
            // The gap has a fixed width of 68, which leaves 6 on either side of the button's 56.
            // The tabs share the rest: with four of them on a bar 400 wide, (392 − 68) / 4 = 81
            // each.
            if (tab.name === CENTRE_BUTTON) return <View key={route.key} style={styles.gap} />;
            // A title set in the screen's options wins over the translated label of the tab list.
            return (
              <TabItem
                key={route.key}
                position={position}
                icon={tab.icon}
                label={descriptors[route.key]?.options.title ?? t(tab.label)}
                isSelected={position === state.index}
                badge={tab.name === 'QVNotificationsTab' ? unseen : null}
                onPress={() => openTab(position, tab.needsLogin)}
              />
            );
          })}
        </View>
        {/* It is no tab, so it lies over the gap that they leave. */}
        <CentreButton isOpen={isCardShown} onPress={() => setIsCardShown(!isCardShown)} />
      </View>
    </>
  );
}

type ItemProps = {
  position: number;
  icon: IconName;
  label: string;
  isSelected: boolean;
  badge: number | null;
  onPress: () => void;
};

/**
 * Null and 0 both count as no badge, so neither the bubble nor the spoken number appears. With a
 * count of 3, a screen reader gets the label followed by ", 3".
 */
function TabItem({ position, icon, label, isSelected, badge, onPress }: ItemProps) {
  const color = isSelected ? accent() : themeValue('$gray2');
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={badge ? `${label}, ${badge}` : label}
      aria-selected={isSelected}
      onPress={onPress}
      style={({ pressed }) => [styles.item, pressed && styles.pressed]}
    >
      <QVImage source={icon} tintColor={color} style={styles.icon} />
      <Text
        testID={`tabbaritem_${position}`}
        numberOfLines={1}
        maxFontSizeMultiplier={1.05}
        style={[styles.label, { color }]}
      >
        {label}
      </Text>
      {badge ? (
        <View style={styles.badge}>
          <Text maxFontSizeMultiplier={1} style={styles.badgeText}>
            {badge}
          </Text>
        </View>
      ) : null}
    </Pressable>
  );
}

/**
 * A consultation that is being started anywhere shows here, because startingMedium is a shared
 * store and any value but null means busy. The spinner then replaces the icon, while the label and
 * the press still follow isOpen. The icon's key changes with isOpen, so a fresh image is mounted
 * instead of one that swaps its source.
 */
function CentreButton({ isOpen, onPress }: { isOpen: boolean; onPress: () => void }) {
  const isStarting = useTinyStore(startingMedium) !== null;
  return (
    <Pressable
      testID="tabbar_call_doctor"
      accessibilityLabel={isOpen ? t('close') : t('howToTalkToDoctor')}
      aria-expanded={isOpen}
      onPress={onPress}
      style={({ pressed }) => [styles.centreButton, { backgroundColor: accent() }, pressed && styles.pressed]}
    >
      {isStarting ? (
        <ActivityIndicator aria-label={t('pleaseWait')} color="white" />
      ) : (
        <QVImage
          key={isOpen ? 'close' : 'call'}
          source={isOpen ? 'ic_close_24' : 'ic_new_bottom_bar_phone'}
          tintColor="#FFFFFF"
          style={styles.centreIcon}
        />
      )}
    </Pressable>
  );
}

/** The remote configuration may colour the bar for a campaign. */
function accent(): string {
  // An empty custom colour falls back to the theme just as a missing one does, which ?? would not
  // do.
  return Constants.customPrimaryColor || themeValue('$primaryColor');
}

/**
 * The button's top of 11.5 centres it on the tabs: (79 − 56) / 2. It is measured from the bar's
 * top, so the safe-area padding below does not shift it; a new item height needs a new top. The
 * badge begins 2 past the item's middle and so overlaps the icon's corner, and its start-based
 * offsets mirror in right-to-left layouts.
 */
const styles = createStyles({
  bar: {
    paddingHorizontal: 4,
    borderTopWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  tabs: { flexDirection: 'row' },
  gap: { width: 68 },
  item: { flex: 1, height: 79, alignItems: 'center', justifyContent: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
  icon: { width: 24, height: 24 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$9n', textAlign: 'center' },
  badge: {
    position: 'absolute',
    top: 10,
    start: '50%',
    marginStart: 2,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 9,
    borderWidth: 1,
    borderColor: 'white',
    backgroundColor: '$red4',
  },
  badgeText: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$9n', lineHeight: 16 },
  centreButton: {
    position: 'absolute',
    top: 11.5,
    alignSelf: 'center',
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
  },
  centreIcon: { width: 28, height: 28 },
});
