import { closeScreens } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { quietly } from '#/platform/quietly';
import { leaveDeletedChild } from './switchToPhr';

/**
 * Somebody was deleted, here or on another phone, of which a 404 tells. They go from the list at once, and no screen
 * about them stays.
 */
export function leavePerson(phrId?: PhrId): void {
  if (!phrId) return;
  const { store } = Constants;
  const left = currentMember()?.phrs?.filter(({ phr_id }) => !isSameId(phr_id, phrId));
  if (store && left) {
    store.dispatch(updatePhrs(left));
    quietly(() => leaveDeletedChild(left, store.dispatch));
  }
  closeScreens(({ params }) => {
    const about: { phr?: PhrPerson; phrId?: PhrId } = Object(params);
    return isSameId(about.phrId ?? about.phr?.phr_id, phrId);
  });
}
