import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { isPregnancyApp } from '#/core/settings/edition';
import { listed } from '#/core/text/listed';
import { isSameName } from '#/core/text/matchesTyped';
import { type TextKey, t } from '#/core/text/translate';
import { writtenDay } from '#/core/utils/dates';
import { getGenderKey, nameParts, wholeName } from '#/core/utils/people';
import { askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { changedFields } from './changedFields';
import { isChild } from './relations';

/** Neither answer looks like the one to press: a hurried mother had the same child twice. */
const ask = (title: TextKey, there: string, entered: string): Promise<boolean | undefined> =>
  askWhich(t(title, there, entered), [
    [t('noSamePerson'), false],
    [t('yesAnotherPerson'), true],
  ]);

const withBirth = (person: PhrPerson): string =>
  listed([wholeName(person), writtenDay(person.date_of_birth)]);

/** Asks whether somebody new is another than the one who is there. */
export const isAnotherPerson = (there: PhrPerson, entered: PhrPerson) =>
  ask('isAnotherPerson', withBirth(there), withBirth(entered));

/** What a newborn is called until there is a name: "المولودة", and of twins "المولود الثاني", as the app advises. */
const STAND_IN = /^(المولود|baby|newborn)/i;
export const isUnnamed = (person: PhrPerson): boolean => STAND_IN.test(wholeName(person));

const identityOf = (person: PhrPerson) => [
  ...Object.values(nameParts(wholeName(person))),
  person.gender && getGenderKey(person.gender),
  person.date_of_birth,
  person.phr_relation_type_id,
];

/**
 * Whoever gets a used phone, or wants to add somebody, may write over the person who is there: their illnesses and
 * medicines would be the other's. So a new first name beside another change is asked about, and a new sex with a new birth
 * date. Where `chooseOther` leads to the right person, the first name is enough. `leave` closes the form of somebody who
 * stays as they were.
 */
export async function isStillThem(
  there: PhrPerson,
  entered: PhrPerson,
  leave: () => void,
  chooseOther?: () => void,
): Promise<boolean> {
  if (isUnnamed(there)) return true;
  const now = identityOf(entered);
  const differs = identityOf(there).map((was, at) => was && now[at] && !isSameName(`${was}`, `${now[at]}`));
  const [isRenamed, , hasOtherSex, hasOtherBirth] = differs;
  const isMaybeAnother = isRenamed
    ? chooseOther || differs.filter(Boolean).length > 1
    : hasOtherSex && hasOtherBirth;
  if (!isMaybeAnother) return true;

  const toldOf = isRenamed ? wholeName : withBirth;
  const isAnother = await ask('isAnotherThanRecorded', toldOf(there), toldOf(entered));
  if (!isAnother) return isAnother === false;
  leave();
  if (chooseOther) {
    chooseOther();
    return false;
  }
  // What they have not changed is the other's.
  const { date_of_birth, gender, phr_relation_type_id } = changedFields(there, entered);
  const phr = { name: isRenamed ? wholeName(entered) : '', date_of_birth, gender, phr_relation_type_id };
  // That edition adds children alone.
  if (isPregnancyApp() && !isChild(there)) QVAlert.show({ title: t('needsOwnAccount', wholeName(entered)) });
  else navigate('QVAddEditPHRPerson', { phr });
  return false;
}
