import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { pregnancyValue } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  checked?: boolean;
  label?: string;
  /** For a box without a label of its own. */
  accessibilityLabel?: string;
  valueChanged?: (checked: boolean) => void;
  disabled?: boolean;
  /** Round, for a choice of one. */
  circle?: boolean;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
};

/** A box to tick. It shows what its screen holds. */
export function QVCheckBox(props: Props) {
  const { checked = false, label = '', valueChanged, disabled = false, circle = false, testID } = props;
  const [round, square] = pregnancyValue(
    ['ic_radio_checked_new_preg', 'ic_check_box_preg'] as const,
    ['ic_checkActiveRadiusUser', 'ic_checkbox_checked'] as const,
  );
  return (
    <Pressable
      testID={testID || `checkbox_${label}`}
      accessibilityRole={circle ? 'radio' : 'checkbox'}
      accessibilityLabel={props.accessibilityLabel ?? label}
      aria-checked={checked}
      {...disabledState(disabled)}
      onPress={() => !disabled && valueChanged?.(!checked)}
      style={[styles.control, props.style]}
    >
      {({ pressed }) => (
        <View style={styles.row}>
          {disabled ? (
            <View style={[styles.box, styles.disabledBox]}>
              <View style={styles.disabledMark} />
            </View>
          ) : (
            <View
              style={[
                styles.box,
                circle && styles.circle,
                checked && styles.ticked,
                pressed && styles.pressed,
              ]}
            >
              {checked && <QVImage source={circle ? round : square} tintColor="white" style={styles.tick} />}
            </View>
          )}
          <Text
            testID={`checkbox_text_${testID || label}`}
            style={[styles.label, disabled && styles.disabledLabel, props.labelStyle]}
          >
            {label}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = createStyles({
  control: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 4 },
  box: {
    width: 24,
    height: 24,
    marginEnd: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 3,
    borderWidth: 1,
    borderColor: '$gray5',
    backgroundColor: 'white',
  },
  circle: { borderRadius: 12 },
  ticked: { borderWidth: 0, backgroundColor: '$primaryColor' },
  pressed: { borderColor: '$primaryColor' },
  tick: { width: 24, height: 24 },
  disabledBox: { borderColor: '$gray4' },
  disabledMark: { width: 12, height: 12, backgroundColor: '$gray4' },
  label: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n' },
  disabledLabel: { color: '$gray4' },
});
