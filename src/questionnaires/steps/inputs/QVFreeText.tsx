import { useState } from 'react';

import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVTextField } from '#/ui/fields/QVTextField';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { TypedStep } from './TypedStep';

const LONGEST = 160;
const MOST_KEPT = 5000;

export function QVFreeText(props: StepProps<'free_text'>) {
  const [text, setText] = useState(props.item.answered?.join(', ') ?? '');
  // What is dictated or pasted is never cut: the end may be what matters.
  const excess = text.length - LONGEST;
  return (
    <TypedStep {...props} text={text} isValid={excess <= 0}>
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
      {excess > 0 && (
        <AnnouncedText style={styles.tooLong}>
          {t('questionTooLong', counted('lettersCounted', excess, true))}
        </AnnouncedText>
      )}
      <Text style={styles.counter}>{`${text.length} / ${LONGEST} ${t('characters')}`}</Text>
    </TypedStep>
  );
}

const styles = createStyles({
  box: { height: 115 },
  tooLong: { color: '$red4', fontSize: '$12n', lineHeight: 22 },
  counter: { alignSelf: 'flex-end', color: '$gray2', fontSize: '$11n' },
});
