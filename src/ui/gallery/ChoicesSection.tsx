/*
 * Shows the choice controls side by side in their variants: ticked, round, disabled, with icons.
 * They are left to keep their own state, as no choice is handed back to this component; only the
 * gender selector is reached from outside, through its ref, when the button asks it to validate.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVGenderSelector, type QVGenderSelectorHandle } from '#/ui/choices/QVGenderSelector';
import { QVRadioCheck } from '#/ui/choices/QVRadioCheck';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { Specimen } from './Specimen';

export function ChoicesSection() {
  const gender = useRef<QVGenderSelectorHandle>(null);
  // Made once, so the array and its objects stay the same through redraws, and the labels keep the
  // language of the first one.
  const [choices] = useState(() => [
    { label: t('female') },
    { label: t('male') },
    { label: t('cancel'), disabled: true },
  ]);
  // Built anew on each draw. The `value` is what `defaultValue` names, so "male" picks the second
  // row.
  const rows = [
    { value: 'female', label: t('female') },
    { value: 'male', label: t('male') },
  ];
  return (
    <View>
      <Specimen name="QVCheckBox">
        <QVCheckBox label={t('termsAndConditionsAccept')} />
        <QVCheckBox checked label={t('termsAndConditionsAccept')} />
        <QVCheckBox circle checked label={t('male')} />
        <QVCheckBox circle label={t('female')} />
        <QVCheckBox disabled label={t('termsAndConditionsAccept')} />
      </Specimen>
      <Specimen name="QVGenderSelector">
        <QVGenderSelector ref={gender} />
        <QVButton secondary label="validate" onPress={() => gender.current?.validate()} />
      </Specimen>
      <Specimen name="QVRadioCheck">
        <QVRadioCheck radioButtons={choices} />
      </Specimen>
      <Specimen name="QVRadioList">
        <QVRadioList data={rows} defaultValue="male" />
      </Specimen>
      <Specimen name="QVRadioList with icons">
        <QVRadioList mode="icon" data={rows} defaultValue="male" />
      </Specimen>
    </View>
  );
}
