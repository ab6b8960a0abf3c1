/*
 * Tells from the letters of a question which language its doctor should speak, and reports the
 * submitted form to analytics. The check hands its result to a callback, either at once or from a
 * button of an alert, so code that depends on the language belongs in that callback.
 */
import { trackEvent } from '#/core/analytics';
import { currentMember } from '#/core/session/currentMember';
import { isRTL } from '#/platform/language';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { loginStatus } from '../formPresented';

export const SHORTEST_QUESTION = 11;
export const LONGEST_QUESTION = 150;

const ARABIC = 1;
const ENGLISH = 2;
/** Quotation marks, figures and line breaks are of no language. */
const OTHER_LETTER = /(?![A-Za-z\u00aa-\u024f])\p{L}/u;

/** Settles the doctor's language. Who writes English in the Arabic app is asked, and may close that unanswered. */
export function checkConsLanguage(question: string, goOn: (languageId?: number) => void): void {
  // One letter outside the Latin range is enough to make this false. "Fever 39?" counts as
  // English, and so do "é" and a text of figures alone.
  const isEnglish = !OTHER_LETTER.test(question);
  if (!isEnglish || !isRTL()) {
    // An id left undefined is reported as 'Arabic' by `registerSubmitEvent`, which compares with
    // ENGLISH only.
    goOn(isEnglish ? ENGLISH : undefined);
    return;
  }
  const choose = (languageId: number) => (close: () => void) => {
    close();
    goOn(languageId);
  };
  QVAlert.show({
    isAlwaysEnglish: true,
    title: 'Consultation Language',
    body: 'Would you like to be connected with an English speaker doctor?',
    buttons: [
      { label: 'Yes', action: choose(ENGLISH) },
      { label: 'No', secondary: true, action: choose(ARABIC) },
    ],
  });
}

type Submitted = { medium?: string; languageId?: number; hasFiles: boolean };

export function registerSubmitEvent({ medium, languageId, hasFiles }: Submitted): void {
  const member = currentMember();
  trackEvent('Consultation Form Submitted', {
    'Has Attachment': hasFiles ? 'Yes' : 'No',
    Language: languageId === ENGLISH ? 'English' : 'Arabic',
    'login-status': loginStatus(),
    'subscription-status': member?.canAccessService ? 'subscribed' : 'not-subscribed',
    'consultation-category': 'qelvora',
    medium,
    ...(member && { 'member-id': member.member_id, country: member.country_id }),
  });
}
