import { cleverTapProfileSet } from '#/core/analytics';
import type { Member } from '#/core/records/member';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { logoutAction } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import type { AppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isOwnPerson } from '#/phr/shared/relations';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { addMemberToCleverTap } from './addMemberToCleverTap';
import { restorePregnancy } from './restorePregnancy';

const DOCTOR = 2;

/** Reads the signed-in member and hands out what has changed. Who may not use the app is signed out. */
export function init() {
  return async (dispatch: AppDispatch): Promise<void> => {
    const isSameMember = rememberMember();
    const { code, data: member } = await readMember('interests');
    if (!isSameMember()) return;

    const type = Number(member?.member_type_id);
    if (code === 401 || code === 704 || type >= DOCTOR) {
      logoutAction(dispatch, { hasRunOut: code === 401 });
      if (type === DOCTOR) QVAlert.show({ title: t('notForDoctorLogin') });
      return;
    }
    if (code !== 200 || !member) return;

    // A father follows the pregnancy that he entered on this phone.
    if (isPregnancyApp() && member.gender === 'male') restorePregnancy(dispatch);
    reportOwnPerson(member);
    addMemberToCleverTap(member);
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
