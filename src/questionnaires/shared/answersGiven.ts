import type { PhrPerson } from '#/core/records/health';
import { atLogout } from '#/core/session/atLogout';
import { hasLeftFamily } from '#/core/session/family';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { isRecent } from '#/core/utils/storedValue';
import type { PersonChange } from '#/phr/shared/changePerson';
import { personName, shortName } from '#/phr/shared/shortName';
import { askWhich } from '#/ui/overlays/askFirst';
import { historyKinds, listLabels } from './commonEntries';
import { isSameValue, takeBack } from './takeBack';

/** What was last answered on this phone about one person, and how the record had them before. */
let given: { person: PhrPerson; answers: PersonChange; at: number } | undefined;
/** Who took the wrong name finds that out by then. Later it is another question, and nobody doubts the answers. */
const IN_DOUBT_MS = 30 * 60_000;
atLogout(settleAnswers);

/** The doctor has them, and nobody asks any more whose they are. */
export function settleAnswers(): void {
  given = undefined;
}

/** Remembers what was saved about a patient on the way to a question. What the record said already is no answer of now. */
export function noteAnswers(person: PhrPerson, { lists: told, ...fields }: PersonChange): void {
  const last = isSameId(given?.person.phr_id, person.phr_id) ? given : undefined;
  // Who corrects an answer back to what the record had has said something new.
  const known = Object({ ...person, ...last?.answers });
  const isNews = ([field, answer]: [string, unknown]) => !isSameValue(known[field], answer);
  const answers: PersonChange = Object.fromEntries(Object.entries(fields).filter(isNews));
  if (told) answers.lists = told;
  if (Object.keys(answers).length === 0) return;
  const lists = { ...last?.answers.lists, ...answers.lists };
  for (const list of historyKinds) {
    const [former, added] = [last?.answers.lists?.[list], answers.lists?.[list]];
    if (Array.isArray(former) && Array.isArray(added))
      lists[list] = [...former.filter(({ title }) => !added.some((one) => one.title === title)), ...added];
  }
  given = {
    person: last?.person ?? person,
    answers: { ...last?.answers, ...answers, lists },
    at: Date.now(),
  };
}

/**
 * For whoever chooses another patient: many take the first name of the list in their hurry, and what they answered for
 * a child then stands in their own record, until they say so here. Settles with whether they go on.
 */
export async function leavesAnswers(nextId?: number): Promise<boolean> {
  if (!given || !isRecent(given.at, IN_DOUBT_MS)) return true;
  if (isSameId(given.person.phr_id, nextId) || hasLeftFamily(given.person.phr_id)) return true;
  const { person, answers } = given;
  const name = shortName(person) ?? personName(person);
  // A plain "no" would be meant of the question that is asked now, which is about somebody else.
  const isRight = await askWhich(
    t('isAnswerAbout', personName(person)),
    [
      [t('keepAnswers', name), true],
      [t('deleteAnswers', name), false],
    ],
    `${inWords(answers)}\n\n${t('answersAreSaved')}`,
  );
  if (isRight === undefined) return false;
  if (!isRight) {
    if (!(await takeBack(person, answers))) return false;
    await askWhich(t('answersDeleted', personName(person)), [[t('OK'), true]]);
  }
  given = undefined;
  return true;
}

function inWords({ height, weight, smoker, having_pregnancy, blood_type, lists = {} }: PersonChange): string {
  const told = historyKinds.map((list) => {
    const answer = lists[list];
    return answer === 'none'
      ? t(listLabels[list].none)
      : Array.isArray(answer) && listed(answer.map(({ title }) => title));
  });
  const lines = [
    height && `${t('Height')}: ${height} ${t('unit_cm')}`,
    weight && `${t('Weight')}: ${weight} ${t('unit_kg')}`,
    smoker && `${t('smoker')}: ${t(smoker)}`,
    having_pregnancy && `${t('phrPregnancy')}: ${t(having_pregnancy)}`,
    blood_type && `${t('blood_type')}: ${blood_type}`,
    ...told,
  ];
  return lines.filter(Boolean).join('\n');
}
