import { View } from 'react-native';

import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { GUTTER } from '#/home/look';
import { GuestHeader } from '#/home/screen/GuestHeader';
import { MemberHeader } from '#/home/screen/MemberHeader';
import { isRTL } from '#/platform/language';
import { isSubscribed } from '#/subscriptions/shared/planRules';
import { useAlarmsHeight, useLowerAlarms } from '#/ui/overlays/alarms';

const ROOM_BELOW = 25;

/** How much lower a subscriber's band ends, for what follows it to reach up into. */
export const subscriberReach = (): number => (isRTL() ? 40 : 100);

type Props = {
  /** Nothing reaches up into the band. */
  isShort?: boolean;
};

/** The coloured band at the top of a tab: it greets a member, and offers a guest to log in. */
export function QVHomeHeader({ isShort }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const reach = isSubscribed(member) && !isShort ? subscriberReach() : 0;
  // What is below it, such as the ways to a doctor, makes room for the notices.
  const paddingBottom = ROOM_BELOW + reach + useAlarmsHeight();
  return (
    <View testID="home_band" style={[styles.band, { paddingBottom }]}>
      <View onLayout={useLowerAlarms()} style={styles.lines}>
        {member ? <MemberHeader member={member} /> : <GuestHeader />}
      </View>
    </View>
  );
}

const styles = createStyles({
  band: { paddingHorizontal: GUTTER, backgroundColor: '$primaryColor' },
  lines: { paddingTop: 10 },
});
