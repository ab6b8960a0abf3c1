import { accountHolder } from '#/account/shared/accountHolder';
import { navigate } from '#/core/navigation';
import { OWN, type PhrPerson } from '#/core/records/health';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { listed } from '#/core/text/listed';
import { isSameName } from '#/core/text/matchesTyped';
import { type TextKey, t } from '#/core/text/translate';
import { writtenDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { getGenderKey, nameParts, wholeName } from '#/core/utils/people';
import { isPregnant } from '#/pregnancy/shared/isPregnant';
import { askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { changedFields } from './changedFields';
import { isUnanswered, type RecordList, recordLists } from './recordLists';
import { isChild } from './relations';
import { ownPerson } from './useOwnPerson';

/** Neither answer looks like the one to press: a hurried mother had the same child twice. */
const ask = (title: TextKey, there: string, entered: string): Promise<boolean | undefined> =>
  askWhich(t(title, there, entered), [
    [t('noSamePerson'), false],
    [t('yesAnotherPerson'), true],
  ]);

const withName = (person: PhrPerson): string => accountHolder({ ...person, name: wholeName(person) }) ?? '';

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

const hasAlarm = ({ phr_id }: PhrPerson): boolean =>
  Boolean(Constants.store?.getState().phrData.reminders?.all.some((one) => isSameId(one.phr_id, phr_id)));

/** Who never asked a doctor may rely on an alarm, or count her weeks, all the same. */
const holdsSomething = (person: PhrPerson): boolean =>
  Object.keys(recordLists).some((list) => !isUnanswered(person, list as RecordList)) ||
  hasAlarm(person) ||
  isPregnant(person) === true;

const bornIn = (person: PhrPerson) => person.date_of_birth?.slice(0, 4);

/**
 * Whoever gets a used phone, or wants to add somebody, may write over the person who is there: their illnesses and
 * medicines would be the other's. So a new first name beside another change is asked about, and a new sex with a new birth
 * date. Who signed up by phone has told no name, and in their hurry often the age and sex of the patient: once that record
 * holds something, one of the two is enough. Where `chooseOther` leads to the right person, the first name is. `leave`
 * closes the form of somebody who stays as they were.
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
  const isNameless = !wholeName(there);
  const isMaybeAnother = isNameless
    ? (hasOtherSex || (hasOtherBirth && bornIn(there) !== bornIn(entered))) && holdsSomething(there)
    : isRenamed
      ? chooseOther || differs.filter(Boolean).length > 1
      : hasOtherSex && hasOtherBirth;
  if (!isMaybeAnother) return true;

  const hasNewName = isNameless || isRenamed;
  const toldOf = hasNewName ? withName : withBirth;
  const isAnother = await ask('isAnotherThanRecorded', toldOf(there), toldOf(entered));
  if (!isAnother) return isAnother === false;
  leave();
  if (chooseOther) {
    chooseOther();
    return false;
  }
  // What they have not changed is the other's.
  const { date_of_birth, gender, phr_relation_type_id } = changedFields(there, entered);
  const phr = { name: hasNewName ? wholeName(entered) : '', date_of_birth, gender, phr_relation_type_id };
  // That edition adds children alone.
  if (isPregnancyApp() && !isChild(there)) QVAlert.show({ title: t('needsOwnAccount', wholeName(entered)) });
  else navigate('QVAddEditPHRPerson', { phr });
  return false;
}

type Details = Pick<PhrPerson, 'first_name' | 'last_name' | 'gender' | 'date_of_birth'>;

/** The same for whatever form changes who the member is. */
export function isStillMember(entered: Details, leave: () => void): Promise<boolean> {
  const { first_name, last_name, gender, date_of_birth } = currentMember() ?? {};
  const own = { name: undefined, phr_relation_type_id: OWN };
  const there = { ...ownPerson(), first_name, last_name, gender, date_of_birth, ...own };
  return isStillThem(there, { ...entered, ...own }, leave);
}
