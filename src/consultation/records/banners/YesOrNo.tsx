import { useEffect, useState } from 'react';
import { Animated, Pressable, View } from 'react-native';

import { recordStyles } from '#/consultation/records/recordStyles';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';
import { nativeDriver } from '#/ui/nativeDriver';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { useAfter } from './useAfter';

const PAUSE = 3000;
const WAVE = 1200;
const DOTS = [1, 2, 3];

type Props = { question: string; noLabel: string; onAnswer: (isYes: boolean) => void };

/** A banner's question. The answer is handed on after a pause, in which dots stand in its place. */
export function YesOrNo({ question, noLabel, onAnswer }: Props) {
  const [isYes, setIsYes] = useState<boolean>();
  useAfter(isYes !== undefined, PAUSE, () => onAnswer(isYes === true));

  if (isYes !== undefined) return <Dots />;
  return (
    <View style={[recordStyles.row, styles.height]}>
      <Text style={[recordStyles.text, recordStyles.grow]}>{question}</Text>
      <RoundButton icon="ic_tick" label={t('yesCtaLabel')} onPress={() => setIsYes(true)} />
      <RoundButton icon="ic_close_24" label={noLabel} onPress={() => setIsYes(false)} />
    </View>
  );
}

export function RoundButton({
  icon,
  label,
  onPress,
}: {
  icon: IconName;
  label: string;
  onPress: () => void;
}) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && recordStyles.pressed]}
    >
      <View style={styles.circle}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <Text style={recordStyles.small}>{label}</Text>
    </Pressable>
  );
}

function Dots() {
  const [wave] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const once = { toValue: DOTS.length + 1, duration: WAVE, useNativeDriver: nativeDriver };
    const waving = Animated.loop(Animated.timing(wave, once));
    waving.start();
    return () => waving.stop();
  }, [wave]);

  const opacityOf = (dot: number) =>
    wave.interpolate({
      inputRange: [dot - 1, dot, dot + 1],
      outputRange: [0.25, 1, 0.25],
      extrapolate: 'clamp',
    });
  return (
    <View
      testID="loader_dots"
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('pleaseWait')}
      style={[styles.dots, styles.height]}
    >
      {DOTS.map((dot) => (
        <Animated.View key={dot} style={[styles.dot, { opacity: opacityOf(dot) }]} />
      ))}
    </View>
  );
}

const styles = createStyles({
  height: { minHeight: 70 },
  button: { minWidth: 52, alignItems: 'center', gap: 4 },
  circle: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 1,
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  icon: { width: 24, height: 24 },
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '$primaryColor' },
});
