/*
 * Offers three ways on from a suspended subscription: try the payment again, go and update the
 * card, or leave it for later. Each of them ends by closing the sheet.
 */
import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { LaterLink } from '#/subscriptions/shared/LaterLink';
import { Notice } from '#/subscriptions/shared/Notice';
import { retryPayment } from '#/subscriptions/shared/paying/retryPayment';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';

/** The content of the sheet for a member whose card has not paid. */
export function QVCreditCardSuspendedPopup({ onRequestUpdate }: { onRequestUpdate: () => void }) {
  const close = useCloseSheet(true);
  // The sheet closes only after retryPayment has resolved. If it throws, close() is skipped and
  // the sheet stays. While it runs, the update button is disabled.
  const [retry, isRetrying] = useAction(async () => {
    await retryPayment();
    close();
  });
  // The owner is told before the sheet closes, while this content is still mounted.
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
      text={t('account_suspended_popup_desc')}
    >
      <QVButton label={t('account_suspended_popup_retry')} loading={isRetrying} onPress={retry} />
      <QVButton
        secondary
        disabled={isRetrying}
        label={t('account_suspended_popup_update')}
        onPress={update}
      />
      <LaterLink label={t('try_later')} onPress={close} />
    </Notice>
  );
}
