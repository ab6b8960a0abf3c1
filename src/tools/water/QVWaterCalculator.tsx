import { useState } from 'react';
import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/text/Text';
import { QVSliderField } from '../QVSliderField';
import { CalculateAgain, look, ToolPage } from '../ToolPage';
import { Glass } from './Glass';
import { activityLevels, calculateWater, readWeight, WEIGHT } from './water';

export function QVWaterCalculator() {
  const [litres, setLitres] = useState<number>();
  const asTitle = useChangeInPlace(litres ? 'result' : 'form');
  if (!litres) return <WaterForm onResult={setLitres} />;

  const consult = () => {
    trackEvent('Water Calc Consult Dr Clicked');
    showConsultationMediums();
  };
  return (
    <ToolPage>
      <View style={look.card}>
        <Glass ref={asTitle} litres={litres} />
        <Text style={[look.text, look.centred]}>{t('waterCalcCallDocHint')}</Text>
        <QVButton label={t('waterCalcCtaCallDoc')} onPress={consult} />
        <CalculateAgain icon="ic_reload" onPress={() => setLitres(undefined)} />
      </View>
    </ToolPage>
  );
}

function WaterForm({ onResult }: { onResult: (litres: number) => void }) {
  const [weight, setWeight] = useState(0);
  const [addition, setAddition] = useState<number>();

  const calculate = () => {
    if (weight <= 0) return QVAlert.show({ title: t('waterCalcWeightAlert') });
    if (addition === undefined) return QVAlert.show({ title: t('waterCalcActivityAlert') });
    trackEvent('Calculator Used', { Source: 'Water Calculator' });
    onResult(calculateWater(weight, addition));
  };

  return (
    <ToolPage actions={<QVButton label={t('waterCalcStartCta')} onPress={calculate} />}>
      <QVSliderField
        testID="water_weight"
        title={t('preQsWeight')}
        unit={t('unit_kg')}
        min={WEIGHT.min}
        max={WEIGHT.max}
        initialText=""
        read={readWeight}
        onChange={setWeight}
      />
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
