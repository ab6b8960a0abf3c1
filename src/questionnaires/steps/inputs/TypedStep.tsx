/*
 * Puts title and button around a field that the caller passes as children; the caller also keeps
 * the text, which is answered just as given.
 */
import type { ReactNode } from 'react';

import { t } from '#/core/text/translate';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { StepFrame } from '#/ui/frame/StepFrame';
import { StepButton } from '../StepButton';

type Props = StepProps<'text'> & { text: string; isValid?: boolean; children: ReactNode };

/** A question around the field in which its answer is typed. */
export function TypedStep({ item, isCdm, text, isValid = true, onAddAnswer, children }: Props) {
  // An invalid text blocks the button in any case, an empty one only when the question is
  // mandatory.
  return (
    <StepFrame
      title={t(item.question ?? '')}
      actions={
        <StepButton
          isCdm={isCdm}
          color="$primaryColor2"
          disabled={!isValid || (Boolean(item.is_mandatory) && text === '')}
          onPress={() => onAddAnswer(text)}
        />
      }
    >
      {children}
    </StepFrame>
  );
}
