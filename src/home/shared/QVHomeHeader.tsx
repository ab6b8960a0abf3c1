import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { GUTTER } from '#/home/look';
import { GuestHeader } from '#/home/screen/GuestHeader';
import { MemberHeader } from '#/home/screen/MemberHeader';
import { isRTL } from '#/platform/language';
import { isSubscribed } from '#/subscriptions/shared/planRules';

const ROOM_ABOVE = 10;
const ROOM_BELOW = 25;

/** How much lower a subscriber's band ends, for what follows it to reach up into. */
export const subscriberReach = (): number => (isRTL() ? 40 : 100);

type Props = {
  /** The screen keeps the status bar's place free itself. */
  isBelowStatusBar?: boolean;
  /** Nothing reaches up into the band. */
  isShort?: boolean;
};

/** The coloured band at the top of a tab: it greets a member, and offers a guest to log in. */
export function QVHomeHeader({ isBelowStatusBar, isShort }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const { top } = useSafeAreaInsets();
  const paddingTop = ROOM_ABOVE + (isBelowStatusBar ? 0 : top);
  const paddingBottom = ROOM_BELOW + (isSubscribed(member) && !isShort ? subscriberReach() : 0);
  return (
    <View style={[styles.band, { paddingTop, paddingBottom }]}>
      {member ? <MemberHeader member={member} /> : <GuestHeader />}
    </View>
  );
}

const styles = createStyles({ band: { paddingHorizontal: GUTTER, backgroundColor: '$primaryColor' } });
