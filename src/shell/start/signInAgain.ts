import { isHalfFilled, navigate, navigationReset, stackRoutes } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';

/** For a session that the servers have ended. It tells what was open, to be called once the member has left. */
export function offerSignInAgain(member: Member): () => void {
  const [, ...screens] = isHalfFilled() ? stackRoutes() : [];
  const goOn = () => {
    // What was written is a draft by now, and its form finds it. Nobody else's does.
    if (screens.length === 0 || String(currentMember()?.userId) !== String(member.userId)) return;
    navigationReset('CallDoctorTab', { routes: screens });
  };
  const question = { title: t('invalidCredentialsTitle'), yes: t('SignIn'), no: t('cancel') };
  return () =>
    askFirst(question, () => {
      Constants.postLoginAction = goOn;
      openAuthFlow();
      navigate('QVAuthMethods', { email: member.email, phone: member.msisdn || member.phone });
    });
}
