import { usePreventRemove } from '@react-navigation/native';
import { type RefCallback, useEffect, useState } from 'react';
import { type HostInstance, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { generateStringArray } from '#/core/utils/lists';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVDateWheelPicker } from '#/ui/fields/QVDateWheelPicker';
import { TextWheel, WheelFrame } from '#/ui/fields/WheelFrame';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { Text } from '#/ui/text/Text';
import { look, ToolPage } from '../ToolPage';
import { OvulationResult } from './OvulationResult';
import { calculateOvulationInfo } from './ovulation';

const CYCLE_DAYS = { shortest: 22, first: 24, longest: 40 };

export function QVOvulationCalculator({ navigation }: ScreenProps) {
  const [step, setStep] = useState<'fillingDay' | 'fillingLength' | 'result'>('fillingDay');
  const asTitle = useChangeInPlace(step);
  // None while the wheels show a day that doesn't exist.
  const [lastPeriod, setLastPeriod] = useState<string>();
  const [cycleLength, setCycleLength] = useState(CYCLE_DAYS.first);
  useEffect(() => void trackEvent('Screen Presented', { page: 'ovulation Calculator' }), []);

  // The way back leads to the first question, not past it.
  usePreventRemove(step === 'fillingLength', ({ data: { action } }) => {
    if (action.type === 'GO_BACK' || action.type === 'POP') setStep('fillingDay');
    else navigation.dispatch(action);
  });

  const calculate = () => {
    trackEvent('Calculator Used', { type: 'Ovulation' });
    setStep('result');
  };
  const cycles = generateStringArray(CYCLE_DAYS.shortest, CYCLE_DAYS.longest)
    .map(Number)
    .map((value) => ({ value, label: daysText(value) }));

  return (
    <ToolPage>
      <Text style={[look.text, look.centred]}>{t('phr_pregnancy_desc')}</Text>
      {/* Only hidden, since the wheels hold their date themselves. */}
      <View style={[look.card, styles.step, step !== 'fillingDay' && styles.hidden]}>
        <Question
          ref={step === 'fillingDay' ? asTitle : undefined}
          text={t('select_last_date_of_last_period')}
        />
        <QVDateWheelPicker onDateChanges={setLastPeriod} onImpossibleDate={() => setLastPeriod(undefined)} />
        <QVButton label={t('next')} disabled={!lastPeriod} onPress={() => setStep('fillingLength')} />
      </View>
      {step === 'fillingLength' && (
        <View style={[look.card, styles.step]}>
          <Question ref={asTitle} text={t('Courselength')} />
          <WheelFrame>
            <TextWheel
              label={t('Courselength')}
              items={cycles}
              value={cycleLength}
              onChange={setCycleLength}
            />
          </WheelFrame>
          <View style={look.choices}>
            <QVButton label={t('calculate_results_female')} onPress={calculate} />
            <QVButton secondary label={t('back')} onPress={() => setStep('fillingDay')} />
          </View>
        </View>
      )}
      {step === 'result' && lastPeriod && (
        <OvulationResult
          asTitle={asTitle}
          info={calculateOvulationInfo(lastPeriod, cycleLength)}
          onAgain={() => setStep('fillingDay')}
        />
      )}
    </ToolPage>
  );
}

function Question({ ref, text }: { ref?: RefCallback<HostInstance>; text: string }) {
  return (
    <Text ref={ref} accessibilityRole="header" style={[look.heading, look.centred]}>
      {text}
    </Text>
  );
}

const styles = createStyles({ step: { gap: 20 }, hidden: { display: 'none' } });
