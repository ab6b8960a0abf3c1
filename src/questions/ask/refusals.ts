/*
 * Turns a refused question into a dialog chosen by the wording of the server's message.
 * showRefusal joins the messages, searches REFUSALS in order for a mark that occurs in them, and
 * offers the way out that belongs to it. Without a match the response goes to the general message
 * display and its text back to the caller.
 */
import { navigate, navigationReset, pushScreen } from '#/core/navigation';
import type { OpenScreen } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { keepForPlan } from '#/core/store/actions';
import { type TextKey, t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { AskParams } from './askParams';

type Refusal = {
  /** What the server's message holds. */
  mark: string;
  /** After the final send the mark counts only beside a link. */
  needsLink: boolean;
  title: TextKey;
  body: TextKey;
  label: TextKey;
  goOn: (open: OpenScreen, form: AskParams) => void;
};

/** The first that fits is shown. */
const REFUSALS: Refusal[] = [
  {
    mark: 'الدليل-الطبي',
    needsLink: true,
    title: 'rejectTitle',
    body: 'rejectDaleelDescription',
    label: 'continue_reject',
    // A missing store counts like a country not yet chosen and leads to QVDaleelCountry.
    goOn: (open) =>
      open(Constants.store?.getState().general.daleelCountry ? 'QVNewDaleelIndex' : 'QVDaleelCountry', {}),
  },
  {
    mark: 'مصطلحات-طبية',
    needsLink: true,
    title: 'rejectTitle',
    body: 'rejectTermsDescription',
    label: 'continue_reject',
    goOn: showContentHome,
  },
  {
    mark: 'subscription',
    needsLink: false,
    title: 'rejected_not_subscribed',
    body: 'reject_subscription_description',
    label: 'subscribeNow',
    // The overview is opened without parameters, so the form is stored first, under the name of
    // the screen it belongs to.
    goOn(open, form) {
      Constants.store?.dispatch(keepForPlan({ name: 'QVAskFreeQuestion', params: form }));
      open('QVSubscriptionOverview');
    },
  },
];

/**
 * As a `goOn` it ignores both arguments, so the stage makes no difference to it.
 */
export function showContentHome(): void {
  navigationReset('ContentTab', { index: 0, routes: [{ name: 'QVContentHomeVC' }] });
}

/**
 * Tells the member why a question was not taken, and where to turn. Returns the server's words when they name no
 * such place.
 */
export function showRefusal(response: ApiResponse, stage: 'check' | 'final', form: AskParams): string {
  const entries: { message?: string }[] = Array.isArray(response.data) ? response.data : [];
  const text = entries.map((entry) => entry?.message ?? '').join('');
  // Example: the text "subscription" fits at either stage, but 'مصطلحات-طبية' without '<a href'
  // fits during 'check' and not during 'final'.
  const refusal = REFUSALS.find(
    ({ mark, needsLink }) =>
      text.includes(mark) && (stage === 'check' || !needsLink || text.includes('<a href')),
  );
  if (!refusal) {
    showAllResponseMessage(response);
    // Empty too if `data` is no array or no entry has a message.
    return text;
  }
  askFirst(
    { title: t(refusal.title), body: t(refusal.body), yes: t(refusal.label), no: t('cancel_reject') },
    () => refusal.goOn(stage === 'check' ? navigate : pushScreen, form),
  );
  return '';
}
