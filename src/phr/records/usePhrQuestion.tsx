import { useEffect, useEffectEvent, useRef } from 'react';

import type { PhrPerson } from '#/core/records/health';
import { isUnanswered } from '#/phr/shared/recordLists';
import type { PhrListParams } from '#/phr/types';
import { unlisted } from '#/reminders/shared/medicinesNow';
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
    // Over another screen nobody would know what the question is about.
    if (wasAsked.current || !isFocused()) return;
    // Who deletes one of them is not asked about more.
    wasAsked.current = true;
    // Who has alarms for three medicines isn't asked whether there are any: a "no" would tell doctors that there are none.
    if (!isUnanswered(about, kind.api_key2) || unlisted(about, kind.api_key2).length > 0) return;
    QVActionSheet.show({
      customView: <QVPhrQuestionPopUp kind={kind} person={about} openEditor={openEditor} />,
    });
  });
  useEffect(() => {
    if (person) ask(person);
  }, [person]);
}
