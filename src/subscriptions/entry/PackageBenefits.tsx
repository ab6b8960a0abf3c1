/*
 * Draws the benefit lines of the selected package under a medium warning, and slides and fades the
 * lines in once for each mount. The package list gives this component the package id as its key,
 * so choosing another package mounts it anew and the movement plays again.
 */
import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { MediumWarning } from '#/payments/shared/MediumWarning';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { Benefit } from '../shared/plans/Benefit';
import { benefitLines, firstDuration, type PackageCard } from './packageCards';

export const BENEFITS_HEIGHT = 165;
const SLIDE_MS = 300;

type Props = { card: PackageCard; isConfigured: boolean };

/** What the selected package gives, and a warning when it lacks the medium that the member has asked for. */
export function PackageBenefits({ card, isConfigured }: Props) {
  // The initializer makes one animated value for the component's whole life; a new one on each
  // render would start at 0 again and rerun the effect.
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const sliding = Animated.timing(shown, { toValue: 1, duration: SLIDE_MS, useNativeDriver: nativeDriver });
    sliding.start();
    return () => sliding.stop();
  }, [shown]);

  // One value drives both opacity and offset: at 0.5 the lines are half opaque and 10 points from
  // their place.
  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [20, 0] });
  return (
    <View>
      <MediumWarning options={firstDuration(card)} style={styles.warning} />
      <Animated.View style={[styles.lines, { opacity: shown, transform: [{ translateX }] }]}>
        {benefitLines(card, isConfigured).map((text) => (
          <Benefit key={text} text={text} color={card.info.primary_color} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = createStyles({
  lines: { minHeight: BENEFITS_HEIGHT, justifyContent: 'center', gap: 10, paddingVertical: 16 },
  warning: { marginTop: 16 },
});
