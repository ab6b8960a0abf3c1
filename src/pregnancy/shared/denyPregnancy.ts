import { pregnancyEnd } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { endPregnancy } from '../outcome/endPregnancy';
import { pregnancyOf } from './isPregnant';

/** Who answers a doctor's question with "no" ends what the record still counts on, without saying how. */
export async function denyPregnancy(person: PhrPerson): Promise<void> {
  if (!pregnancyOf(person)) return;
  const { phr_id } = person;
  if (isSameId(phr_id, ownPerson()?.phr_id)) return void (await endPregnancy(''));
  const response = await pregnancyEnd({ phr_id, childbirth: null, miscarriage: 0, end_date: isoDay() });
  if (response.code !== 200) showAllResponseMessage(response);
}
