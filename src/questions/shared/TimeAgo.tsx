import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { timeAgo } from '#/core/utils/timeAgo';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

/** A clock and how long ago a moment of the server was. Nothing for one that can't be read. */
export function TimeAgo({ moment, testID }: { moment?: string; testID?: string }) {
  const text = moment ? timeAgo(moment) : '';
  if (!text) return null;
  return (
    <View style={styles.row}>
      <QVImage source="ic_clock" tintColor={themeValue('$gray3')} style={styles.clock} />
      <Text testID={testID} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  clock: { width: 14, height: 14 },
  text: { color: '$gray3', fontSize: '$10n', lineHeight: 20 },
});
