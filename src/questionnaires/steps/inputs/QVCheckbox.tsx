/*
 * Lets several choices be ticked and answers with the options themselves. The list of chosen
 * options is the only state: it starts from the earlier answers, Options shows it and toggle
 * changes it. A question that is not mandatory can be answered with an empty list.
 */
import { useState } from 'react';
import { LayoutAnimation } from 'react-native';

import { t } from '#/core/text/translate';
import type { PredefinedAnswer } from '#/questionnaires/shared/preQuestions';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { StepFrame } from '#/ui/frame/StepFrame';
import { answeredOptions, isSameOption, Options } from '../Options';
import { StepButton } from '../StepButton';

/** Answers the choices in the order in which they were ticked. */
export function QVCheckbox({ item, isCdm, loading, onAddAnswer }: StepProps<'checkbox'>) {
  const [chosen, setChosen] = useState(() => answeredOptions(item));

  const toggle = (option: PredefinedAnswer) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    // One filter serves both ways: if the list got shorter, the option was ticked and is now gone,
    // otherwise it goes to the end. From [A, B] a tap on A gives [B], and another gives [B, A].
    const others = chosen.filter((one) => !isSameOption(one, option));
    setChosen(others.length < chosen.length ? others : [...chosen, option]);
  };

  return (
    <StepFrame
      title={t(item.question ?? '')}
      actions={
        <StepButton
          isCdm={isCdm}
          loading={loading}
          disabled={Boolean(item.is_mandatory) && chosen.length === 0}
          onPress={() => onAddAnswer(chosen)}
        />
      }
    >
      <Options isMultiple item={item} isCdm={isCdm} chosen={chosen} onPress={toggle} />
    </StepFrame>
  );
}
