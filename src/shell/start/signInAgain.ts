import { waitTitle } from '#/consultation/shared/waitClock';
import { isHalfFilled, navigationReset, stackRoutes } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { isNewPhone, openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { untilRoutable } from '#/shell/navigation/canRoute';
import { askFirst } from '#/ui/overlays/askFirst';

/** For a session that the servers have ended. It tells what was open, to be called once the member has left. */
export function offerSignInAgain(member: Member): () => void {
  const [, ...screens] = isHalfFilled() ? stackRoutes() : [];
  const goOn = () => {
    // What was written is a draft by now, and its form finds it. Nobody else's does.
    if (screens.length === 0 || String(currentMember()?.userId) !== String(member.userId)) return;
    navigationReset('CallDoctorTab', { routes: screens });
  };
  const request = Constants.store?.getState().consultation ?? null;
  const coming = isWithDoctors(request) && request.doctor?.name;
  const title = t('invalidCredentialsTitle');
  const known = coming ? `${coming}\n${t(waitTitle(request, 0))}` : t('recordsComeBack');
  return async () => {
    // The last run's may turn out to be over before there is a screen.
    await untilRoutable();
    const body = isNewPhone() ? `${known}\n${t('silentUntilSignIn')}` : known;
    askFirst({ title, body, yes: t('SignIn'), no: t('notNow') }, () => {
      Constants.postLoginAction = goOn;
      openAuthFlow();
    });
  };
}
