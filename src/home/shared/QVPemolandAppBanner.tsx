import type { StyleProp, ViewStyle } from 'react-native';

import { pending } from '#/core/pending';

type Props = { source: string; customContainer?: StyleProp<ViewStyle>; showTitle?: boolean };

/** Invites the member to install the pregnancy edition. */
export function QVPemolandAppBanner(_props: Props) {
  pending('QVPemolandAppBanner');
  return null;
}
