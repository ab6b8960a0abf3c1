import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import type { IconName } from '#/ui/icons/registry';
import { IconButton } from './IconButton';

type HeaderButton = {
  icon: IconName;
  /** What a screen reader says. */
  label: string;
  callBack?: () => void;
  size?: number;
  color?: string;
  containerStyle?: StyleProp<ViewStyle>;
};

/** An icon button for a screen's header. */
export function navigationItem(button: HeaderButton): ReactElement {
  const { icon, label, callBack, size = 19, color = '#FFFFFF', containerStyle } = button;
  return (
    <IconButton
      icon={icon}
      label={label}
      size={size}
      tintColor={color}
      onPress={() => callBack?.()}
      style={[containerStyle, { zIndex: 10 }]}
    />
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
