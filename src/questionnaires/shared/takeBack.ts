/*
 * Undoes saved answers in steps: read the record as it is now, remove or restore list entries, end
 * a pregnancy that came with the answers, and write the old fields back last. Each step that fails
 * shows its message and ends the run with false. Earlier steps are not rolled back; a repeated run
 * reads the record afresh and carries on from there.
 */
import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { runningPregnancy } from '#/core/records/pregnancy';
import { isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { changePerson, type PersonChange, readPerson, replaceRecord } from '#/phr/shared/changePerson';
import { noteWeight } from '#/phr/shared/measures';
import { isListed, type ListAnswers, namedIn, recordLists, rowIdOf, rowsOf } from '#/phr/shared/recordLists';
import { undoPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { saidMaybe } from '#/pregnancy/shared/isPregnant';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { historyKinds } from './commonEntries';

/** Has a record say again what it said before these answers. What was changed since then stays. */
export async function takeBack(
  before: PhrPerson,
  { lists = {}, ...answers }: PersonChange,
): Promise<boolean> {
  const { phr_id } = before;
  const { data: now, ...read } = await readPerson(phr_id);
  if (read.code !== 200 || !now) return refused(read);

  const former: ListAnswers = {};
  for (const list of historyKinds.filter((kind) => lists[kind])) {
    // An entry that was there before the answers is never touched. If the former rows are unknown,
    // nothing counts as new and nothing is removed.
    const isNew = (row: PhrRecord) =>
      rowsOf(before, list)?.every((old) => !isSameId(rowIdOf(old, list), rowIdOf(row, list)));
    // An answer of "none" has no entries to remove, but what was said about the list is still
    // restored below.
    for (const record of Array.isArray(lists[list]) ? lists[list] : []) {
      const added = rowsOf(now, list)?.find((row) => isListed([row], list, record) && isNew(row));
      // Already gone, for instance through an earlier run that failed later on.
      if (!added) continue;
      const { replaces: old } = record;
      // An entry that took the place of another gets the old name and note back; one that was
      // simply added is removed.
      const response = await (old
        ? replaceRecord(phr_id, list, added, { ...namedIn(old, list), note: old.note ?? undefined })
        : recordLists[list].remove({ id: rowIdOf(added, list) }));
      if (!isTaken(response)) return refused(response);
    }
    const said = before[`having_${list}`];
    // "no" becomes "none", any other word "some", and no word at all "unanswered".
    former[list] = said === 'no' ? 'none' : said ? 'some' : 'unanswered';
  }

  // The weeks that were told with a "yes" are a record of their own.
  const isCounted = answers.having_pregnancy && runningPregnancy(now) && !runningPregnancy(before);
  if (isCounted && !(await undoPregnancy(now))) return false;

  // Only fields that still hold the answer go back: 12 against "12.0" does, a `smoker` changed
  // since does not. A field that had no value before is sent as null, which clears it.
  const fields: PersonChange = Object.fromEntries(
    Object.entries(answers)
      .filter(([field, answer]) => isSameValue(Object(now)[field], answer))
      .map(([field]) => [field, Object(before)[field] ?? null]),
  );
  const response = await changePerson(phr_id, { ...fields, lists: former });
  if (response.code !== 200) return refused(response);
  if (answers.having_pregnancy) saidMaybe.remove(phr_id);
  // It is no younger for having come back.
  if (fields.weight) noteWeight(phr_id, { weight: Number(fields.weight), foundOn: isoDay() });
  return true;
}

function refused(response: ApiResponse): false {
  showAllResponseMessage(response);
  return false;
}

/** The servers write 70 as "70.0". */
export const isSameValue = (one: unknown, other: unknown) => one === other || Number(one) === Number(other);
