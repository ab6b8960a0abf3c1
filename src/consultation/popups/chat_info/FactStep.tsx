import { type RefCallback, useEffect, useState } from 'react';
import { Animated, Easing, type HostInstance, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import type { ChatInfoStep, Fact } from './chatInfoSteps';

const SLIDE_MS = 300;
const SLIDE_DISTANCE = 300;

type Props = {
  asTitle: RefCallback<HostInstance>;
  step: ChatInfoStep;
  slidesIn: boolean;
  onAnswer: (facts: Fact[], isCorrect: boolean) => void;
};

/** One question about what the doctor noted, with its yes and no. */
export function FactStep({ asTitle, step, slidesIn, onAnswer }: Props) {
  const [facts, setFacts] = useState(step.facts);
  const [progress] = useState(() => new Animated.Value(slidesIn ? 0 : 1));

  useEffect(() => {
    const slide = Animated.timing(progress, {
      toValue: 1,
      duration: SLIDE_MS,
      easing: Easing.linear,
      useNativeDriver: nativeDriver,
    });
    slide.start();
    return () => slide.stop();
  }, [progress]);

  const remove = (gone: Fact) => {
    const left = facts.filter((fact) => fact !== gone);
    if (left.length > 0) setFacts(left);
    else onAnswer(step.facts, false);
  };

  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [SLIDE_DISTANCE, 0] });
  return (
    <Animated.View
      style={[styles.step, !step.isList && styles.row, { opacity: progress, transform: [{ translateX }] }]}
    >
      <Text ref={asTitle} accessibilityRole="header" style={styles.question}>
        {step.question}
      </Text>
      {step.isList && (
        <View style={styles.chips}>
          {facts.map((fact) => (
            <View key={fact.id} style={styles.chip}>
              <Text style={styles.chipText}>{fact.value}</Text>
              <IconButton
                icon="ic_close"
                size={14}
                label={`${t('delete')} ${fact.value}`}
                onPress={() => remove(fact)}
              />
            </View>
          ))}
        </View>
      )}
      <View style={styles.answers}>
        <Answer
          icon="ic_correct"
          label={t('yes')}
          color={themeValue('$primaryColor')}
          onPress={() => onAnswer(facts, true)}
        />
        <Answer
          icon="ic_Pathas"
          label={t('no')}
          color={themeValue('$gray3')}
          onPress={() => onAnswer(facts, false)}
        />
      </View>
    </Animated.View>
  );
}

type AnswerProps = { icon: IconName; label: string; color: string; onPress: () => void };

function Answer({ icon, label, color, onPress }: AnswerProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.answer, pressed && styles.pressed]}
    >
      <View style={[styles.ring, { borderColor: color }]}>
        <QVImage source={icon} tintColor={color} style={styles.mark} />
      </View>
      <Text style={styles.answerLabel}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  step: { gap: 16, padding: 16, borderRadius: 16, backgroundColor: '$componentBackground' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  question: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 23,
    backgroundColor: 'white',
  },
  chipText: { flexShrink: 1, fontSize: '$13n' },
  answers: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  answer: { alignItems: 'center', gap: 4 },
  pressed: { opacity: 0.6 },
  ring: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 24,
    backgroundColor: 'white',
  },
  mark: { width: 22, height: 22 },
  answerLabel: { color: '$gray2', fontSize: '$11n' },
});
