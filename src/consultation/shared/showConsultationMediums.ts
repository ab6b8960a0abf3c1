import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { Constants } from '#/core/settings/constants';
import { keptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { askWhether } from '#/ui/overlays/askFirst';
import { askDoctor } from './askDoctor';

/** Asks how the user would like to talk to a doctor, and begins the consultation. */
export const showConsultationMediums = (): void => void askDoctorAbout();

/**
 * The same with the beginning of a question. Whoever has another half written says which one it is: in a fright, that of
 * last week about a child would go to the doctor for a father's blood pressure.
 */
export async function askDoctorAbout(beginning?: string): Promise<void> {
  const state = Constants.store?.getState();
  const begun = state && keptQuestion(state)?.preQuestionBody?.trim();
  const isMeant =
    !beginning ||
    !begun ||
    begun === beginning ||
    (await askWhether({
      title: t('askDoctorThis', beginning),
      body: t('otherQuestionGoes', begun),
      yes: t('yesAskThis'),
      no: t('noAskEarlier'),
    }));
  if (isMeant === undefined) return;
  showMediumSheet((medium) => askDoctor(medium, isMeant ? beginning : undefined));
}
