/*
 * Draws the notices for a member who has no working plan: none yet, expired, suspended or unpaid.
 * Each fills the shared `Notice` and differs in text and buttons. `popUpMode` runs through them
 * all and tells whether the notice stands in a sheet or in a page. Apart from a suspended card,
 * which can be charged again or replaced, every way on leads through `openDetails`.
 */
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { restartApp } from '#/platform/language';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { closePopupCta, Notice } from '../shared/Notice';
import { retryPayment } from '../shared/paying/retryPayment';

type Place = { popUpMode?: boolean };

/**
 * In a sheet the notice gets its own close button; in a page it has none. `as const` keeps the
 * icon's name a literal type.
 */
const warningIn = ({ popUpMode }: Place) =>
  ({ icon: 'ic_warning_circles', isInSheet: popUpMode, hasClose: popUpMode }) as const;

/**
 * The sheet is closed before the move, or it would stay above the screen that opens.
 */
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

export function ExpiredNotice({ endedOn, ...place }: Place & { endedOn: string }) {
  // The day is left out of a sheet, and where it is empty, so that no sentence ends without its
  // date.
  const detail = endedOn !== '' && !place.popUpMode && (
    <Text>
      {t('YourSubscriptionExpired')} <Text style={styles.day}>{endedOn}</Text>
    </Text>
  );
  return (
    <Notice
      {...warningIn(place)}
      title={t('your_subscription_expired')}
      detail={detail}
      text={t('re_subscribe_now')}
    >
      <ToPlans {...place} />
    </Notice>
  );
}

type SuspendedProps = Place & { isByCard: boolean; onRequestUpdate?: () => void };

export function SuspendedNotice({ isByCard, onRequestUpdate, ...place }: SuspendedProps) {
  // The app starts afresh only after a successful charge. A failed one leaves the notice as it is,
  // for another try.
  const [retry, isRetrying] = useAction(async () => {
    if (await retryPayment()) restartApp();
  });
  const update = () => {
    trackEvent('Suspended update clicked');
    onRequestUpdate?.();
  };
  // While the charge runs, the update button is disabled, so that the member can't leave to change
  // the card halfway through.
  return (
    <Notice {...warningIn(place)} title={t('your_subscription_suspended')} text={t('suspended_desc_profile')}>
      {isByCard ? (
        <>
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
    </Notice>
  );
}

export function UnpaidNotice(place: Place) {
  return (
    <Notice {...warningIn(place)} title={t('subscriptionUnPaid')} text={t('subscriptionUnPaidTxt')}>
      <ToPlans {...place} />
    </Notice>
  );
}

function ToPlans(place: Place) {
  return <QVButton removeShadow label={t('RenewalSubscription')} onPress={() => openDetails(place)} />;
}

const styles = createStyles({ day: { fontFamily: '$fontBoldNew' } });
