import { NavigationContext } from '@react-navigation/native';
import { type ComponentProps, use, useCallback } from 'react';
import {
  type GestureResponderEvent,
  type HostInstance,
  Platform,
  Pressable as PlatformPressable,
} from 'react-native';

import { t } from '#/core/text/translate';
import { noteControl, notePress } from '#/platform/views/screenReader';
import { afterTurns } from '#/platform/views/turningWheels';
import { useSendingCheck } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { announce } from '#/ui/text/announcements';
import { usePressRule } from './underFinger';

/** Controls are drawn 44 points high. Android asks for 48, so a finger may miss by the rest. */
const reach = Platform.OS === 'android' ? 2 : undefined;

const CHOICES = ['checkbox', 'radio', 'switch'];

let lastLabel: string | undefined;
/** What a screen reader calls the control that was pressed last. */
export const labelPressedLast = () => lastLabel;

type Props = ComponentProps<typeof PlatformPressable> & {
  ref?: (view: HostInstance) => void;
  /** It changes what a form holds, as choices always do: while the form is on its way, a press does nothing. */
  isField?: boolean;
  /** It deletes or undoes: a screen reader is never led there. */
  takesAway?: boolean;
  /** What a press does, for a control that comes to do another thing while its `testID` stays. */
  action?: string;
};

/**
 * What the shared controls are pressed by: a button, unless it is said to be something else or not `accessible`. Two
 * quick taps are one. A screen reader comes back to it when what it has opened closes,
 * or to what has taken its place. One that does another thing after its press says which.
 */
export function Pressable({ ref, onPress, isField, takesAway, action, ...props }: Props) {
  const screen = use(NavigationContext);
  const latestPress = useLatest(onPress);
  const isSending = useSendingCheck();
  const isButton = onPress && props.accessible !== false;
  const accessibilityRole = props.accessibilityRole ?? (isButton ? 'button' : undefined);
  const isAnswer = CHOICES.includes(String(accessibilityRole));
  const isHeld = isField ?? isAnswer;
  const { testID, accessibilityLabel = '' } = props;
  const turnsBack =
    accessibilityRole !== 'radio' && (props['aria-checked'] ?? props['aria-expanded']) !== undefined;
  const sayTurn = () => {
    if (accessibilityLabel && screen?.isFocused() !== false) announce(t('buttonIsNow', accessibilityLabel));
  };
  const deed = `${takesAway} ${action ?? testID ?? accessibilityLabel}`;
  const takesPress = usePressRule(deed, sayTurn, { turnsBack, isAnswer });
  const press = (event: GestureResponderEvent) => {
    if (!takesPress(event) || (isHeld && isSending())) return;
    // A test's own events have no view.
    if (event?.currentTarget) notePress(event.currentTarget);
    lastLabel = props.accessibilityLabel;
    // By then it is drawn with the wheel's new value.
    afterTurns(() => latestPress.current?.(event));
  };
  const isHeard = props.accessible !== false;
  const asControl = useCallback(
    (view: HostInstance | null) => {
      if (view) ref?.(view);
      return view && isHeard ? noteControl(view, screen, takesAway) : undefined;
    },
    [ref, isHeard, screen, takesAway],
  );
  return (
    <PlatformPressable
      hitSlop={reach}
      {...props}
      ref={asControl}
      accessibilityRole={accessibilityRole}
      onPress={onPress ? press : undefined}
    />
  );
}
