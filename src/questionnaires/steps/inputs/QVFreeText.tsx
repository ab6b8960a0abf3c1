import { useState } from 'react';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVTextField } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/text/Text';
import { TypedStep } from './TypedStep';

const LONGEST = 160;

export function QVFreeText(props: StepProps<'free_text'>) {
  const [text, setText] = useState(props.item.answered?.join(', ') ?? '');
  return (
    <TypedStep {...props} text={text}>
      <QVTextField
        testID="step_free_text"
        placeholder={t(props.item.question ?? '')}
        removePlaceHolder
        multiline
        disableAutoHeight
        disableKeyboard
        keyboardType="name-phone-pad"
        maxLength={LONGEST}
        isCdm={props.isCdm}
        textStyle={styles.box}
        defaultValue={text}
        onChangeText={setText}
      />
      <Text style={styles.counter}>{`${text.length} / ${LONGEST} ${t('characters')}`}</Text>
    </TypedStep>
  );
}

const styles = createStyles({
  box: { height: 115 },
  counter: { alignSelf: 'flex-end', color: '$gray2', fontSize: '$11n' },
});
