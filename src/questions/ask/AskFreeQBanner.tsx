/*
 * Renders nothing for the first ten seconds after mounting, then slides a banner open that leads
 * to the subscription overview. One effect owns both the timer and the animation: the timer makes
 * the banner render and starts its growth, and the cleanup ends whichever of them is under way.
 */
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

const APPEAR_AFTER_MS = 10_000;
const GROW_MS = 500;
/**
 * Used twice: as the end of the growth and as the fixed height of the texts. The texts thus keep
 * their layout while the banner, which hides its overflow, uncovers them from 0 to 110.
 */
const HEIGHT = 110;

/** Offers the subscription to a member who has been writing for a while. */
export function AskFreeQBanner() {
  const [isDue, setIsDue] = useState(false);
  // The initializer runs once, so renders share one Animated.Value. A new one each time would
  // change the effect's dependency and start the wait again.
  const [height] = useState(() => new Animated.Value(0));

  useEffect(() => {
    // The native driver cannot animate height, so this runs in JavaScript.
    const growing = Animated.timing(height, { toValue: HEIGHT, duration: GROW_MS, useNativeDriver: false });
    const timer = setTimeout(() => {
      setIsDue(true);
      growing.start();
    }, APPEAR_AFTER_MS);
    // Leaving within ten seconds clears the timer, so no state is set after unmounting; leaving
    // later stops a growth that is still running.
    return () => {
      clearTimeout(timer);
      growing.stop();
    };
  }, [height]);

  // Until the banner is due it takes no room in the layout.
  if (!isDue) return null;
  return (
    <Animated.View style={[styles.banner, { height }]}>
      <Pressable onPress={() => navigate('QVSubscriptionOverview')} style={styles.texts}>
        <Text maxFontSizeMultiplier={1.1} style={styles.title}>
          {t('dontWaitTooMuch')}
        </Text>
        <Text maxFontSizeMultiplier={1.1} style={styles.text}>
          {t('dontWaitTooMuchSubTitle')} <Text style={styles.link}>{t('subscribeBtn')}</Text>
        </Text>
      </Pressable>
    </Animated.View>
  );
}

const styles = createStyles({
  banner: { overflow: 'hidden', backgroundColor: '$backGroundColor' },
  texts: { height: HEIGHT, justifyContent: 'center', paddingHorizontal: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  link: { color: '$pressedButton', fontFamily: '$fontBoldNew', textDecorationLine: 'underline' },
});
