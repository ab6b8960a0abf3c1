import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { look } from '../ToolPage';

type Props = {
  icon: IconName;
  name: string;
  subtitle?: string;
  warning?: string;
  testID?: string;
  nameID?: string;
  onPress: () => void;
};

export function ToolRow({ icon, name, subtitle, warning, testID, nameID, onPress }: Props) {
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={[name, subtitle, warning].filter(Boolean).join(', ')}
      onPress={onPress}
      style={({ pressed }) => [look.row, styles.row, pressed && styles.pressed]}
    >
      <View style={styles.tile}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <View style={look.grow}>
        <Text testID={nameID} style={look.title}>
          {name}
        </Text>
        {subtitle ? <Text style={look.note}>{subtitle}</Text> : null}
        {warning ? <Text style={[look.note, styles.warning]}>{warning}</Text> : null}
      </View>
      <RowArrow />
    </Pressable>
  );
}

const styles = createStyles({
  row: { paddingVertical: 12, borderBottomWidth: 1, borderColor: '$gray7' },
  pressed: { opacity: 0.6 },
  tile: { padding: 10, borderRadius: 12, backgroundColor: '$componentBackground' },
  icon: { width: 28, height: 28 },
  warning: { color: '$red4' },
});
