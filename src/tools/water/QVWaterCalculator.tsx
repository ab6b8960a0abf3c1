import { useRef, useState } from 'react';
import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { Input } from '#/ui/fields/Input';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/Text';
import { CalculateAgain, look, ToolPage } from '../ToolPage';
import { Glass } from './Glass';
import { activityLevels, calculateWater, readWeight, WEIGHT } from './water';

export function QVWaterCalculator() {
  const [litres, setLitres] = useState<number>();
  if (litres === undefined) return <WaterForm onResult={setLitres} />;

  const consult = () => {
    trackEvent('Water Calc Consult Dr Clicked');
    showConsultationMediums();
  };
  return (
    <ToolPage>
      <View style={look.card}>
        <Glass litres={litres} />
        <Text style={[look.text, look.centred]}>{t('waterCalcCallDocHint')}</Text>
        <QVButton label={t('waterCalcCtaCallDoc')} onPress={consult} />
        <CalculateAgain icon="ic_reload" onPress={() => setLitres(undefined)} />
      </View>
    </ToolPage>
  );
}

function WaterForm({ onResult }: { onResult: (litres: number) => void }) {
  const [{ text, weight }, setEntry] = useState({ text: '', weight: 0 });
  const [addition, setAddition] = useState<number>();
  const slider = useRef<QVSliderHandle>(null);

  const type = (typed: string) => {
    const entry = readWeight(typed);
    setEntry(entry);
    slider.current?.updateValue(entry.weight);
  };

  const calculate = () => {
    if (weight <= 0) return QVAlert.show({ title: t('waterCalcWeightAlert') });
    if (addition === undefined) return QVAlert.show({ title: t('waterCalcActivityAlert') });
    trackEvent('Calculator Used', { Source: 'Water Calculator' });
    onResult(calculateWater(weight, addition));
  };

  return (
    <ToolPage actions={<QVButton label={t('waterCalcStartCta')} onPress={calculate} />}>
      <View style={look.card}>
        <View style={look.row}>
          <Text style={[look.title, look.grow]}>
            {t('preQsWeight')} <Text style={styles.unit}>{t('unit_kg')}</Text>
          </Text>
          <View>
            <Input
              testID="water_weight"
              accessibilityLabel={t('preQsWeight')}
              keyboardType="number-pad"
              returnKeyType="done"
              maxLength={3}
              value={text}
              onChangeText={type}
              style={look.numberField}
            />
          </View>
        </View>
        <QVSlider
          ref={slider}
          label={t('preQsWeight')}
          minimumValue={WEIGHT.min}
          maximumValue={WEIGHT.max}
          step={1}
          onValueChange={(value) => setEntry(readWeight(String(value)))}
        />
      </View>
      <View style={look.choices}>
        <Text accessibilityRole="header" style={look.title}>
          {t('activityLevelLbl')}
        </Text>
        <QVRadioList<number>
          mode="icon"
          data={activityLevels.map((level) => ({ label: t(level.label), value: level.addition }))}
          onValueChange={setAddition}
          style={look.choice}
          containerStyle={look.choices}
        />
      </View>
    </ToolPage>
  );
}

const styles = createStyles({ unit: { fontFamily: '$fontRegularNew' } });
