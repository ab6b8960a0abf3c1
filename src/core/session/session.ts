import { leaveEngagement } from '#/core/analytics';
import { events } from '#/core/events';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { Pregnancy } from '#/core/records/pregnancy';
import { forgetPersonalFields } from '#/core/settings/appFields';
import { Constants } from '#/core/settings/constants';
import * as actions from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { upward } from '#/core/upward';
import { readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { crashReports } from '#/platform/vendors/crashReports';
import { runLogoutSteps } from './atLogout';
import { setLock } from './bioLock';
import { currentMember } from './currentMember';
import { removeTokens } from './secureStore';

/** Signs a member in, once the tokens are stored. `record` holds at least `userId` and `msisdn`. */
export function loginAction(dispatch: AppDispatch, record: Member): void {
  if (Constants.ACTIVE_FACE_ID) {
    Constants.ACTIVE_FACE_ID = false;
    setLock(true);
  }
  // What a session that has run out left here of a pregnancy or a loss is that member's alone.
  const { userId = record.userId, estimate } = endedSession();
  if (String(userId) !== String(record.userId)) {
    dispatch(actions.keepLastPregnancy(null));
    events.emit('anotherSignsIn');
  } else if (estimate && !Constants.store?.getState().pregnancy) dispatch(actions.addPregnancy(estimate));
  // What a guest has looked for may be a secret before the next one on this phone.
  keyValue.remove('SearchHistory');
  dispatch(actions.loginUser(record));
  dispatch(actions.removeDraftsOfOthers(String(record.userId)));
  dispatch(actions.updateLastConsultation(null));
  dispatch(actions.updateModalView(null));
}

/**
 * Makes the app a guest's again. It does not tell the server. Whose session has only run out finds what they were
 * writing when they sign in again, and nobody else does. `member` is whoever was here, where the state can't tell.
 */
export function logoutAction(
  dispatch: AppDispatch,
  { hasRunOut = false, member = currentMember() }: { hasRunOut?: boolean; member?: Member | null } = {},
): void {
  const offer = hasRunOut && member ? upward.offerSignInAgain(member) : undefined;
  runLogoutSteps(hasRunOut);
  removeTokens();
  keyValue.removePersonal();
  storage.removePersonal();
  analytics.reset();
  crashReports.setUserId('');
  crashReports.setAttributes({ Phone: '' });
  leaveEngagement();

  if (hasRunOut && member) {
    const { userId, email, msisdn, phone } = member;
    const { pregnancy } = Constants.store?.getState() ?? {};
    // No server has it.
    const estimate = pregnancy?.pregnancyType && pregnancy;
    storage.set('endedSession', JSON.stringify({ userId, email, phone: msisdn || phone, estimate }));
  }
  dispatch(hasRunOut ? actions.reserveDrafts(member?.userId) : actions.removeDrafts());
  dispatch(actions.resetLoggedUser());
  forgetPersonalFields();
  offer?.();
}

/** Opens the sign-in. What is to follow it stands in `Constants.postLoginAction`. */
export function openAuthFlow(): void {
  navigate('QVAuthLandingPage');
  const { email, phone } = endedSession();
  if (email || phone) navigate('QVAuthMethods', { email, phone });
}

/** Of the last member here, unless they have left by their own choice. */
export const endedSession = (): Pick<Member, 'userId' | 'email' | 'phone'> & { estimate?: Pregnancy } =>
  readJson(storage.getString('endedSession')) ?? {};

/** Whether this phone has only the files of another one, whose member it doesn't know: nothing rings before they sign in. */
export const isNewPhone = (): boolean =>
  storage.getString('endedSession') !== undefined && !endedSession().userId;

/** Does the step at once for a member, and for a guest after the sign-in. */
export function asMember(step: (hasJustSignedIn: boolean) => void): void {
  if (currentMember()) {
    step(false);
    return;
  }
  Constants.postLoginAction = () => step(true);
  openAuthFlow();
}
