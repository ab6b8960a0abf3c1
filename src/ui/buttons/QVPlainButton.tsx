import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { Pressable } from './Pressable';

type Props = {
  /** The words of the link. */
  label?: string;
  /** Plain text before them. */
  preLabel?: string;
  /** What a screen reader says in place of both. */
  accessibilityLabel?: string;
  onPress?: () => void;
  newDesign?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
};

/** A link in a line of text: "I agree to the terms of use". */
export function QVPlainButton(props: Props) {
  const { label = '', preLabel = '', onPress, newDesign = false, labelStyle } = props;
  const muted = newDesign ? styles.muted : styles.oldMuted;
  const link = [styles.link, !newDesign && styles.oldLink, labelStyle];

  return (
    <Pressable
      testID="condition_terms"
      accessibilityRole="link"
      accessibilityLabel={props.accessibilityLabel ?? `${preLabel} ${label}`.trim()}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, props.containerStyle]}
    >
      <Text testID="plainButton_preLabel" style={[muted, labelStyle]}>
        {preLabel}
        {label.split(' ').map((word, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a word can stand in a text twice
          <Text key={place} testID={`plainButton_label_${word}`} style={link}>
            {` ${word}`}
          </Text>
        ))}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    // A row that wraps would keep its one line at the top.
    alignContent: 'center',
    paddingVertical: 5,
  },
  pressed: { opacity: 0.6 },
  muted: { color: '#A2A2A8', fontSize: '$12n' },
  oldMuted: { color: '$gray1', fontFamily: '$fontRegularNew', fontSize: '$12n' },
  link: { color: '$primaryColor', fontSize: '$12n' },
  oldLink: { fontFamily: '$fontBoldNew', lineHeight: 23 },
});
