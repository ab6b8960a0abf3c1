import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { KeyboardScrollView } from './fields/KeyboardScrollView';
import { Text } from './Text';

type Props = {
  title?: ReactNode;
  titleID?: string;
  /** Buttons, which stay at the bottom while the rest scrolls. */
  actions?: ReactNode;
  children: ReactNode;
};

/** Where the buttons ride on the keyboard, they must not cover the field in which one types. */
const ROOM_FOR_ACTIONS = 96;

/** The body of one step of a walk through questions. The margins at its sides are the screen's. */
export function StepFrame({ title, titleID, actions, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.frame, { paddingBottom: bottom }]}>
      <KeyboardScrollView
        roomBelowField={ROOM_FOR_ACTIONS}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      >
        {title ? (
          <Text testID={titleID} accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
        ) : null}
        {children}
      </KeyboardScrollView>
      {actions ? <View style={styles.actions}>{actions}</View> : null}
    </View>
  );
}

const styles = createStyles({
  frame: { flex: 1 },
  content: { paddingBottom: 16 },
  title: {
    marginTop: 24,
    marginBottom: 20,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  actions: { gap: 10, paddingTop: 10, paddingBottom: 16 },
});
