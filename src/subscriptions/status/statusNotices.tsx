import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { RenewedPlan } from '#/payments/shared/PriceBand';
import { restartApp } from '#/platform/language';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { leftToRight } from '#/ui/text/leftToRight';
import { unpaidText } from '../shared/mayPlanGoOn';
import { closePopupCta, Notice } from '../shared/Notice';
import { fullPrice, moneyText } from '../shared/prices';
import { retryPayment } from '../shared/retryPayment';

type Place = { popUpMode?: boolean };

const warningIn = ({ popUpMode }: Place) =>
  ({ icon: 'ic_warning_circles', isInSheet: popUpMode, hasClose: popUpMode }) as const;

function openDetails({ popUpMode }: Place): void {
  if (popUpMode) closePopupCta();
  navigate('QVSubscriptionInfoVC', { autoOpenSubscribe: true });
}

export function SubscribeNotice(place: Place) {
  return (
    <Notice isInSheet={place.popUpMode} title={t('subscribeBtn')} text={t('subscribe_to_service_banner')}>
      <QVButton removeShadow label={t('subscribeBtn')} onPress={() => openDetails(place)} />
    </Notice>
  );
}

export function ExpiredNotice({ ended, ...place }: Place & { ended: string }) {
  return (
    <Notice
      {...warningIn(place)}
      title={t('your_subscription_expired')}
      detail={place.popUpMode ? undefined : ended}
      text={t('re_subscribe_now')}
    >
      <ToPlans {...place} />
    </Notice>
  );
}

export function SuspendedNotice({ isByCard, ...place }: Place & { isByCard: boolean }) {
  // Not before it was read that the card has paid.
  const [retry, isRetrying] = useAction(() => retryPayment(restartApp));
  const update = () => {
    trackEvent('Suspended update clicked');
    if (place.popUpMode) closePopupCta();
    navigate('QVCreditCardPayment', { updatePaymentInfo: true });
  };
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const price = leftToRight(moneyText(fullPrice(subscription?.subscriptionPlan ?? {})));
  const why = isByCard ? t('suspended_desc_profile') : t('creditWasTooSmall', price);
  return (
    <Notice
      {...warningIn(place)}
      title={t('your_subscription_suspended')}
      text={`${why}\n${unpaidText(subscription)}`}
    >
      {isByCard ? (
        <>
          <RenewedPlan />
          <QVButton removeShadow label={t('TryToPay')} loading={isRetrying} onPress={retry} />
          <QVButton
            secondary
            disabled={isRetrying}
            label={t('account_suspended_popup_update')}
            onPress={update}
          />
        </>
      ) : (
        <ToPlans {...place} />
      )}
      <QVContactWhatsapp />
    </Notice>
  );
}

export function UnpaidNotice({ isByCourier, ...place }: Place & { isByCourier?: boolean }) {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const text = isByCourier
    ? t('courierMoneyMissing')
    : `${t('subscriptionUnPaidTxt')}\n${unpaidText(subscription)}`;
  return (
    <Notice {...warningIn(place)} title={t('subscriptionUnPaid')} text={text}>
      <QVContactWhatsapp />
      <ToPlans {...place} />
    </Notice>
  );
}

function ToPlans(place: Place) {
  return <QVButton removeShadow label={t('RenewalSubscription')} onPress={() => openDetails(place)} />;
}
