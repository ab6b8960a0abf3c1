/*
 * Takes a longer text with a counter below it. The field accepts far more than may be answered:
 * beyond the limit the counter changes colour and the button is disabled until the text has been
 * shortened.
 */
import { useState } from 'react';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVTextField } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/text/Text';
import { TypedStep } from './TypedStep';

const LONGEST = 160;
/** What is dictated or pasted is never cut: the end may be what matters. */
const MOST_KEPT = 5000;

export function QVFreeText(props: StepProps<'free_text'>) {
  const [text, setText] = useState(props.item.answered?.join(', ') ?? '');
  // Exactly 160 still passes, 161 does not. The length counts UTF-16 units, so an emoji can count
  // as two or more.
  const isTooLong = text.length > LONGEST;
  return (
    <TypedStep {...props} text={text} isValid={!isTooLong}>
      <QVTextField
        testID="step_free_text"
        placeholder={t(props.item.question ?? '')}
        removePlaceHolder
        multiline
        disableAutoHeight
        disableKeyboard
        keyboardType="name-phone-pad"
        maxLength={MOST_KEPT}
        isCdm={props.isCdm}
        textStyle={styles.box}
        defaultValue={text}
        onChangeText={setText}
      />
      <Text
        style={[styles.counter, isTooLong && styles.tooLong]}
      >{`${text.length} / ${LONGEST} ${t('characters')}`}</Text>
    </TypedStep>
  );
}

const styles = createStyles({
  box: { height: 115 },
  counter: { alignSelf: 'flex-end', color: '$gray2', fontSize: '$11n' },
  tooLong: { color: '$red4' },
});
