import { useRef } from 'react';

import type { Navigation } from '#/core/routes';
import { untilTold } from '#/home/shared/confirmed';
import { useReturn } from '#/ui/hooks/useReturn';
import type { AskParams } from './askParams';

/**
 * Who has pressed "Send" takes the question for asked, though its steps are still to come. If they neither end them nor see
 * the form again, the next start tells them.
 */
export function useUntilAsked(navigation: Navigation, form: AskParams) {
  const end = useRef(() => {});
  useReturn(navigation, () => end.current());
  return {
    begin(text: string): void {
      const begin = { name: 'QVAskFreeQuestion', params: form } as const;
      const ended = new Promise<void>((resolve) => {
        end.current = resolve;
      });
      untilTold({ kind: 'question', sent: true, text, begin }, () => ended);
    },
    end: () => end.current(),
  };
}
