import { navigate } from '#/core/navigation';
import type { Subscription } from '#/core/records/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { sessionNumber } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { askWhich } from '#/ui/overlays/askFirst';
import { nextPayment } from './nextPayment';
import { goesOn, isStoppedElsewhere } from './planRules';

/** How a plan is stopped that may renew. */
const howToStop = (subscription?: Subscription | null): string =>
  goesOn(subscription) ? t(isStoppedElsewhere(subscription) ? 'stoppedByUs' : 'planGoesOnBody') : '';

/** For whoever was not charged. They need not pay, but may be charged again once there is money. */
export const unpaidText = (subscription?: Subscription | null): string =>
  [t('billOwesNothing'), howToStop(subscription)].filter(Boolean).join('\n');

/** What a member was told of their present plan when they let it go on. They are not asked again. */
let settled: string | undefined;

/**
 * Whether the present plan may go on where its payer could lose sight of it: beside another one, or on a SIM that is no longer
 * theirs. It renews all the same, also when it is used up, and the app may neither show nor cancel it any more.
 */
export async function mayPlanGoOn(title = t('planGoesOnTitle'), goOn = t('continue')): Promise<boolean> {
  const subscription = currentMember()?.subscription;
  if (!goesOn(subscription)) return true;
  const isOurs = isStoppedElsewhere(subscription);
  const told = [howToStop(subscription), nextPayment(subscription)].filter(Boolean).join('\n');
  const question = `${sessionNumber()} ${title} ${told}`;
  if (question === settled) return true;
  const answer = await askWhich(
    title,
    [
      [goOn, 'goOn'],
      [t(isOurs ? 'unsubscribeContactUs' : 'cancelPresentPlan'), 'cancel'],
    ],
    told,
  );
  if (answer === 'goOn') settled = question;
  if (answer === 'cancel') navigate('QVSubscriptionDetails');
  return answer === 'goOn';
}
