import { closeScreens } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { quietly } from '#/platform/quietly';
import { leaveDeletedChild } from './switchToPhr';

/** What screens about a person call them. */
type Whose = { phr?: PhrPerson; phr_id?: PhrId; phrId?: PhrId };

/** Money that is on its way is followed to the end, and a question can be asked for somebody else. */
const STAYING: string[] = ['QV3DSecurePaymentVC', 'QVAskFreeQuestion', 'QVPHRQuestions'];

/**
 * Somebody was deleted, here or on another phone, of which a 404 tells, or the member who is read again. They go from
 * the list at once, and no screen about them stays.
 */
export function leavePerson(phrId?: PhrId): void {
  if (!phrId) return;
  const { store } = Constants;
  const left = currentMember()?.phrs?.filter(({ phr_id }) => !isSameId(phr_id, phrId));
  if (store && left) {
    store.dispatch(updatePhrs(left));
    quietly(() => leaveDeletedChild(left, store.dispatch));
  }
  closeScreens(({ name, params }) => {
    const { phr, phr_id = phr?.phr_id, phrId: id = phr_id }: Whose = Object(params);
    return isSameId(id, phrId) && !STAYING.includes(name);
  });
}
