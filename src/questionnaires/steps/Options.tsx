import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import { TickRow } from '#/ui/choices/TickRow';
import type { PredefinedAnswer, PreQuestion } from '../shared/preQuestions';

type Props = {
  item: PreQuestion;
  chosen: readonly PredefinedAnswer[];
  onPress: (option: PredefinedAnswer) => void;
  isMultiple?: boolean;
  isCdm?: boolean;
};

/** The choices of a question, a row each. */
export function Options({ item, chosen, onPress, isMultiple, isCdm }: Props) {
  return (
    <View accessibilityRole={isMultiple ? undefined : 'radiogroup'}>
      {(item.predefinedAnswers ?? item.options ?? []).map((option, place) => (
        <TickRow
          // biome-ignore lint/suspicious/noArrayIndexKey: choices need not have ids, and never change places
          key={place}
          label={t((isRTL() ? option.answer : (option.answer_en ?? option.answer)) ?? '')}
          isRound={!isMultiple}
          isCdm={isCdm}
          isTicked={chosen.some((one) => isSameOption(one, option))}
          onPress={() => onPress(option)}
        />
      ))}
    </View>
  );
}

export function answeredOptions({ answered = [], predefinedAnswers = [] }: PreQuestion): PredefinedAnswer[] {
  return answered.flatMap((value) => predefinedAnswers.find((option) => option.value === value) ?? []);
}

/** By id, which comes as a number or as a text. Choices without one are told apart by their label. */
export function isSameOption(one: PredefinedAnswer, other: PredefinedAnswer): boolean {
  const nameOf = (option: PredefinedAnswer) => String(option.predefined_answer_id ?? option.answer);
  return nameOf(one) === nameOf(other);
}
