import type { Member } from '#/core/records/member';
import { t } from '#/core/text/translate';
import { getGenderKey } from '#/core/utils/people';
import { askWhether } from '#/ui/overlays/askFirst';

type Holder = Pick<Member, 'name' | 'gender' | 'date_of_birth'>;

/**
 * Says whose account it is, before anything of it is shown: operators give a number to somebody new. Who signed up by
 * phone has told no name. Nothing for an account that was left half made: it holds nothing yet.
 */
export function accountHolder({ name, gender, date_of_birth: born }: Holder = {}): string | undefined {
  if (name?.trim()) return name.trim();
  if (!gender || !born) return undefined;
  return t(getGenderKey(gender) === 'female' ? 'womanBornIn' : 'manBornIn', born.slice(0, 4));
}

/** Whether whoever has proven the account's number is its holder, too. Nothing when nobody has said so. */
export async function isHolder(member: Member, isMerging: boolean): Promise<boolean | undefined> {
  const holder = accountHolder(member);
  if (!holder) return true;
  return askWhether({
    title: t('isHoldersAccountYours', holder),
    body: isMerging ? t('ownAccountIsJoined') : undefined,
    yes: t('takenNumberIsMine'),
    no: t('isNotMine'),
    isFact: true,
  });
}
