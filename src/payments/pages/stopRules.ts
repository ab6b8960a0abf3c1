import { Constants, deployment } from '#/core/settings/constants';
import { readJson } from '#/core/utils/storedValue';

const CARD_SDK_STOP = '/hyper-payment-app-stop?id=';

type Page = {
  methodType?: string;
  fawryStopCreditCard?: string;
  fawryStopCreditCoupon?: string;
  /** The member is being read. */
  subscriptionSent?: boolean;
};

type Rule = {
  stop: 'cardSdk' | 'errorPage' | 'over' | 'fawryReference';
  /** The page may still go there. */
  loads: boolean;
  applies: (address: string, page: Page) => boolean;
};

/** Anywhere in the address, its query too. A text that is empty or was not given is nowhere. */
const holds = (address: string, text?: string | null): boolean => Boolean(text && address.includes(text));

const isStateRedirect = (address: string, page: Page): boolean =>
  !page.subscriptionSent &&
  (Constants.CHECK_STATE_REDIRECT ?? '').split(',').some((fragment) => holds(address, fragment.trim()));

const isFawry = (page: Page): boolean => page.methodType === 'fawry' && !page.subscriptionSent;

const rules: Rule[] = [
  {
    stop: 'cardSdk',
    loads: true,
    applies: (address) => holds(address, deployment.webSiteDomain + CARD_SDK_STOP),
  },
  {
    stop: 'errorPage',
    loads: true,
    applies: (address, page) =>
      isStateRedirect(address, page) && holds(address, 'error') && holds(address, deployment.webSiteWord),
  },
  { stop: 'over', loads: false, applies: isStateRedirect },
  {
    stop: 'fawryReference',
    loads: false,
    applies: (address, page) => isFawry(page) && holds(address, page.fawryStopCreditCoupon),
  },
  {
    stop: 'over',
    loads: false,
    applies: (address, page) => isFawry(page) && holds(address, page.fawryStopCreditCard),
  },
];

/** The first rule that ends a payment page at this address. */
export const stopRuleAt = (address: string, page: Page): Rule | undefined =>
  rules.find(({ applies }) => applies(address, page));

/** Whether an operator's portal is over. The server's stop text may have a prefix that ends with "@". */
export function endsPortal(address: string, webViewStopUrl?: string): boolean {
  const stop = webViewStopUrl?.slice(webViewStopUrl.indexOf('@') + 1);
  return holds(address, stop) || (holds(address, deployment.webSiteHost) && !holds(address, 'stc'));
}

/** The card processor's words as the key of our text for them. */
export const textKeyOf = (words: string): string => words.replace(/[ -]/g, '_').toLowerCase();

/** Whether an outcome says no, so that nothing was paid. */
export const isRefusalIn = (outcome?: string): boolean =>
  outcome !== undefined && !/^(approved|success)/.test(outcome);

/** The text key of the outcome that a page has posted, if that is what it posted. */
export function outcomeIn(message: string): string | undefined {
  const checkoutMsg = readJson<{ checkoutMsg?: unknown }>(message)?.checkoutMsg;
  return typeof checkoutMsg === 'string' ? textKeyOf(checkoutMsg) : undefined;
}
