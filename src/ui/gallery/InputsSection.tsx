import { useRef } from 'react';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPlainInput, type QVPlainInputHandle } from '#/ui/fields/QVPlainInput';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { Specimen } from './Specimen';

export function InputsSection() {
  const slider = useRef<QVSliderHandle>(null);
  const number = useRef<QVPlainInputHandle>(null);
  return (
    <Specimen name="QVSlider, QVPlainInput">
      <QVPlainInput
        ref={number}
        testID="height"
        placeHolder="0"
        accessibilityLabel={t('height')}
        keyboardType="numeric"
        onChange={(value) => slider.current?.updateValue(value)}
        containerStyle={styles.number}
        inputStyle={styles.digits}
      />
      <QVSlider
        ref={slider}
        label={t('height')}
        minimumValue={45}
        maximumValue={220}
        onValueChange={(value) => number.current?.set(value)}
      />
    </Specimen>
  );
}

const styles = createStyles({
  number: { alignSelf: 'center', width: 96, borderRadius: 10, backgroundColor: 'white' },
  digits: { fontFamily: '$fontBoldNew', fontSize: '$18n', textAlign: 'center' },
});
