import { View } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { createStyles } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { QVImage } from '#/ui/icons/QVImage';
import { Avatar } from '#/ui/people/Avatar';
import { useImageLink } from './useChildren';

/** A child's photo in a circle, or the drawing of a girl or a boy. */
export function ChildPicture({ child, size }: { child: PhrPerson; size: number }) {
  const link = useImageLink(child);
  if (link && !isStockPicture(link)) return <Avatar url={link} size={size} />;

  const isGirl = link ? link.includes('female') : child.gender === 'female';
  return (
    <View style={[styles.circle, isGirl && styles.girl, { width: size, height: size }]}>
      <QVImage source={isGirl ? 'ic_newGirl' : 'ic_newBoy'} style={{ size: size * 0.7 }} />
    </View>
  );
}

const styles = createStyles({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 100,
    backgroundColor: '$lightBlue',
  },
  girl: { backgroundColor: '$red3' },
});
