import { View } from 'react-native';

import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { GUTTER } from '#/home/look';
import { GuestHeader } from '#/home/screen/GuestHeader';
import { MemberHeader } from '#/home/screen/MemberHeader';
import { isRTL } from '#/platform/language';
import { isSubscribed } from '#/subscriptions/shared/plans/planRules';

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
  const paddingBottom = ROOM_BELOW + (isSubscribed(member) && !isShort ? subscriberReach() : 0);
  return (
    <View style={[styles.band, { paddingBottom }]}>
      {member ? <MemberHeader member={member} /> : <GuestHeader />}
    </View>
  );
}

const styles = createStyles({
  band: { paddingTop: 10, paddingHorizontal: GUTTER, backgroundColor: '$primaryColor' },
});
