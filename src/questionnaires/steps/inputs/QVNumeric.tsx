/*
 * Asks for one number, checks it against the range of the question and answers it as text. The
 * state keeps what was typed, and the field shows just that, while the check and the answer use
 * the form that typedNumber makes of it. The error and the disabled button follow from the same
 * check.
 */
import { useState } from 'react';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { typedNumber } from '#/core/utils/numbers';
import { isWithin, LONGEST_MEASURE, type Range } from '#/phr/shared/measures';
import type { PreQuestion } from '#/questionnaires/shared/preQuestions';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { Input } from '#/ui/fields/Input';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { TypedStep } from './TypedStep';

/**
 * Lets through '12', '12.', '.5' and the empty text, but not '.', '-4' or '1.2.3'.
 */
const NUMBER_OR_NOTHING = /^(\d+\.?\d*|\.\d+)?$/;

/** Answers one number, in Latin digits and with a point, however it was typed. */
export function QVNumeric(props: StepProps<'numeric'>) {
  const { item, isCdm } = props;
  const [typed, setTyped] = useState(item.answered?.[0]);
  const text = typedNumber(typed);
  const range = rangeOf(item);
  // An empty text counts as valid, so no error shows before anything is typed; TypedStep still
  // holds it back when the question is mandatory. It is tested first because Number('') is 0,
  // which would then be measured against the range.
  const isValid = text === '' || (NUMBER_OR_NOTHING.test(text) && (!range || isWithin(Number(text), range)));

  return (
    <TypedStep {...props} text={text} isValid={isValid}>
      <Input
        testID="step_number"
        accessibilityLabel={t(item.question ?? '')}
        keyboardType="numeric"
        maxLength={LONGEST_MEASURE}
        placeholder="0"
        placeholderTextColor={themeValue('$gray5')}
        value={typed ?? ''}
        onChangeText={setTyped}
        style={[styles.field, isCdm && styles.cdmField]}
      />
      {item.unit ? <Text style={styles.unit}>{t(item.unit)}</Text> : null}
      {!isValid && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {t('inputValidationError')}
        </AnnouncedText>
      )}
    </TypedStep>
  );
}

/** A range that starts at 0 is none. */
function rangeOf({ questionItem }: PreQuestion): Range | undefined {
  // A missing start becomes NaN or 0 and gives no range either, whatever the end is. From 30 to
  // 200 gives { least: 30, most: 200 }; without an end, most is Infinity.
  const least = Number(questionItem?.range_from);
  return least ? { least, most: Number(questionItem?.range_to ?? Number.POSITIVE_INFINITY) } : undefined;
}

const styles = createStyles({
  field: {
    flexGrow: 0,
    alignSelf: 'center',
    width: 168,
    minHeight: 76,
    marginTop: 16,
    borderBottomWidth: 2,
    borderColor: '$primaryColor',
    backgroundColor: '$backGroundColor',
    color: '$gray1',
    fontFamily: '$fontBoldNew',
    fontSize: 48,
    textAlign: 'center',
  },
  cdmField: { borderColor: '$blue6', backgroundColor: '$backgroundBlue' },
  unit: { marginTop: 12, color: '$gray2', fontSize: '$14n', textAlign: 'center' },
  error: { marginTop: 12, color: '$red4', fontSize: '$12n', textAlign: 'center' },
});
