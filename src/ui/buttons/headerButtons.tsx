import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Pressable } from './Pressable';

type HeaderButton = {
  icon: IconName;
  /** What a screen reader says. */
  label: string;
  callBack?: () => void;
  size?: number;
  color?: string;
  padding?: number;
  marginHorizontal?: number;
  containerStyle?: StyleProp<ViewStyle>;
};

/** An icon button for a screen's header. */
export function navigationItem(button: HeaderButton): ReactElement {
  const { icon, label, callBack, size = 19, color = '#FFFFFF', padding = 15, marginHorizontal = 0 } = button;
  return (
    <Pressable
      testID={`touchable_${icon}`}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => callBack?.()}
      style={({ pressed }) => [
        { padding, marginHorizontal },
        button.containerStyle,
        styles.button,
        pressed && styles.pressed,
      ]}
    >
      <QVImage source={icon} tintColor={color} style={{ width: size, height: size }} />
    </Pressable>
  );
}

/** The back arrow, which points out of the screen in either direction of reading. */
export function navigationBack(
  callBack?: () => void,
  color?: string,
  containerStyle?: StyleProp<ViewStyle>,
): ReactElement {
  const icon = isRTL() ? 'ic_arrow_right_nav' : 'ic_arrow_left_navi';
  return navigationItem({ icon, label: t('back'), callBack, color, containerStyle });
}

/** A cross, for a screen that is closed rather than left. */
export function navigationBack2(callBack?: () => void, color?: string): ReactElement {
  return navigationItem({ icon: 'ic_close_new', label: t('close'), callBack, color });
}

const styles = createStyles({
  button: {
    minWidth: 44,
    minHeight: 44,
    justifyContent: 'center',
    paddingEnd: 10,
    paddingVertical: 7,
    zIndex: 10,
  },
  pressed: { opacity: 0.6 },
});
