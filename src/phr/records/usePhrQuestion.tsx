import { useEffect, useEffectEvent, useRef } from 'react';

import type { PhrPerson } from '#/core/records/health';
import { isUnanswered, isUnnamed } from '#/phr/shared/recordLists';
import type { PhrListParams } from '#/phr/types';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVPhrQuestionPopUp } from './QVPhrQuestionPopUp';

/**
 * Asks, once while a list is open, whether a person has any records of its kind, unless that is known.
 * `person` is missing as long as the last answer may not have been read yet.
 */
export function usePhrQuestion(
  kind: PhrListParams,
  person: PhrPerson | undefined,
  { isFocused, openEditor }: { isFocused: () => boolean; openEditor: () => void },
): void {
  const wasAsked = useRef(false);

  const ask = useEffectEvent((about: PhrPerson) => {
    const isKnown = !isUnanswered(about, kind.api_key2) || isUnnamed(about, kind.api_key2);
    // Over another screen nobody would know what the question is about.
    if (wasAsked.current || isKnown || !isFocused()) return;
    wasAsked.current = true;
    QVActionSheet.show({
      customView: <QVPhrQuestionPopUp kind={kind} person={about} openEditor={openEditor} />,
    });
  });
  useEffect(() => {
    if (person) ask(person);
  }, [person]);
}
