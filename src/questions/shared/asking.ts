import { trackEvent } from '#/core/analytics';
import { countryInfo } from '#/core/countries/countries';
import { navigationReset } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { asMember } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { openOver } from '#/ui/overlays/openOver';

/** The pressed button, or the sign-in, has left the screen by then. */
export const OPEN_FORM_MS = 250;

/** Whether the doctors have all that they need to know of the member who asks. */
export function isProfileComplete(member?: Member | null): boolean {
  return Boolean(
    member?.first_name && member.last_name && member.gender && member.email && member.date_of_birth,
  );
}

/** In some countries the doctors answer only subscribers. Where a guest is, the phone says. */
export function paysForQuestions(member: Member | null): boolean {
  const country = member ? member.country : countryInfo(Constants.COUNTRY_CODE);
  return !member?.canAccessService && Constants.paidQACountries.includes(Number(country?.country_id));
}

/** Opens the question form from anywhere, above the questions tab and the screens of `below`. */
export function openAskPage(below: TargetRoute[] = []): void {
  const member = currentMember();
  trackEvent('Free Question Initiated', {
    Platform: device.os,
    'Is Signedup': member ? 'Yes' : 'No',
    'Is Profile Completed': isProfileComplete(member),
  });
  asMember(() => {
    const routes: TargetRoute[] = [{ name: 'QVLatestQuestions' }, ...below, { name: 'QVAskFreeQuestion' }];
    // Something may have come up on the page meanwhile, such as a rating.
    setTimeout(
      () => openOver(() => navigationReset('QVQuestionsTab', { index: routes.length - 1, routes })),
      OPEN_FORM_MS,
    );
  });
}
