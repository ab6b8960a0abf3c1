/*
 * Draws an icon on a round ground, or with `isSquare` in white on a larger, filled one with
 * rounded corners. A dot can be added at the upper corner.
 */
import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';

type Props = { icon: IconName; hasDot?: boolean; isSquare?: boolean };

/** The sign of a call or a chat on the card that starts one. */
export function MediumBadge({ icon, hasDot, isSquare }: Props) {
  return (
    <View style={[styles.badge, isSquare && styles.square]}>
      <QVImage
        source={icon}
        tintColor={isSquare ? 'white' : themeValue('$primaryColor')}
        style={styles.icon}
      />
      {hasDot && <QVImage source="ic_unseen_indicator" style={styles.dot} />}
    </View>
  );
}

/**
 * `square` overrides the size, radius and ground of `badge`, so it must come later in the style
 * list. The dot's offsets of -2 let it stick out over the edge.
 */
const styles = createStyles({
  badge: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '$componentBackground',
  },
  square: { width: 44, height: 44, borderRadius: 12, backgroundColor: '$primaryColor' },
  icon: { width: 22, height: 22 },
  dot: { position: 'absolute', top: -2, end: -2, width: 12, height: 12 },
});
