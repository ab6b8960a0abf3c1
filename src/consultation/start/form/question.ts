import { trackEvent } from '#/core/analytics';
import { currentMember } from '#/core/session/currentMember';
import { isRTL } from '#/platform/language';
import { LANGUAGES } from '#/settings/shared/changeLanguage';
import { askWhich } from '#/ui/overlays/askFirst';
import { leftToRight } from '#/ui/text/leftToRight';
import { loginStatus } from '../formPresented';

export const SHORTEST_QUESTION = 11;
export const LONGEST_QUESTION = 150;

const ARABIC = 1;
const ENGLISH = 2;
/** Quotation marks, figures and line breaks are of no language. */
const OTHER_LETTER = /(?![A-Za-z\u00aa-\u024f])\p{L}/u;
/** Arabic in Latin letters writes with figures what these lack: "3ndy waja3". */
const FIGURE_IN_WORD = /[a-z][235-9]|[235-9][a-z]/i;
/** Hardly anybody describes a complaint in English without one of these. */
const ENGLISH_WORD = /\b(?:i|my|the|and|have|has|is|are|of|with|for|since|pain|[a-z]*ache|fever|days?)\b/i;

/** Settles the doctor's language. Where the question leaves it open, its writer is asked, and may close that unanswered. */
export function checkConsLanguage(question: string, goOn: (languageId?: number) => void): void {
  const isEnglish = ENGLISH_WORD.test(question) && !FIGURE_IN_WORD.test(question);
  if (OTHER_LETTER.test(question)) goOn();
  else if (isEnglish && !isRTL()) goOn(ENGLISH);
  else askForLanguage().then((languageId) => languageId && goOn(languageId));
}

/** In both: who has the phone in one of them may read only the other. */
const askForLanguage = () =>
  askWhich(`بأي لغة يتحدث الطبيب معك؟\n${leftToRight('Which language should the doctor speak?')}`, [
    [LANGUAGES.ar, ARABIC],
    [LANGUAGES.en, ENGLISH],
  ]);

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
