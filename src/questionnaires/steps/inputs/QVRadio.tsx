/*
 * Lets one choice be made and answers with that option. Another tap replaces the choice but cannot
 * clear it.
 */
import { useState } from 'react';

import { t } from '#/core/text/translate';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { StepFrame } from '#/ui/frame/StepFrame';
import { answeredOptions, Options } from '../Options';
import { StepButton } from '../StepButton';

export function QVRadio({ item, isCdm, loading, onAddAnswer }: StepProps<'radio'>) {
  // Undefined when no earlier answer is among the options. A question that is not mandatory can
  // then be answered as it is, with an empty text.
  const [choice, setChoice] = useState(() => answeredOptions(item)[0]);
  return (
    <StepFrame
      title={t(item.question ?? '')}
      actions={
        <StepButton
          isCdm={isCdm}
          loading={loading}
          disabled={Boolean(item.is_mandatory) && !choice}
          onPress={() => onAddAnswer(choice ?? '')}
        />
      }
    >
      <Options item={item} isCdm={isCdm} chosen={choice ? [choice] : []} onPress={setChoice} />
    </StepFrame>
  );
}
