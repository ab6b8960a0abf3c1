import { StackActions } from '@react-navigation/native';
import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { askNewQuestion, getlatestQuestions } from '#/core/endpoints/questions';
import { events } from '#/core/events';
import { selectTab, stackRoutes } from '#/core/navigation';
import type { RouteParams } from '#/core/routes';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { updateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { showToast } from '#/ui/overlays/toast';
import type { AskParams } from './askParams';
import { showContentHome, showRefusal } from './refusals';

/** The tab is on show by then. */
const MEDIUM_SHEET_MS = 250;
const SIMILAR_EXPAND = 'subCategory,answer,answer.location,answer.location.avatar,phr,member,tags';
/** From each of these the question could be sent once more. */
const ASKING_SCREENS: string[] = [
  'QVQuestionsInbox',
  'QVAskFreeQuestion',
  'QVPHRQuestions',
  'QVSimilarQuestions',
];

/** A question that is ready to go. */
export type Submission = {
  question: string;
  title: string;
  tags: number[];
  mediaIds?: (number | string)[];
  /** Empty for a new question. */
  update_question_id: number | string;
  phr_id: number;
  specialtyId?: number | string;
  /** How the form was opened, for the way back to it if the member goes to subscribe. */
  form: AskParams;
  onSent?: () => void;
};

/** Sends it in the name of its form, which then knows what is on its way. */
export type Ask = (submission: Submission) => Promise<void>;

/** Follows the questionnaire: shows questions like this one, or sends it at once when there are none. */
export async function offerSimilarOrAsk(submission: Submission, ask: Ask): Promise<void> {
  const { code, data } = await getlatestQuestions({
    q: submission.question,
    'per-page': 10,
    skip_id: submission.update_question_id,
    expand: SIMILAR_EXPAND,
  });
  // A member who has gone back meanwhile is not done with the question.
  if (stackRoutes().at(-1)?.name !== 'QVPHRQuestions') return;
  if (code !== 200 || !data?.length) return ask(submission);
  const params: RouteParams['QVSimilarQuestions'] = { ...submission, data, ask };
  Constants.navigator?.dispatch(StackActions.replace('QVSimilarQuestions', params));
}

export async function askQuestion(submission: Submission): Promise<void> {
  const { question, title, tags, update_question_id, mediaIds = [], phr_id, specialtyId, form } = submission;
  const isSameMember = rememberMember();
  const asking = openRoutes().flatMap(({ name, key }) => (ASKING_SCREENS.includes(name) ? key : []));
  const response = await askNewQuestion({
    question,
    title,
    tags,
    update_question_id,
    mediaIds,
    phr_id,
    ...(specialtyId ? { specialty_id: specialtyId } : {}),
  });
  if (!isSameMember()) return;
  if (response.code === 200) {
    submission.onSent?.();
    thank(asking);
  } else {
    showRefusal(response, 'final', form);
  }
}

const openRoutes = () => Constants.navigator?.getRootState()?.routes ?? [];

/** Closes the screens of the question. A notice thanks a member who has gone on to something else meanwhile. */
function thank(asking: string[]): void {
  const routes = openRoutes();
  const others: { name: string; params?: object }[] = routes.filter(({ key }) => !asking.includes(key));
  if (asking.includes(routes.at(-1)?.key ?? '')) others.push({ name: 'QVThanksPage', params: thanks() });
  else showToast(t('successQuestionTitle'), { body: t('successQuestionSubTitle') });
  Constants.navigator?.dispatch({ type: 'RESET', payload: { index: others.length - 1, routes: others } });
}

const thanks = (): RouteParams['QVThanksPage'] => ({
  info: {
    title: t('successQuestionTitle'),
    subTitle: t('successQuestionSubTitle'),
    actionsLbl: t('successQuestionLabel'),
  },
  actions: [
    { label: t('callDoctorNow'), onPress: () => leaveThanks('Call a Doctor', offerConsultation) },
    { label: t('backToMenu'), secondary: true, onPress: () => leaveThanks('Home Page', showContentHome) },
  ],
});

function leaveThanks(action: string, goOn: () => void): void {
  trackEvent('Free Question After Submitting', { Platform: device.os, Action: action });
  cleverTapProfileSet({ LastFreeQuestionDate: new Date().toDateString() });
  updateSubscriptionStatus();
  goOn();
}

function offerConsultation(): void {
  selectTab('QVCallDoctorTab');
  setTimeout(() => events.emit('showCallDocPopUp'), MEDIUM_SHEET_MS);
}
