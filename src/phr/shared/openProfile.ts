import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { pregnancyValue } from '#/core/settings/edition';

/** Opens the page of a person of the family, who can be changed there. */
export const openProfile = (phr: PhrPerson): void =>
  navigate(pregnancyValue('QVProfileVcNewPregnancy', 'QVPhrProfile'), { phr, phrId: phr.phr_id });
