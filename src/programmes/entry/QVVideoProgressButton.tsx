/*
 * Draws a pressable track whose coloured fill grows with a count of whole seconds, and passes a
 * press on only once the count has reached activationTime. A one-second interval raises the count,
 * and each new count starts an animation towards its share of stopSecond. The stored skipVideo
 * flag or a first accepted press sets isSkipped, which enables the button and fills it at once.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { Text } from '#/ui/text/Text';

const TICK = 1000;
/**
 * Shorter than TICK, so one step of the fill has normally ended before the next count starts
 * another.
 */
const GROWTH_MS = 920;

type Props = {
  label?: string;
  onPress: () => void;
  /** Seconds until it can be pressed, and until it is full. */
  activationTime: number;
  stopSecond: number;
};

/** A button that fills up as the seconds pass. Who has been through the programme before need not wait. */
export function QVVideoProgressButton({ label = '', onPress, activationTime, stopSecond }: Props) {
  const [progress, setProgress] = useState(0);
  const [isSkipped, setIsSkipped] = useState(false);
  const [fill] = useState(() => new Animated.Value(0));
  const isActive = isSkipped || progress >= activationTime;
  const isFull = isSkipped || progress >= stopSecond;

  useEffect(() => void keyValue.get('skipVideo').then((skip) => skip === 'true' && setIsSkipped(true)), []);

  useEffect(() => {
    // The count ends at stopSecond, so activationTime must not lie beyond it, or waiting alone
    // would never enable the button.
    if (isFull) return;
    const timer = setInterval(() => setProgress((seconds) => seconds + 1), TICK);
    return () => clearInterval(timer);
  }, [isFull]);

  useEffect(() => {
    if (isSkipped) return fill.setValue(1);
    // With a stopSecond of 20, the count 5 moves the fill to 0.25; Math.min holds it at 1.
    const growth = Animated.timing(fill, {
      toValue: Math.min(progress / stopSecond, 1),
      duration: GROWTH_MS,
      easing: Easing.linear,
      useNativeDriver: nativeDriver,
    });
    growth.start();
    return () => growth.stop();
  }, [fill, isSkipped, progress, stopSecond]);

  const press = () => {
    if (!isActive) return;
    onPress();
    // This also ends the interval, since isSkipped makes isFull true.
    setIsSkipped(true);
  };

  return (
    <Pressable
      testID="join_programme"
      accessibilityLabel={label}
      {...disabledState(!isActive)}
      onPress={press}
      style={styles.track}
    >
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          styles.fill,
          { transformOrigin: isRTL() ? 'right' : 'left', transform: [{ scaleX: fill }] },
        ]}
      />
      <Text style={[styles.label, isActive && styles.activeLabel]}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  track: {
    marginHorizontal: 20,
    minHeight: 52,
    justifyContent: 'center',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '$gray5',
  },
  fill: { backgroundColor: '$blue6' },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  activeLabel: { color: 'white' },
});
