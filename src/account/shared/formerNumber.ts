import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { wholeFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { isOwnPerson } from '#/phr/shared/relations';
import { shortName } from '#/phr/shared/shortName';
import { storage } from '#/platform/storage/fastStore';
import { askFirst } from '#/ui/overlays/askFirst';
import { isSamePhone, shownPhone } from './phones';

/**
 * The relatives about whom doctors call on a number of the member's: "my number" was written into their records. The member's
 * own record changes with the account, without a question.
 */
export const calledOn = (phone?: string | null): PhrPerson[] =>
  phone ? wholeFamily().filter((one) => !isOwnPerson(one) && isSamePhone(one.phone, phone)) : [];

const entryOf = ({ phr_id }: PhrPerson) => `formerPhone_${phr_id}` as const;

/** Whether a record still has a number that the member has given up. Nobody has said since that it is the relative's now. */
export const isGivenUp = (person: PhrPerson): boolean =>
  Boolean(person.phone) && isSamePhone(storage.getString(entryOf(person)), person.phone);

/** The member has chosen it for the relative. */
export const takeUpNumber = (person: PhrPerson): void => storage.delete(entryOf(person));

/** Offers the member's new number for the records that still have the former one, each by a code of its own. */
export function renewNumberOf([person, ...others]: PhrPerson[], phone: string): void {
  if (!person || isSamePhone(person.phone, phone)) return;
  const goOn = () => renewNumberOf(others, phone);
  const name = shortName(person) ?? '';
  storage.set(entryOf(person), person.phone ?? '');
  askFirst(
    {
      title: t('recordHasFormerNumber', name),
      body: t('doctorsCallFormerNumber', name, shownPhone(person.phone)),
      yes: t('changePhoneNumber'),
      no: t('notNow'),
    },
    () => navigate('QVChangeMobile', { phrInfo: { ...person, phone }, onComplete: goOn }),
    goOn,
  );
}
