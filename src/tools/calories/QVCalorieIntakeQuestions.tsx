import { type ReactNode, type Ref, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { Animated, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { useBackButton } from '#/ui/overlays/backButton';
import { TitleFirst } from '#/ui/overlays/layers';
import { Text } from '#/ui/text/Text';
import { look, ToolPage } from '../ToolPage';
import type { CalorieAnswers } from './calories';
import { QVSteps } from './QVSteps';
import { ActivityList, NumberQuestion, PickGender } from './questions';

const SLIDE_MS = 300;
const SLIDE_FROM = -300;

const steps = [
  { key: 'age', title: 'theAge', hint: 'theAge', min: 18, max: 117 },
  { key: 'gender', title: 'genderTAW' },
  { key: 'weight', title: 'Weight', hint: 'unit_kg', min: 25, max: 274 },
  { key: 'height', title: 'Height', hint: 'unit_cm', min: 90, max: 244 },
  { key: 'activity', title: 'ActivityTitle' },
] as const;

/** The wheels always stand at an answer. */
type Draft = Partial<CalorieAnswers> & Pick<CalorieAnswers, 'age' | 'weight' | 'height'>;

export function QVCalorieIntakeQuestions({ navigation }: ScreenProps) {
  const [place, setPlace] = useState(0);
  const [answers, setAnswers] = useState<Draft>({ age: 27, weight: 70, height: 180 });
  const step = steps[place] ?? steps[0];
  const title = t(step.title);
  const updateResult = (value: number | string) => setAnswers({ ...answers, [step.key]: value });

  const next = () => {
    const { gender, activity } = answers;
    if (place < steps.length - 1) return setPlace(place + 1);
    if (!gender || !activity) return;
    trackEvent('Calculator Used', { type: 'calorie calculator' });
    navigation.replace('QVCalorieIntakeResult', { result: { ...answers, gender, activity } });
  };

  const back = () => (place > 0 ? setPlace(place - 1) : navigation.goBack());
  useBackButton(place > 0, back);
  const pressBack = useEffectEvent(back);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => navigationBack(() => pressBack()),
      gestureEnabled: place === 0,
    });
  }, [navigation, place]);

  const actions = (
    <>
      <QVButton label={t('next')} disabled={answers[step.key] === undefined} onPress={next} />
      <View style={styles.placeOfBack}>
        {place > 0 && <QVButton secondary label={t('backToPrevious')} onPress={back} />}
      </View>
    </>
  );
  return (
    <ToolPage actions={actions}>
      <QVSteps index={place + 1} count={steps.length} />
      <TitleFirst opening={title}>
        {(ref) => (
          <SlideIn ref={ref} key={step.key} from={place > 0 ? SLIDE_FROM : 0}>
            <Text accessibilityRole="header" style={[look.heading, look.centred]}>
              {title}
            </Text>
            {step.key === 'gender' && (
              <PickGender title={title} value={answers.gender} onValue={updateResult} />
            )}
            {step.key === 'activity' && <ActivityList value={answers.activity} onValue={updateResult} />}
            {'hint' in step && (
              <NumberQuestion
                title={title}
                hint={t(step.hint)}
                min={step.min}
                max={step.max}
                value={answers[step.key]}
                onValue={updateResult}
              />
            )}
          </SlideIn>
        )}
      </TitleFirst>
    </ToolPage>
  );
}

type SlideInProps = { ref: Ref<View>; from: number; children: ReactNode };

function SlideIn({ ref, from, children }: SlideInProps) {
  const [translateX] = useState(() => new Animated.Value(from));
  useEffect(() => {
    const slide = Animated.timing(translateX, {
      toValue: 0,
      duration: SLIDE_MS,
      useNativeDriver: nativeDriver,
    });
    slide.start();
    return () => slide.stop();
  }, [translateX]);
  return (
    <Animated.View ref={ref} style={[styles.step, { transform: [{ translateX }] }]}>
      {children}
    </Animated.View>
  );
}

const styles = createStyles({
  step: { gap: 12 },
  // "Next" stays under the finger from the first step to the last.
  placeOfBack: { minHeight: 52 },
});
