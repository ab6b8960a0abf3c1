/*
 * Gathers what a profile screen needs: the person, the count of unseen recommendations and the
 * handlers for its buttons. The id from the route drives both the lookup of the person and the
 * request for the count.
 */
import { getConsultationInbox } from '#/core/endpoints';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isPregnancyApp } from '#/core/settings/edition';
import { deletePhrItem } from '#/phr/family/deletePhrItem';
import { isOwnPerson } from '#/phr/shared/relations';
import { usePerson } from '#/phr/shared/usePerson';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useReply } from '#/ui/hooks/useReply';
import type { ProfileShortcut } from './profileShortcuts';

export type ProfileParams = { phr?: PhrPerson; phrId?: PhrId };

/** What the profile screens of both editions do. */
export function usePersonProfile({ navigation, route }: ScreenProps<ProfileParams>) {
  const { phr = {} } = route.params;
  const phrId = route.params.phrId ?? phr.phr_id;
  // The looked-up person wins over the route's copy, which may be out of date, for instance after
  // a renaming.
  const person = usePerson(phrId) ?? phr;
  const unseen = useReply(() => countUnseen(phrId), phrId);

  return {
    person,
    unseenCount: unseen.data ?? 0,
    close: () => closeScreen({ navigation, route }),
    edit: () =>
      navigation.navigate('QVAddEditPHRPerson', {
        phr: person,
        phrId,
        ...(!isPregnancyApp() && { source: 'more menu' }),
      }),
    /** Nobody deletes themselves. */
    remove: person.phr_id && !isOwnPerson(person) ? () => deletePhrItem(person) : undefined,
    // The shortcut's own params are spread last, so they would win over phr and phrId if the names
    // met.
    open: ({ view, params }: ProfileShortcut) => navigation.push(view, { phr: person, phrId, ...params }),
  };
}

/** How many of a person's consultations have a recommendation that nobody has looked at. */
async function countUnseen(phrId?: PhrId): Promise<ApiResponse<number>> {
  if (!phrId) return {};
  // One entry per page is enough, since the total is read from a header and the entries are not
  // used.
  const response = await getConsultationInbox({
    'per-page': 1,
    filter: { recommended: 1, seen_recommendation: 0, phr_id: phrId },
  });
  // A missing header gives NaN, which becomes 0, while "3" becomes 3.
  return { ...response, data: Number(response.responseHeaders?.['x-pagination-total-count']) || 0 };
}
