/*
 * Draws the question's text box with a counter that turns red past the limit. The owner keeps the
 * text and gets each edit through `onChange`; before sending, it calls `validate` through the ref,
 * which puts the reason for a refusal under the field.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVTextField } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/text/Text';
import { LONGEST_QUESTION, SHORTEST_QUESTION } from './question';

export type ConsultationTextBoxHandle = {
  /** Says under the field when the question is too short or too long. */
  validate(): boolean;
};

/**
 * The cap of the field itself, far above the length at which a question is refused, so that a long
 * text can be kept and then shortened.
 */
const MOST_KEPT = 5000;
const HEIGHT = 198;
const LEAST = 60;
/** Of the frame around the text. */
const FRAME = 28;

type Props = {
  ref?: Ref<ConsultationTextBoxHandle>;
  question: string;
  /** The height in which it must be seen whole. */
  room?: number;
  onChange: (question: string) => void;
};

/**
 * Without `room` the text gets its full height: 226 - 28 = 198. A room of 150 leaves 122, and a
 * room of 50 gives the floor of 60, so the box is then taller than its room.
 */
export function ConsultationTextBox({ ref, question, room = HEIGHT + FRAME, onChange }: Props) {
  const field = useRef<QVTextFieldHandle>(null);
  // What is dictated or pasted is never cut: the end may be what matters.
  const isTooLong = question.length > LONGEST_QUESTION;
  // There is no dependency list, so the handle is renewed with each render and `validate` judges
  // the current text.
  useImperativeHandle(ref, () => ({
    validate() {
      // The length is taken untrimmed, so spaces count. Both limits are inclusive.
      const isTooShort = question.length < SHORTEST_QUESTION;
      if (isTooShort) field.current?.showErrorMsg(t('shortConsultationError'));
      else if (isTooLong) field.current?.showErrorMsg(t('questionTooLong'));
      return !isTooShort && !isTooLong;
    },
  }));

  return (
    <View>
      <QVTextField
        ref={field}
        multiline
        removePlaceHolder
        testID="askConsultationTxt"
        placeholder={t('askConsultationPlaceholder')}
        maxLength={MOST_KEPT}
        value={question}
        onChangeText={(text) => onChange(text)}
        disableAutoHeight
        textStyle={[styles.text, { height: Math.max(Math.min(HEIGHT, room - FRAME), LEAST) }]}
        containerStyle={styles.box}
        style={styles.field}
      />
      <Text testID="maxLengthCons" style={[styles.counter, isTooLong && styles.tooLong]}>
        {`${question.length} / ${LONGEST_QUESTION} ${t('characters')}`}
      </Text>
    </View>
  );
}

const styles = createStyles({
  field: { marginBottom: 0 },
  box: { borderRadius: 12 },
  text: { fontSize: '$14n' },
  counter: { alignSelf: 'flex-end', color: '$gray3', fontSize: '$12n', lineHeight: 20 },
  tooLong: { color: '$red4' },
});
