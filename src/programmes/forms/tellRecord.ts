import type { PhrId, PhrRecord } from '#/core/records/health';
import type { EntryAnswer } from '#/core/records/programmes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameName } from '#/core/text/matchesTyped';
import { addTold, readPerson, replaceRecord } from '#/phr/shared/changePerson';
import { isListed, namedIn, rowsOf } from '#/phr/shared/recordLists';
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
  const disease = diabetesWith(choices);
  const outdated = rowsOf(person, 'disease')?.find(
    (row) => disease.some((one) => isListed([row], 'disease', one)) && isNotedFrom(form, row),
  );
  // Who has none in the record has said so.
  if (!outdated) return addTold(phrId, { drug });
  const named = { ...namedIn(outdated, 'disease'), note: disease[0]?.note };
  const changed = await replaceRecord(phrId, 'disease', outdated, named);
  return changed.code === 200 ? addTold(phrId, { drug }) : changed;
}

/** A note of somebody's own stays as it is. */
function isNotedFrom(form: GroupedAnswer[], { note }: PhrRecord): boolean {
  const labels = form
    .flatMap(({ twPatientCategoryQuestion: one }) => (one ? choicesOf(one, inBothLanguages) : []))
    .flatMap(({ answer, answer_en }) => [answer, answer_en]);
  return Boolean(note?.split(/[،,] /).every((part) => labels.includes(part)));
}

/** A medicine that is no longer among the answers may still be taken for something else. */
export function offerToForgetDropped(phrId: PhrId, form: GroupedAnswer[], edits: EntryAnswer[]): void {
  const dropped = without(medicinesIn(form, []), medicinesIn(form, edits));
  if (dropped.length > 0) offerToDeleteRecord(phrId, { names: dropped });
}
