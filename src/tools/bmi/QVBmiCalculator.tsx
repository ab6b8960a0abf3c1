/*
 * Asks for height and weight and opens the result once both lie within the limits from
 * `Constants`. Each field reports into its own `Measure`, and the button checks the height before
 * the weight. The first one that fails is marked as refused, which puts a message under its field;
 * the next report from that field replaces the whole `Measure` and so drops the mark.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { QVSliderField } from '../QVSliderField';
import { look, ToolPage } from '../ToolPage';
import { bodyMassIndex } from './bodyMassIndex';

/** A refusal stays until the value changes. */
type Measure = { value: number; isRefused?: boolean };

export function QVBmiCalculator() {
  const { MIN_HEIGHT, MAX_HEIGHT, MIN_WEIGHT, MAX_WEIGHT } = Constants;
  // Starts at 0 to agree with the "0" that the field shows before anything is typed.
  const [height, setHeight] = useState<Measure>({ value: 0 });
  const [weight, setWeight] = useState<Measure>({ value: 0 });

  const calculate = () => {
    // Tracked before the checks, so a refused attempt counts as a use too.
    trackEvent('Calculator Used', { type: 'BMI' });
    Keyboard.dismiss();
    // Returning here keeps the weight unchecked until the height is right, so one press marks one
    // field at most.
    if (!isWithin(height, MIN_HEIGHT, MAX_HEIGHT)) return setHeight({ ...height, isRefused: true });
    if (!isWithin(weight, MIN_WEIGHT, MAX_WEIGHT)) return setWeight({ ...weight, isRefused: true });
    // Passed on unrounded, because the class depends on the exact number.
    const result = bodyMassIndex(height.value, weight.value);
    navigate('QVCalculatorResult', { result, weight: weight.value, height: height.value });
  };

  return (
    <ToolPage actions={<QVButton label={t('calculating_body_mass_index')} onPress={calculate} />}>
      <Text style={look.text}>{t('BmiTitle')}</Text>
      <QVSliderField
        testID="bmi_height"
        title={`${t('pre_question_height_question')} (${t('unit_cm')})`}
        min={MIN_HEIGHT}
        max={MAX_HEIGHT}
        error={height.isRefused ? t('height_field_validation_error') : undefined}
        onChange={(value) => setHeight({ value })}
      />
      <QVSliderField
        testID="bmi_weight"
        title={`${t('pre_question_weight_question')} (${t('unit_kg')})`}
        min={MIN_WEIGHT}
        max={MAX_WEIGHT}
        error={weight.isRefused ? t('weight_field_validation_error') : undefined}
        onChange={(value) => setWeight({ value })}
      />
    </ToolPage>
  );
}

/**
 * Both ends are allowed. NaN, from a field without a number, fails either comparison, so an empty
 * field is refused with no check of its own.
 */
const isWithin = ({ value }: Measure, min: number, max: number) => value >= min && value <= max;
