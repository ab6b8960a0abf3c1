import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

export type QVCheckBoxHandle = {
  value(): boolean;
  /** Does not call `valueChanged`. */
  setValue(checked: boolean): void;
};

type Props = {
  ref?: Ref<QVCheckBoxHandle>;
  /** Each time the screen is drawn, true ticks the box. False clears it only with `disableCheckProps`. */
  checked?: boolean;
  /** The screen's `checked` rules: a change that `valueChanged` does not take over is undone. */
  disableCheckProps?: boolean;
  label?: string;
  /** For a box without a label of its own. */
  accessibilityLabel?: string;
  valueChanged?: (checked: boolean) => void;
  disabled?: boolean;
  /** Round, for a choice of one. */
  circle?: boolean;
  /** The ticks of the health programmes. */
  isCDM?: boolean;
  /** Takes every press, and the box does nothing by itself. */
  customOnClick?: () => void;
  index?: number | string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  innerContainerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
};

export function QVCheckBox(props: Props) {
  const { ref, label = '', disabled = false, isCDM = false, index = '', testID } = props;
  const [{ circle = false, disableCheckProps = false }] = useState(props);
  const [checked, setChecked] = useState(props.checked ?? false);
  const [userChange, setUserChange] = useState<{ to: boolean }>();

  // The props are a new object each time the screen is drawn, and the same one when only the box is.
  const [lastProps, setLastProps] = useState<Props | null>(props);
  if (lastProps !== props) {
    setLastProps(props);
    if (props.checked || disableCheckProps) setChecked(props.checked ?? false);
  }

  useImperativeHandle(ref, () => ({ value: () => checked, setValue: setChecked }));

  // Told once the box shows the change, so that the screen can read `value()`.
  const tellScreen = useEffectEvent((to: boolean) => {
    props.valueChanged?.(to);
    // A screen that turns the change down keeps its `checked`, and then does not draw the box anew.
    if (disableCheckProps && props.valueChanged) setLastProps(null);
  });
  useEffect(() => {
    if (userChange) tellScreen(userChange.to);
  }, [userChange]);

  const press = () => {
    if (props.customOnClick) {
      props.customOnClick();
    } else if (!disabled) {
      setChecked(!checked);
      setUserChange({ to: !checked });
    }
  };

  return (
    <Pressable
      testID={testID || `checkbox_${label}`}
      accessibilityRole={circle ? 'radio' : 'checkbox'}
      accessibilityLabel={props.accessibilityLabel ?? label}
      aria-checked={checked}
      {...disabledState(disabled)}
      onPress={press}
      style={[styles.control, props.style]}
    >
      {({ pressed }) => (
        <View style={[styles.row, props.innerContainerStyle]}>
          {disabled ? (
            <View style={[styles.box, styles.disabledBox]}>
              <View style={styles.disabledMark} />
            </View>
          ) : (
            <View
              testID={`checkbox_${index}`}
              style={[
                styles.box,
                circle && styles.circle,
                checked && styles.ticked,
                checked && isCDM && !isPregnancyApp() && styles.tickedCdm,
                pressed && styles.pressed,
              ]}
            >
              {checked && <QVImage source={tickIcon(circle, isCDM)} tintColor="white" style={styles.tick} />}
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

function tickIcon(circle: boolean, isCDM: boolean): IconName {
  const main: [IconName, IconName] = isCDM
    ? ['ic_radio_checked_cdm', 'ic_check_box_cdm']
    : ['ic_checkActiveRadiusUser', 'ic_checkbox_checked'];
  const [round, square] = pregnancyValue(['ic_radio_checked_new_preg', 'ic_check_box_preg'], main);
  return (circle ? round : square) ?? '';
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
  tickedCdm: { backgroundColor: '$blue6' },
  pressed: { borderColor: '$primaryColor' },
  tick: { width: 24, height: 24 },
  disabledBox: { borderColor: '$gray4' },
  disabledMark: { width: 12, height: 12, backgroundColor: '$gray4' },
  label: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n' },
  disabledLabel: { color: '$gray4' },
});
