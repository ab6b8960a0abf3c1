import { leaveEngagement } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { forgetPersonalFields } from '#/core/settings/appFields';
import { Constants } from '#/core/settings/constants';
import * as actions from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { device } from '#/platform/device';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { crashReports } from '#/platform/vendors/crashReports';
import { runLogoutSteps } from './atLogout';
import { currentMember } from './currentMember';
import { removeTokens } from './secureStore';

/** Signs a member in, once the tokens are stored. `record` holds at least `userId` and `msisdn`. */
export function loginAction(dispatch: AppDispatch, record: Member): void {
  if (Constants.ACTIVE_FACE_ID) {
    Constants.BIO_AUTH_ACTIVE = true;
    Constants.ACTIVE_FACE_ID = false;
    const authType = device.os === 'ios' ? 'faceId' : 'fingerprint';
    keyValue.set('bioAuthSettings', JSON.stringify({ seen: true, authType, active: true }));
  }
  dispatch(actions.loginUser(record));
  dispatch(actions.removeDraftsOfOthers(String(record.userId)));
  dispatch(actions.updateLastConsultation(null));
  dispatch(actions.updateModalView(null));
}

/**
 * Makes the app a guest's again. It does not tell the server. Whose session has only run out finds what they were
 * writing when they sign in again, and nobody else does.
 */
export function logoutAction(dispatch: AppDispatch, { hasRunOut = false } = {}): void {
  const memberId = currentMember()?.userId;
  runLogoutSteps();
  removeTokens();
  keyValue.removePersonal();
  storage.removePersonal();
  analytics.reset();
  crashReports.setUserId('');
  crashReports.setAttributes({ Phone: '' });
  leaveEngagement();

  dispatch(hasRunOut ? actions.reserveDrafts(memberId) : actions.removeDrafts());
  dispatch(actions.resetLoggedUser());
  forgetPersonalFields();
}

/** Opens the sign-in. What is to follow it stands in `Constants.postLoginAction`. */
export function openAuthFlow(): void {
  navigate('QVAuthLandingPage');
}

/** Does the step at once for a member, and for a guest after the sign-in. */
export function asMember(step: (hasJustSignedIn: boolean) => void): void {
  if (currentMember()) {
    step(false);
    return;
  }
  Constants.postLoginAction = () => step(true);
  openAuthFlow();
}
