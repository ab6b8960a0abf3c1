import { useEffect, useEffectEvent, useRef } from 'react';

import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { addTold } from '#/phr/shared/changePerson';
import { isUnanswered, type NewRecord, rowsOf } from '#/phr/shared/recordLists';
import type { PhrListParams } from '#/phr/types';
import { withMedicinesNow } from '#/reminders/shared/medicinesNow';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVPhrQuestionPopUp } from './QVPhrQuestionPopUp';

const takenNow = async (person: PhrPerson): Promise<NewRecord[]> =>
  (await withMedicinesNow(person.phr_id, Promise.resolve({ code: 200, data: person }))).data?.takesNow ?? [];

/** Who has alarms for three medicines isn't asked whether there are any: a "no" would tell doctors that there are none. */
function offerToRecord({ phr_id }: PhrPerson, drug: NewRecord[]): void {
  askFirst({ title: t('recordMedicinesNow'), body: drug.map(({ title }) => title).join('\n') }, async () => {
    const response = await addTold(phr_id, { drug });
    if (response.code !== 200) showAllResponseMessage(response);
  });
}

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

  const ask = useEffectEvent(async (about: PhrPerson) => {
    if (wasAsked.current) return;
    // Who deletes the last of them is not asked about more.
    wasAsked.current = true;
    if (rowsOf(about, kind.api_key2)?.length) return;
    const taken = kind.api_key2 === 'drug' ? await takenNow(about) : [];
    // Over another screen nobody would know what the question is about.
    if (!isFocused()) {
      wasAsked.current = false;
      return;
    }
    if (taken.length > 0) return offerToRecord(about, taken);
    if (!isUnanswered(about, kind.api_key2)) return;
    QVActionSheet.show({
      disableScroll: true,
      customView: <QVPhrQuestionPopUp kind={kind} person={about} openEditor={openEditor} />,
    });
  });
  useEffect(() => {
    if (person) ask(person);
  }, [person]);
}
