import { whoseAccount } from '#/account/shared/whoseAccount';
import { knownFollowUp } from '#/consultation/shared/knownFollowUp';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { endsAtLogout, leaveHere } from '#/core/session/begunHere';
import { hasUnsentWords } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { openBills } from '#/payments/shared/openBill';
import { otherName } from '#/phr/shared/shortName';
import { device } from '#/platform/device';
import { Card } from '#/settings/Card';
import { isStoppedElsewhere, isStoppedHere, paysByCredit } from '#/subscriptions/shared/planRules';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { askFirst, askWhich } from '#/ui/overlays/askFirst';

type Props = { member: Member; onLogout: () => void; onDelete: () => void };

/** The ways out of an account, each behind a question. */
export function LeaveCard({ member, onLogout, onDelete }: Props) {
  const { subscription } = member;
  const isUnsent = useAppSelector(hasUnsentWords);
  const canDelete = device.os === 'ios';
  // The operator would go on charging for an account that is gone.
  const mustCancelFirst = isStoppedHere(subscription) && paysByCredit(subscription);
  const whose = whoseAccount(member);

  // The first answer may lie where the row was pressed, and this one lies elsewhere: two presses in one place delete nothing.
  const askAgain = () =>
    askFirst(
      { title: t('deletionIsFinal'), body: whose, yes: t('keepAccount'), no: t('delete_account') },
      () => {},
      onDelete,
    );

  const askToDelete = () => {
    const yes = t('continue');
    if (mustCancelFirst) {
      const planID = subscription?.subscriptionPlan?.qvo_subscription_plan_id;
      const title = t('delete_account_unsubscribe_first_label');
      return askFirst({ title, yes }, () => navigate('QVUnsubscribeVC', { planID }));
    }
    const body = isStoppedElsewhere(subscription) ? `${whose}\n${t('stoppedByUs')}` : whose;
    askFirst({ title: t('delete_account_label'), body, yes }, askAgain);
  };

  const askToLogOut = () => {
    const booked = knownFollowUp();
    const at = localMoment(booked?.scheduled_to);
    const losses = [
      booked &&
        t(
          'logoutBeforeAppointment',
          listed([namedDay(at), timeOfDay(at), otherName(booked.phr_id ?? undefined)]),
        ),
      isUnsent && t('logoutDropsWords'),
      openBills().some(({ isOwed, screen }) => isOwed && screen) && t('logoutForgetsBill'),
      member.canAccessService && t('planStaysWithAccount'),
      t('logoutSilences'),
    ];
    askFirst({ title: t('confirmLogout'), body: `${whose}\n${losses.filter(Boolean).join('.\n')}` }, leave);
  };

  /** Someone of the family may have joined a consultation from another phone, which no server tells. */
  const leave = async () => {
    const running = endsAtLogout();
    if (running) {
      const answer = await askWhich<'stay' | 'end' | 'leave'>(t('logoutCancels'), [
        [t('backToConsultation'), 'stay'],
        [t('cancelConsultation'), 'end'],
        [t('talksOnOtherPhone'), 'leave'],
      ]);
      if (!answer || answer === 'stay') return;
      if (answer === 'leave') leaveHere(running);
    }
    onLogout();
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
      <MenuRow isFirst={!canDelete} hideArrow icon="ic_logout" label={t('logout')} onPress={askToLogOut} />
    </Card>
  );
}
