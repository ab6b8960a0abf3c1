import { Next } from '#/consultation/shared/Next';
import { getMemberInfo } from '#/core/endpoints/account';
import { navigationReset } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Navigation, RouteName } from '#/core/routes';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateModalView, updateUserInfo } from '#/core/store/actions';
import type { FreeQuestionDraft } from '#/core/store/types';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { goHome } from '../shared/goHome';
import type { Verdict } from './checkPurchase';

const ENTRY = 'QVSubscriptionOverview';
/** Where a purchase can begin. After a failure the entry may have been opened above one of the others. */
const FIRST_STEPS: RouteName[] = [ENTRY, 'QVPlansDurations', 'QVNewCreditCard'];
const EXPAND =
  'canAccessService,subscription.subscriptionPlan.paymentType,country,myPhr,subscription.subscriptionPlan.conferenceTypes,myPhr.phrPregnancy';

const stackOf = (navigation: Navigation) => navigation.getState().routes.map(({ name }) => name);

/** Closes the screens of the purchase, and goes on with whatever has asked for it. */
export function leaveAfterSuccess(navigation: Navigation, mediumOptions?: Verdict['mediumOptions']): void {
  const { flow, consultation } = Constants.store?.getState() ?? {};
  const stack = stackOf(navigation);
  Object.assign(Constants, { pregnancyCoupon: '', tempCoupon: null, couponCode: null });
  refreshMember(EXPAND);

  if (flow?.freeQuestionFlow) {
    reopenFreeQuestion(flow.freeQuestionFlow);
    return;
  }

  // The consultation's form lies below an entry that stands fourth, and the member sends the question from there.
  const returnsToForm = stack[3] === ENTRY && !mediumOptions;
  if (consultation && !returnsToForm) resumeConsultation(consultation, mediumOptions);

  const staying = stack.includes(ENTRY) ? stack.findIndex((name) => FIRST_STEPS.includes(name)) : 1;
  navigation.pop(stack.length - staying);
  // After the pop, which would close what the callback opens.
  const callback = Constants.onSubscriptionCallBack;
  Constants.onSubscriptionCallBack = null;
  callback?.();
  Constants.store?.dispatch(updateModalView(null));
}

/** Leads back to where another card, or another way to pay, can be chosen. */
export function leaveAfterFailure(
  navigation: Navigation,
  { wantsNewCard, isUpgrade }: { wantsNewCard: boolean; isUpgrade: boolean },
): void {
  const stack = stackOf(navigation);
  const [below, twoBelow] = [stack.at(-2), stack.at(-3)];
  // A second entry would take the coupon away from the first, and tell one who upgrades that all went well.
  const toEntry = () => navigation.popTo(ENTRY, undefined, { merge: true });

  if (stack.length <= 3 && !isUpgrade) toEntry();
  else if (wantsNewCard && below === 'QVCreditCardVariantB') navigation.pop();
  else if (twoBelow === 'QVNewCreditCard') navigation.pop(2);
  else if (below === 'QVCreditCardPayment' || below === 'QVNewCreditCard') navigation.pop();
  else toEntry();
}

async function refreshMember(expand?: string) {
  const isSameMember = rememberMember();
  const response = await getMemberInfo({ expand });
  if (!isSameMember()) return undefined;
  if (response.code === 200 && response.data) Constants.store?.dispatch(updateUserInfo(response.data));
  return response;
}

async function resumeConsultation(request: ConsultationRequest, mediumOptions: Verdict['mediumOptions']) {
  const options = request.medium && request.questionBody ? mediumOptions : undefined;
  if (options?.length === 0) return sayMediumNotAllowed();
  const response = await refreshMember();
  if (!response) return;
  if (response.code !== 200) showAllResponseMessage(response);
  await Next({ ...request, ...(options && { medium: options[0]?.name }) }, 'QVCompleteSubscriptionPopUp');
}

function sayMediumNotAllowed(): void {
  const action = (close: () => void) => {
    goHome();
    close();
  };
  QVAlert.show({
    title: t('mediumNotAllowedTitle'),
    body: t('mediumNotAllowedSubTitle'),
    buttons: [{ label: t('OK'), action }],
  });
}

function reopenFreeQuestion({ question_body, title, tags }: FreeQuestionDraft): void {
  keyValue.remove('couponId');
  const params = {
    fetchMemberInfo: true,
    questionBody: question_body,
    questionTitle: title,
    questionTags: tags,
  };
  navigationReset('ContentTab', {
    index: 2,
    routes: [
      { name: 'QVContentHomeVC' },
      { name: 'QVLatestQuestions' },
      { name: 'QVAskFreeQuestion', params },
    ],
  });
}
