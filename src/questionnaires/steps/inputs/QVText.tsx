/*
 * Takes a short text and leaves it to TypedStep when it may be answered; no check is passed, so
 * only an empty text can be held back.
 */
import { useState } from 'react';

import { t } from '#/core/text/translate';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVTextField } from '#/ui/fields/QVTextField';
import { TypedStep } from './TypedStep';

export function QVText(props: StepProps<'text'>) {
  // Earlier answers become one text: ['a', 'b'] gives 'a, b'.
  const [text, setText] = useState(props.item.answered?.join(', ') ?? '');
  return (
    <TypedStep {...props} text={text}>
      <QVTextField
        testID="step_text"
        upperPlaceHolder={t(props.item.question ?? '')}
        removePlaceHolder
        disableKeyboard
        keyboardType="name-phone-pad"
        isCdm={props.isCdm}
        defaultValue={text}
        onChangeText={setText}
      />
    </TypedStep>
  );
}
