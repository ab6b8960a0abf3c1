import { useEffect, useEffectEvent, useRef } from 'react';

import type { PhrPerson } from '#/core/records/health';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { storedTexts } from '#/core/utils/storedValue';
import { addTold } from '#/phr/shared/changePerson';
import { isUnanswered, type NewRecord, type RecordList } from '#/phr/shared/recordLists';
import type { PhrListParams } from '#/phr/types';
import { keyValue } from '#/platform/storage/keyValue';
import { withMedicinesNow } from '#/reminders/shared/medicinesNow';
import { askWhether } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVPhrQuestionPopUp } from './QVPhrQuestionPopUp';

/** What alarms, prescriptions and the doctors here tell of a list, and the record lacks. */
async function foundFor(person: PhrPerson, list: RecordList): Promise<NewRecord[]> {
  if (list !== 'drug' && list !== 'allergy') return [];
  const { data } = await withMedicinesNow(person.phr_id, Promise.resolve({ code: 200, data: person }));
  return (list === 'drug' ? data?.takesNow : data?.foundAllergies) ?? [];
}

/** Those to whose recording somebody has said "no". */
const refusedFor = ({ phr_id }: PhrPerson) => `notToRecord_${phr_id}` as const;

async function offerToRecord(
  person: PhrPerson,
  list: RecordList,
  found: NewRecord[],
  refused: string[],
): Promise<void> {
  const records = found.filter(({ title }) => !refused.includes(title));
  if (records.length === 0) return;
  const titles = records.map(({ title }) => title);
  const isWanted = await askWhether(
    list === 'drug'
      ? { title: t('recordMedicinesNow'), body: titles.join('\n') }
      : { title: t('addToRecord', listed(titles)), body: person.name },
  );
  if (isWanted === false) keyValue.set(refusedFor(person), JSON.stringify([...refused, ...titles]));
  if (!isWanted) return;
  const response = await addTold(person.phr_id, { [list]: records });
  if (response.code !== 200) showAllResponseMessage(response);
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
    // Who deletes one of them is not asked about more.
    wasAsked.current = true;
    const found = await foundFor(about, kind.api_key2);
    const refused = await storedTexts(refusedFor(about));
    // Over another screen nobody would know what the question is about.
    if (!isFocused()) {
      wasAsked.current = false;
      return;
    }
    // Who has alarms for three medicines isn't asked whether there are any: a "no" would tell doctors that there are none.
    if (found.length > 0) return offerToRecord(about, kind.api_key2, found, refused);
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
