/*
 * Draws a round icon button with an optional caption, and serves as a plain button or as a switch.
 * The caller holds the on or off state and passes it in, so nothing is remembered here. Whether a
 * handler is given decides the faded look and what disabledState is told, while the look decides
 * size and colour.
 */
import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  testID: string;
  icon: IconName;
  label: string;
  /** The label is only for screen readers. */
  hidesLabel?: boolean;
  /**
   * Either value also enlarges the button: the circle grows from 60 to 72 and the icon from 28 to
   * 32.
   */
  look?: 'accept' | 'end';
  /** For a switch. */
  isOn?: boolean;
  /** Without it the button is faded. */
  onPress?: () => void;
};

/** A round button on the dark ground of a call. */
export function CallButton({ testID, icon, label, hidesLabel, look, isOn, onPress }: Props) {
  // An isOn of false still makes a switch, one that is off; undefined makes a plain button. Later
  // styles win, so a circle that is on turns white even over the colour of its look.
  return (
    <Pressable
      testID={testID}
      accessibilityRole={isOn === undefined ? 'button' : 'switch'}
      accessibilityLabel={label}
      aria-checked={isOn}
      {...disabledState(!onPress)}
      onPress={() => onPress?.()}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, !onPress && styles.faded]}
    >
      <View style={[styles.circle, look && styles.large, look && styles[look], isOn && styles.on]}>
        <QVImage
          source={icon}
          tintColor={isOn ? themeValue('$gray1') : 'white'}
          style={{ size: look ? 32 : 28 }}
        />
      </View>
      {!hidesLabel && <Text style={styles.label}>{label}</Text>}
    </Pressable>
  );
}

/**
 * The radius of 36 is half of the large 72 and more than half of 60, so one value makes a circle
 * of both sizes.
 */
const styles = createStyles({
  button: { flexShrink: 1, minWidth: 84, alignItems: 'center', gap: 8, paddingHorizontal: 6 },
  pressed: { opacity: 0.7 },
  faded: { opacity: 0.35 },
  circle: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: '$gray2',
  },
  large: { width: 72, height: 72 },
  accept: { backgroundColor: '#1FA463' },
  end: { backgroundColor: '$red4' },
  on: { backgroundColor: 'white' },
  label: { color: 'white', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
});
