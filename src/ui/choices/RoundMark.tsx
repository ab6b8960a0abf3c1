import { View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';

type Props = {
  selected: boolean;
  /** The name of a tick. */
  icon: IconName;
  size: number;
  /** Of the empty ring. */
  color: string;
  testID?: string;
};

const TICK_SHARE = 0.8;

/** The round mark before a choice: a ring, or a filled disc with a tick. */
export function RoundMark({ selected, icon, size, color, testID }: Props) {
  return (
    <View
      testID={testID}
      style={[
        styles.ring,
        { width: size, height: size, borderRadius: size / 2, borderColor: color },
        selected && styles.disc,
      ]}
    >
      {selected && <QVImage source={icon} tintColor="white" style={{ size: size * TICK_SHARE }} />}
    </View>
  );
}

const styles = createStyles({
  ring: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, backgroundColor: 'white' },
  disc: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
});
