import { useEffect, useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { RenewalChoice } from '../upgrade/RenewalChoice';
import { checkoutItem, type RenewalOffers, renewalOffers } from '../upgrade/upgradeOffers';
import { LaterLink } from './LaterLink';
import { closePopupCta, Notice } from './Notice';
import { planName } from './plans/packages';
import { readPlans } from './plans/readPlans';

/** The one sheet closes before it is filled again. */
const REOPEN_MS = 250;

type Props = Partial<RenewalOffers> & {
  source: 'consultation' | 'profile';
  /** As the content of the sheet. */
  ActionSheetStyle?: boolean;
  /** Inside the sheet of another view. */
  popUpMode?: boolean;
};

/** For a member who has used up the consultations: the same package again, or a larger one. */
export function QVRenewSubscription(props: Props) {
  const { source, ActionSheetStyle, popUpMode } = props;
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const [plans, setPlans] = useState<SubscriptionPlan[]>();
  const isPreloaded = Boolean(props.switchPlans?.length);
  const isReading = !isPreloaded && !plans;

  useEffect(() => {
    if (isPreloaded) return;
    readPlans({ upgrade_subscription: 1 }).then(({ code, data = [] }) => setPlans(code === 200 ? data : []));
  }, [isPreloaded]);

  const { switchPlans = [], upgradePlans = [] } = plans?.length ? renewalOffers(plans, subscription) : props;
  const [present, recommended] = [switchPlans[0], upgradePlans[0]];

  const leaveSheet = () => {
    if (ActionSheetStyle || popUpMode) closePopupCta();
  };
  const renewSamePackage = () => {
    trackEvent('Early Renew Clicked', { source });
    leaveSheet();
    navigate('QVNewCreditCard', {
      upgradeSubscription: 1,
      item: checkoutItem(switchPlans),
      subscriptionTitle: present && planName(present),
    });
  };
  const upgrade = () => {
    trackEvent('Upgrade Package Clicked', { source });
    leaveSheet();
    navigate('QVSubscriptionOverview', { redirectPlanID: recommended?.qvo_subscription_plan_id });
  };
  const openPlans = () => {
    leaveSheet();
    navigate('QVSubscriptionOverview');
  };
  const offerBoth = () => {
    leaveSheet();
    setTimeout(showChoice, REOPEN_MS, { switchPlans, upgradePlans });
  };

  if (ActionSheetStyle && present && recommended) {
    return (
      <RenewalChoice
        present={present}
        recommended={recommended}
        onUpgrade={upgrade}
        onRenew={renewSamePackage}
      />
    );
  }

  const withUpgrade = present ? offerBoth : upgrade;
  const withoutUpgrade = present ? renewSamePackage : openPlans;
  const button = (
    <QVButton
      removeShadow
      label={t('RenewalSubscription')}
      loading={isReading}
      onPress={recommended ? withUpgrade : withoutUpgrade}
    />
  );
  if (source === 'profile') {
    return (
      <Notice
        icon="ic_warning_circles"
        isInSheet={popUpMode}
        hasClose={popUpMode}
        title={t('medicalConsHaveReachedLimit')}
        text={t('SubscribeAgain')}
      >
        {button}
      </Notice>
    );
  }

  const [used, allowed] = [subscription, subscription?.subscriptionPlan].map(
    (one) => one?.number_of_consultations ?? 0,
  );
  return (
    <Notice
      icon="ic_warning_new"
      isInSheet={ActionSheetStyle}
      title={t('reachedConsultingLimit')}
      detail={`${used} / ${allowed} ${t('waitingRoomTitle2New_pro')}`}
      text={t('renewSubscriptionText')}
      style={!ActionSheetStyle && styles.outlined}
    >
      {button}
      {ActionSheetStyle && <LaterLink label={t('LaterTxt')} onPress={closePopupCta} />}
    </Notice>
  );
}

function showChoice(offers: RenewalOffers): void {
  QVActionSheet.show({
    customView: <QVRenewSubscription ActionSheetStyle source="consultation" {...offers} />,
  });
}

const styles = createStyles({ outlined: { borderColor: '$red4' } });
