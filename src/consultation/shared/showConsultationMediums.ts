import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { Constants } from '#/core/settings/constants';
import { keptQuestion } from '#/core/store/actions';
import { isSameText } from '#/core/text/datedText';
import { t } from '#/core/text/translate';
import type { PickedFile } from '#/platform/network/http';
import { askWhether } from '#/ui/overlays/askFirst';
import { askDoctor } from './askDoctor';

/** Asks how the user would like to talk to a doctor, and begins the consultation. */
export const showConsultationMediums = (): void => void askDoctorAbout();

/** The same with the beginning of a question, and its files. */
export async function askDoctorAbout(beginning?: string, files?: PickedFile[]): Promise<void> {
  const isThis = !beginning || (await isMeant(beginning));
  if (isThis === undefined) return;
  showMediumSheet((medium) => (isThis ? askDoctor(medium, beginning, files) : askDoctor(medium)));
}

/**
 * Whoever has another question half written says which one it is, or nothing: in a fright, that of last week about a
 * child would go to the doctor for a father's blood pressure.
 */
export async function isMeant(question: string): Promise<boolean | undefined> {
  const state = Constants.store?.getState();
  const begun = state && keptQuestion(state)?.preQuestionBody?.trim();
  if (!begun || isSameText(begun, question.trim())) return true;
  return askWhether({
    title: t('askDoctorThis', question),
    body: t('otherQuestionGoes', begun),
    yes: t('yesAskThis'),
    no: t('noAskEarlier'),
    isFact: true,
  });
}
