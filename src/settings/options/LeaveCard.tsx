/*
 * Offers logging out and, on iOS, deleting the account. Each press first raises a question through
 * askFirst, and only a yes goes on to the caller's callback, or to cancelling the subscription
 * where that has to come first. The card itself ends no session and deletes nothing.
 */
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { type TextKey, t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { Card } from '#/settings/Card';
import { paymentTypeOf } from '#/subscriptions/shared/plans/planRules';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { askFirst } from '#/ui/overlays/askFirst';

type Props = { member: Member; onLogout: () => void; onDelete: () => void };

/** The ways out of an account, each behind a question. */
export function LeaveCard({ member: { subscription }, onLogout, onDelete }: Props) {
  // Elsewhere the delete row is missing, and the logout row takes over as the first of the card.
  const canDelete = device.os === 'ios';
  // This operator would go on charging an account that is gone.
  const mustCancelFirst =
    subscription?.canUnsubscribe && paymentTypeOf(subscription) === paymentMethodsIDs.Idex;

  // With a subscription to cancel first, a yes leads to the cancelling screen and onDelete is not
  // called, so deleting takes another press afterwards.
  const askToDelete = () => {
    if (!mustCancelFirst) return ask('delete_account_label', onDelete);
    const planID = subscription?.subscriptionPlan?.qvo_subscription_plan_id;
    ask('delete_account_unsubscribe_first_label', () => navigate('QVUnsubscribeVC', { planID }));
  };

  return (
    <Card>
      {canDelete && (
        <MenuRow
          isFirst
          hideArrow
          icon="ic_new_delete_ecc"
          label={t('delete_account')}
          onPress={askToDelete}
        />
      )}
      <MenuRow
        isFirst={!canDelete}
        hideArrow
        icon="ic_logout"
        label={t('logout')}
        onPress={() => askFirst({ title: t('confirmLogout') }, onLogout)}
      />
    </Card>
  );
}

function ask(question: TextKey, goOn: () => void): void {
  askFirst({ title: t(question), yes: t('continue') }, goOn);
}
