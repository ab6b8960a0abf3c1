import { pregnancyEnd } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { endPregnancy } from '../outcome/endPregnancy';
import { pregnancyOf } from './isPregnant';
import { EARLIEST_BIRTH_WEEKS, weeksPassed } from './weeks';

/** The way of the birth as the server spells it, or empty for any other end. */
type Ending = 'normal' | 'cesarean' | '';

/**
 * Asks whoever answers "no" about a pregnancy that the record still counts: it may be a slip. Undefined when it goes on.
 */
export async function askHowItEnded(person: PhrPerson): Promise<Ending | undefined> {
  const pregnancy = pregnancyOf(person);
  if (!pregnancy) return '';
  const births: [string, Ending][] = [
    [t('delivery_method_normal'), 'normal'],
    [t('delivery_method_caesarean'), 'cesarean'],
  ];
  return askWhich<Ending | undefined>(t('Pregnancy_over'), [
    [t('stillPregnant'), undefined],
    ...(weeksPassed(pregnancy) < EARLIEST_BIRTH_WEEKS ? [] : births),
    [t('endedWithoutBirth'), ''],
  ]);
}

/** Ends what the record still counts on, as of today. */
export async function denyPregnancy(person: PhrPerson, ending: Ending = ''): Promise<void> {
  if (!pregnancyOf(person)) return;
  const { phr_id } = person;
  if (isSameId(phr_id, ownPerson()?.phr_id)) return void (await endPregnancy(ending ? 'Birth' : '', ending));
  const response = await pregnancyEnd({
    phr_id,
    childbirth: ending || null,
    miscarriage: 0,
    end_date: isoDay(),
  });
  if (response.code !== 200) showAllResponseMessage(response);
}
