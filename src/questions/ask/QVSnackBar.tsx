/*
 * Shows a message with one button that fades the bar out and then removes it. Whether it is shown
 * is kept in the component alone, so it comes back when it is mounted anew.
 */
import { useState } from 'react';
import { Animated } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { Text } from '#/ui/text/Text';

const FADE_MS = 200;

type Props = { textMessage: string; actionText: string };

/** A dark notice at the foot of a screen. It stands below the content, where it hides no button. */
export function QVSnackBar({ textMessage, actionText }: Props) {
  const [isShown, setIsShown] = useState(true);
  // Made once in the state initialiser, so that renders during the fade keep the same value.
  const [opacity] = useState(() => new Animated.Value(1));
  const { bottom } = useSafeAreaInsets();
  // This has to follow the hooks, which must run in the same order on each render.
  if (!isShown) return null;

  // The bar leaves the tree when the animation ends, and keeps its place until then.
  const close = () =>
    Animated.timing(opacity, { toValue: 0, duration: FADE_MS, useNativeDriver: false }).start(() =>
      setIsShown(false),
    );

  // `marginBottom` overrides the 8 of `margin`: an inset of 34 gives 42.
  return (
    <Animated.View style={[styles.bar, { opacity, marginBottom: bottom + 8 }]}>
      <Text style={styles.message}>{textMessage}</Text>
      <TextButton label={actionText} color="white" onPress={close} />
    </Animated.View>
  );
}

const styles = createStyles({
  bar: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    margin: 8,
    paddingStart: 16,
    paddingEnd: 8,
    borderRadius: 12,
    backgroundColor: '$gray1',
  },
  message: { flex: 1, paddingVertical: 6, color: 'white', fontSize: '$11n', lineHeight: 20 },
});
