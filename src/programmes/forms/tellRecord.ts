import type { PhrId, PhrRecord } from '#/core/records/health';
import type { EntryAnswer } from '#/core/records/programmes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameName } from '#/core/text/matchesTyped';
import { isSameId } from '#/core/utils/ids';
import { addTold, readPerson, replaceRecord } from '#/phr/shared/changePerson';
import { rowsOf, titleOf } from '#/phr/shared/recordLists';
import { DIABETES } from '#/questionnaires/shared/commonEntries';
import { offerToDeleteRecord } from '#/reminders/shared/stopMedicine';
import { choicesOf, inBothLanguages } from '../enrolment/programmeQuestions';
import { diabetesWith, medicineTold } from '../enrolment/toldOfHealth';
import { choicesIn, medicinesIn } from './answers';
import type { GroupedAnswer } from './groupAnswers';

const without = (names: string[], others: string[]) =>
  names.filter((name) => !others.some((other) => isSameName(name, other)));

/** Every doctor reads in the person's record what the programme was told, so it follows what is put right there. */
export async function tellRecord(
  phrId: PhrId,
  form: GroupedAnswer[],
  edits: EntryAnswer[],
): Promise<ApiResponse> {
  const drug = without(medicinesIn(form, edits), medicinesIn(form, [])).map(medicineTold);
  const choices = choicesIn(form, edits);
  if (choices.join() === choicesIn(form, []).join()) return addTold(phrId, { drug });

  const { data: person, ...reply } = await readPerson(phrId);
  if (!person) return reply;
  const outdated = rowsOf(person, 'disease')?.find((row) => isToldBy(form, row));
  // Who has none in the record has said so.
  if (!outdated) return addTold(phrId, { drug });
  const changed = await replaceRecord(phrId, 'disease', outdated, diabetesWith(choices));
  return changed.code === 200 ? addTold(phrId, { drug }) : changed;
}

/** Of the form's answers and nothing else: a note of somebody's own stays as it is. */
function isToldBy(form: GroupedAnswer[], row: PhrRecord): boolean {
  const name = isSameId(row.term_id ?? undefined, DIABETES) ? [] : [titleOf(row, 'disease')];
  const told = [...name, ...(row.note?.split(/[،,] /) ?? [])];
  const labels = form
    .flatMap(({ twPatientCategoryQuestion: one }) => (one ? choicesOf(one, inBothLanguages) : []))
    .flatMap(({ answer, answer_en }) => [answer, answer_en]);
  return told.length > 0 && told.every((part) => labels.includes(part));
}

/** A medicine that is no longer among the answers may still be taken for something else. */
export function offerToForgetDropped(phrId: PhrId, form: GroupedAnswer[], edits: EntryAnswer[]): void {
  const dropped = without(medicinesIn(form, []), medicinesIn(form, edits));
  if (dropped.length > 0) offerToDeleteRecord(phrId, { names: dropped });
}
