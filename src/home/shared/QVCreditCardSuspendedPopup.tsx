import { useEffect, useEffectEvent } from 'react';

import { trackEvent } from '#/core/analytics';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { RenewedPlan } from '#/payments/shared/PriceBand';
import { LaterLink } from '#/subscriptions/shared/LaterLink';
import { unpaidText } from '#/subscriptions/shared/mayPlanGoOn';
import { Notice } from '#/subscriptions/shared/Notice';
import { isSuspendedCard } from '#/subscriptions/shared/planRules';
import { retryPayment } from '#/subscriptions/shared/retryPayment';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { leftToRight } from '#/ui/text/leftToRight';

type Props = {
  onRequestUpdate: () => void;
  /** Of the link that has led here: it doesn't lower what is due. */
  coupon?: string | null;
};

/** The content of the sheet for a member whose card has not paid. */
export function QVCreditCardSuspendedPopup({ onRequestUpdate, coupon }: Props) {
  const close = useCloseSheet(true);
  const subscription = useAppSelector(({ loggedUser }) => loggedUser?.subscription);
  const isSuspended = isSuspendedCard(subscription);
  const end = useEffectEvent(close);
  // The family may pay on another phone, and at a start the record can be yesterday's.
  useEffect(() => {
    if (!isSuspended) end();
  }, [isSuspended]);
  const [retry, isRetrying] = useAction(async () => {
    await retryPayment();
    close();
  });
  const update = () => {
    onRequestUpdate();
    trackEvent('Suspended update clicked');
    close();
  };

  return (
    <Notice
      isInSheet
      icon="ic_warning"
      title={t('account_suspended_popup_title')}
      detail={coupon && `${t('couponIsUnused', leftToRight(coupon))}. ${t('couponIsUnusedBody')}`}
      text={`${t('account_suspended_popup_desc')}\n${unpaidText(subscription)}`}
    >
      <RenewedPlan />
      <QVButton label={t('account_suspended_popup_retry')} loading={isRetrying} onPress={retry} />
      <QVButton
        secondary
        disabled={isRetrying}
        label={t('account_suspended_popup_update')}
        onPress={update}
      />
      <ContactWhatsApp />
      <LaterLink label={t('try_later')} onPress={close} />
    </Notice>
  );
}
