import { navigate } from '#/core/navigation';
import { type PhrPerson, WIFE } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { askWhich } from '#/ui/overlays/askFirst';
import { isHusbands, isWife, lacksWife, nameOfOwner } from './relations';
import { personName } from './shortName';

/** Opens the page of a person of the family, who can be changed there. */
export const openProfile = (phr: PhrPerson): void =>
  navigate(pregnancyValue('QVProfileVcNewPregnancy', 'QVPhrProfile'), { phr, phrId: phr.phr_id });

const openRecord = (phr: PhrPerson) => navigate('QVPHRHome', { phr, phrId: phr.phr_id });

/**
 * Opens what the menu calls the medical record. The pregnancy edition is a woman's: on her husband's account she would take
 * his record for hers, and his doctors would read of her allergies.
 */
export async function openOwnRecord(member: Member): Promise<void> {
  const { myPhr = {}, phrs = [] } = member;
  if (!isHusbands(member)) return openRecord(myPhr);
  const missing: PhrPerson = { phr_relation_type_id: WIFE };
  const wives = lacksWife(member) ? [missing] : phrs.filter(isWife);
  const whose = await askWhich(t('whoseRecord'), [
    ...wives.map((wife): [string, PhrPerson] => [personName(wife) ?? t('addWife'), wife]),
    [nameOfOwner(member), myPhr],
  ]);
  if (whose === missing)
    navigate('QVAddEditPHRPerson', {
      phr: missing,
      source: 'more menu',
      refreshData: (added = {}) => openRecord(added),
    });
  else if (whose) openRecord(whose);
}
