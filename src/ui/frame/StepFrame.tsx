import { createContext, type ReactNode, use, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { KeyboardScrollView } from '../fields/KeyboardScrollView';
import { useKeyboard } from '../fields/keyboard';
import { usePinned } from '../hooks/usePinned';
import { TitleFirst } from '../overlays/layers';
import { Text } from '../text/Text';

type Props = {
  title?: ReactNode;
  titleID?: string;
  /** Buttons, which stay at the bottom while the rest scrolls, unless large texts need the room. */
  actions?: ReactNode;
  /** A step that is only read looks finished without its button, which stays in sight in large texts too. */
  isRead?: boolean;
  children: ReactNode;
};

/** The buttons ride on the keyboard, and must not cover the field in which one types. */
const ROOM_FOR_ACTIONS = 96;
const END_SPACE = 16;

/** Whether a step is the one that is shown: the others may stay, unseen. */
export const IsShownStep = createContext(true);

/** The body of one step of a walk through questions. The screen gives it margins of 20 at its sides. */
export function StepFrame({ title, titleID, actions, isRead = false, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [, keyboardHeight] = useKeyboard();
  const { isCutOff, measures } = useCutOff();
  const isPinned = usePinned() || isRead;
  const buttons = actions ? (
    <StepActions isCutOff={isPinned && isCutOff} style={!isPinned && styles.atEnd}>
      {actions}
    </StepActions>
  ) : null;
  // The button that led to this question has gone, and a screen reader's focus with it.
  const isShown = use(IsShownStep);
  const question = isShown && typeof title === 'string' && title !== '' && title;
  return (
    <TitleFirst opening={question}>
      {(ref) => (
        <View ref={ref} style={[styles.frame, { paddingBottom: Math.max(bottom, keyboardHeight) }]}>
          <KeyboardScrollView
            isAboveKeyboard
            roomBelowField={ROOM_FOR_ACTIONS}
            showsVerticalScrollIndicator={false}
            // A keyboard can scroll only what it can reach.
            tabIndex={isCutOff ? 0 : undefined}
            {...measures}
            contentContainerStyle={[styles.content, !isPinned && styles.whole]}
          >
            {title ? (
              <Text testID={titleID} accessibilityRole="header" style={styles.title}>
                {title}
              </Text>
            ) : null}
            {children}
            {!isPinned && buttons}
          </KeyboardScrollView>
          {isPinned && buttons}
        </View>
      )}
    </TitleFirst>
  );
}

/** Whether a scroll view that takes these `measures` has more than it shows. */
export function useCutOff() {
  const [room, setRoom] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  return {
    room,
    isCutOff: room > 0 && contentHeight > room + END_SPACE,
    measures: {
      onLayout: (event: LayoutChangeEvent) => setRoom(event.nativeEvent.layout.height),
      onContentSizeChange: (_: number, height: number) => setContentHeight(height),
    },
  };
}

type ActionsProps = { isCutOff: boolean; style?: StyleProp<ViewStyle>; children: ReactNode };

/** The buttons below a step, with a line where the step goes on under them. */
export function StepActions({ isCutOff, style, children }: ActionsProps) {
  return <View style={[styles.actions, isCutOff && styles.edge, style]}>{children}</View>;
}

const styles = createStyles({
  frame: { flex: 1 },
  content: { paddingBottom: END_SPACE },
  whole: { flexGrow: 1 },
  atEnd: { marginTop: 'auto', marginHorizontal: 0, paddingHorizontal: 0 },
  title: {
    marginTop: 24,
    marginBottom: 20,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  // From edge to edge of the frame, past its margins.
  actions: {
    gap: 10,
    marginHorizontal: -20,
    paddingHorizontal: 20,
    paddingTop: 10,
    paddingBottom: 16,
    borderTopWidth: 1,
    borderColor: 'transparent',
  },
  edge: { borderColor: '$gray6' },
});
