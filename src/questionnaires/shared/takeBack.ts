import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { runningPregnancy } from '#/core/records/pregnancy';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { changePerson, type PersonChange, readPerson, replaceRecord } from '#/phr/shared/changePerson';
import { noteWeight } from '#/phr/shared/measures';
import {
  isListed,
  type ListAnswers,
  type NewRecord,
  namedIn,
  type RecordList,
  recordLists,
  rowIdOf,
  rowsOf,
} from '#/phr/shared/recordLists';
import { denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { saidMaybe } from '#/pregnancy/shared/isPregnant';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** Has a record say again what it said before these answers. What was changed since then stays. */
export async function takeBack(
  before: PhrPerson,
  { lists = {}, ...answers }: PersonChange,
): Promise<boolean> {
  const { phr_id } = before;
  const { data: now, ...read } = await readPerson(phr_id);
  if (read.code !== 200 || !now) return refused(read);

  const former: ListAnswers = {};
  for (const [list, answer] of Object.entries(lists) as [RecordList, ListAnswers[RecordList]][]) {
    for (const record of Array.isArray(answer) ? answer : []) {
      const response = await removeAdded(list, record, before, now);
      if (response && response.code !== 200 && response.code !== 204) return refused(response);
    }
    const said = before[`having_${list}`];
    former[list] = said === 'no' ? 'none' : said ? 'some' : 'unanswered';
  }

  // The weeks that were told with a "yes" are a record of their own.
  const isCounted = answers.having_pregnancy && runningPregnancy(now) && !runningPregnancy(before);
  if (isCounted && !(await denyPregnancy(now))) return false;

  const valueIn = (person: object, field: string) => Object(person)[field] ?? null;
  const fields: PersonChange = Object.fromEntries(
    Object.entries(answers)
      .filter(([field, answer]) => isSameValue(valueIn(now, field), answer))
      .map(([field]) => [field, valueIn(before, field)]),
  );
  const response = await changePerson(phr_id, { ...fields, lists: former });
  if (response.code !== 200) return refused(response);
  if (answers.having_pregnancy) saidMaybe.remove(phr_id);
  // It is no younger for having come back.
  if (fields.weight) noteWeight(phr_id, { weight: Number(fields.weight), foundOn: isoDay() });
  return true;
}

function refused(response: Parameters<typeof showAllResponseMessage>[0]): false {
  showAllResponseMessage(response);
  return false;
}

/** The servers write 70 as "70.0". */
const isSameValue = (one: unknown, other: unknown) => one === other || Number(one) === Number(other);

function removeAdded(list: RecordList, record: NewRecord, before: PhrPerson, now: PhrPerson) {
  const isNew = (row: PhrRecord) =>
    rowsOf(before, list)?.every((old) => !isSameId(rowIdOf(old, list), rowIdOf(row, list)));
  const added = rowsOf(now, list)?.find((row) => isListed([row], list, record) && isNew(row));
  if (!added) return undefined;
  const { replaces } = record;
  return replaces
    ? replaceRecord(before.phr_id, list, added, {
        ...namedIn(replaces, list),
        note: replaces.note ?? undefined,
      })
    : recordLists[list].remove({ id: rowIdOf(added, list) });
}
