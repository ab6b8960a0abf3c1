/*
 * Pins a consultation bar to the lower edge of its parent and moves it with the keyboard. The
 * height reported by the keyboard hook drives an effect, which animates one lasting vertical
 * offset; the bar's own layout stays untouched, as only its transform changes. A press on the
 * button records the event, closes the keyboard and then opens the consultation choices.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, Keyboard } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { QVButton } from '#/ui/buttons/QVButton';
import { useKeyboard } from '#/ui/fields/keyboard';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { Text } from '#/ui/text/Text';

/** Anything lower is the bar of a keyboard with real keys. */
const LOWEST_KEYBOARD = 100;
/**
 * Durations are in milliseconds. The overlap is how far the bar stays tucked behind the keyboard's
 * upper edge.
 */
const MOVES = { android: { duration: 140, overlap: 0 }, ios: { duration: 250, overlap: 25 } };

/** Offers a doctor along the lower edge of the screen, above the keyboard while that is open. */
export function FloatingConsultationBox() {
  const [, keyboardHeight] = useKeyboard();
  const { bottom } = useSafeAreaInsets();
  // The initialiser runs once, so renders share one value and a move carries on from the bar's
  // present offset.
  const [translateY] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const { duration, overlap } = device.os === 'ios' ? MOVES.ios : MOVES.android;
    // Negative values move up: on iOS a keyboard of 336 gives 25 - 336 = -311, while a height of
    // 60 gives 0 and leaves the bar at rest.
    const toValue = keyboardHeight > LOWEST_KEYBOARD ? overlap - keyboardHeight : 0;
    const move = Animated.timing(translateY, {
      toValue,
      duration,
      easing: Easing.ease,
      useNativeDriver: nativeDriver,
    });
    move.start();
    // Stops an unfinished move before the next height starts its own, and also on unmount.
    return () => move.stop();
  }, [translateY, keyboardHeight]);

  const consult = () => {
    // The name is known to the analytics with its blank.
    trackEvent('Search Dr CTA Clicked ');
    Keyboard.dismiss();
    showConsultationMediums();
  };

  return (
    <Animated.View style={[styles.bar, { paddingBottom: bottom + 12, transform: [{ translateY }] }]}>
      <Text style={styles.question}>{t('consultInSearch')}</Text>
      <QVButton
        oldStyle
        removeShadow
        label={t('overviewQuestionTitle')}
        onPress={consult}
        containerStyle={styles.button}
        labelStyle={styles.label}
      />
    </Animated.View>
  );
}

const styles = createStyles({
  bar: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 12,
    paddingHorizontal: 16,
    backgroundColor: 'white',
    boxShadow: '0 -2px 8px rgba(23, 23, 37, 0.08)',
  },
  question: { flex: 1, color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  button: { maxWidth: '50%', paddingHorizontal: 14 },
  label: { fontSize: '$11n' },
});
