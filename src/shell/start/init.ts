import { cleverTapProfileSet } from '#/core/analytics';
import { getMemberInfo } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import type { AppDispatch, RootState } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isOwnPerson } from '#/phr/shared/relations';
import { keyValue } from '#/platform/storage/keyValue';
import { takePregnancy } from '#/pregnancy/shared/takePregnancy';
import { handleUpdateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { addMemberToCleverTap } from './addMemberToCleverTap';
import { restorePregnancy } from './restorePregnancy';

const DOCTOR = 2;

/** Reads the signed-in member and hands out what has changed. Who may not use the app is signed out. */
export function init() {
  return async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const response = await readMember(getState);
    if (!response) return;

    const { code, data: member } = response;
    const type = Number(member?.member_type_id);
    if (code === 401 || code === 704 || type >= DOCTOR) {
      logoutAction(dispatch, { hasRunOut: code === 401 });
      if (type === DOCTOR) QVAlert.show({ title: t('notForDoctorLogin') });
      return;
    }
    // Some answers say that all is well and bring no member.
    if (code !== 200 || !member?.member_id) return;

    takeOver(response, member, dispatch, getState);
    // A father follows the pregnancy that he entered on this phone.
    if (isPregnancyApp() && member.gender === 'male') restorePregnancy(dispatch);
    reportOwnPerson(member);
    addMemberToCleverTap(member);
  };
}

/** The same while the app is in use: nothing is shown. */
export function catchUp() {
  return async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const response = await readMember(getState);
    const member = response?.data;
    if (response?.code === 200 && member?.member_id) takeOver(response, member, dispatch, getState);
  };
}

/** Nothing when the member has left while the answer was on its way, though they or another one may have come. */
async function readMember(getState: () => RootState): Promise<ApiResponse<Member> | undefined> {
  const asking = getState().loggedUser?.userId;
  const session = sessionNumber();
  const response = await getMemberInfo({});
  const { loggedUser } = getState();
  return loggedUser && loggedUser.userId === asking && session === sessionNumber() ? response : undefined;
}

function takeOver(
  response: ApiResponse<Member>,
  member: Member,
  dispatch: AppDispatch,
  getState: () => RootState,
): void {
  const { phone_verified, phone } = member;
  keyValue.set('memberMobile', JSON.stringify({ phone_verified, phone }));
  handleUpdateSubscriptionStatus({ response, dispatch });
  if (isPregnancyApp()) takePregnancy(dispatch, member, getState().pregnancy);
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
