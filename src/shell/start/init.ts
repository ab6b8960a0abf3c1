import { updateCounters } from '#/consultation/shared/updateCounters';
import { cleverTapProfileSet } from '#/core/analytics';
import { getMemberInfo, getNotification } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { sessionNumber } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { updateNotificationCenterCount } from '#/core/store/actions';
import type { AppDispatch, RootState } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isOwnPerson } from '#/phr/shared/relations';
import { setBadge } from '#/platform/badge';
import { keyValue } from '#/platform/storage/keyValue';
import { takePregnancy } from '#/pregnancy/shared/takePregnancy';
import { handleUpdateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { addMemberToCleverTap } from './addMemberToCleverTap';
import { restorePregnancy } from './restorePregnancy';

const DOCTOR = 2;

/** Reads the signed-in member again and hands out what has changed. Who may not use the app is signed out. */
export function init() {
  return async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const asking = getState().loggedUser?.userId;
    const session = sessionNumber();
    const response = await getMemberInfo({});
    // The member may have left while the answer was on its way, and they or another one come.
    const { loggedUser } = getState();
    if (!loggedUser || loggedUser.userId !== asking || session !== sessionNumber()) return;

    const { code, data: member } = response;
    const type = Number(member?.member_type_id);
    if (code === 401 || code === 704 || type >= DOCTOR) {
      logoutAction(dispatch);
      if (type === DOCTOR) QVAlert.show({ title: t('notForDoctorLogin') });
      return;
    }
    // Some answers say that all is well and bring no member.
    if (code !== 200 || !member?.member_id) return;

    const { phone_verified, phone } = member;
    keyValue.set('memberMobile', JSON.stringify({ phone_verified, phone }));
    handleUpdateSubscriptionStatus({ response, dispatch });
    if (isPregnancyApp()) {
      takePregnancy(dispatch, member, getState().pregnancy);
      // A father follows the pregnancy that he entered on this phone.
      if (member.gender === 'male') restorePregnancy(dispatch);
    }
    reportOwnPerson(member);
    addMemberToCleverTap(member);
    countNotifications(dispatch);
    if (member.myPhr?.phr_id) dispatch(updateCounters(member.myPhr.phr_id));
  };
}

function reportOwnPerson({ phrs }: Member): void {
  const own = phrs?.find(isOwnPerson);
  if (!own) return;
  cleverTapProfileSet({
    PHRId: own.phr_id ?? '',
    Height: own.height ?? '',
    Weight: own.weight ?? '',
    BloodType: own.blood_type ?? '',
    IsSmoker: own.smoker ?? '',
    IsDrinker: own.alchoholic ?? '',
  });
}

async function countNotifications(dispatch: AppDispatch): Promise<void> {
  const { code, data } = await getNotification({ filter: { status: 0 } });
  if (code !== 200 || !data) return;
  dispatch(updateNotificationCenterCount(data.length));
  setBadge(data.length);
}
