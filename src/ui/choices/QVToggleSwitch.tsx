import { LayoutAnimation, View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';

type Props = {
  checked?: boolean;
  /** What a screen reader says. */
  label: string;
  onValueChange?: (checked: boolean) => void;
  /** Of the track, while it is on. */
  color?: string;
};

export function QVToggleSwitch({ checked = false, label, onValueChange, color }: Props) {
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={label}
      aria-checked={checked}
      onPress={() => {
        LayoutAnimation.configureNext(LayoutAnimation.Presets.spring);
        onValueChange?.(!checked);
      }}
      style={styles.target}
    >
      <View
        style={[styles.track, checked && [styles.on, { backgroundColor: color ?? themeValue('$purple1') }]]}
      >
        <View style={styles.knob} />
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  target: { minHeight: 44, justifyContent: 'center' },
  track: { width: 50, padding: 3, alignItems: 'flex-start', borderRadius: 15, backgroundColor: '$gray5' },
  on: { alignItems: 'flex-end' },
  knob: { width: 24, height: 24, borderRadius: 12, backgroundColor: 'white' },
});
