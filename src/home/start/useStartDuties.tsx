import { useEffect, useEffectEvent, useState } from 'react';

import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import { isBusy, whenFree } from '#/consultation/shared/whenFree';
import { useEvent } from '#/core/events';
import { navigationReset, pushScreen } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { upward } from '#/core/upward';
import { laterParts } from '#/home/screen/laterParts';
import { QVCreditCardSuspendedPopup } from '#/home/shared/QVCreditCardSuspendedPopup';
import { engagement } from '#/platform/vendors/engagement';
import { isSuspendedCard } from '#/subscriptions/shared/plans/planRules';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { redirectByCampaign } from './redirectByCampaign';
import { openConsultation, openFollowUp, openSubscription, readRedirects } from './storedRedirects';

const REDIRECTS_AFTER_MS = 2000;
const SUSPENDED_AFTER_MS = 5000;
const MESSAGES_AFTER_MS = 10_000;

/** What is done each time that the tabs are made: links are followed, and a card that has not paid is told of. */
export function useStartDuties(navigation: Navigation): void {
  const hasScreens = useTinyStore(laterParts) !== undefined;
  useStoredRedirects(hasScreens);

  const handleAutoLogin = (linkOrCode?: string) => {
    const { campaign, creative } = Constants.adjustData;
    const link = linkOrCode || (campaign === 'Magic_link' && creative);
    if (link && !currentMember()) upward.handleHashInfo(link, navigation, true);
  };
  useEvent('handleAutoLogin', handleAutoLogin);
  useAfter(0, handleAutoLogin);
  useEvent('openAuthFlow', () => signInForCoupon());

  // The navigator opens nothing before its first screen stands.
  useAfter(0, followPartnerCampaign, hasScreens);
  useAfter(SUSPENDED_AFTER_MS, async () => {
    if (await whenFree(() => isSuspendedCard(currentMember()?.subscription))) showSuspendedOnce();
  });
  useAfter(MESSAGES_AFTER_MS, () => isPregnancyApp() || engagement.resumeInAppMessages());
}

function useStoredRedirects(hasScreens: boolean): void {
  const mediums = useOfferedMediums();
  const [stored, setStored] = useState<Awaited<ReturnType<typeof readRedirects>>>();
  const [isTime, setIsTime] = useState(false);
  // Read at once: what a link stores from now on is meant for after the restart that follows it.
  useEffect(() => void readRedirects().then(setStored), []);
  useAfter(REDIRECTS_AFTER_MS, () => setIsTime(true));

  const isDue = isTime && hasScreens && stored !== undefined;
  const redirect = useEffectEvent(() => {
    if (stored?.followUp) openFollowUp(stored.followUp);
    if (stored?.subscription) openSubscription(stored.subscription);
    if (stored?.consultation) openConsultation(stored.consultation, mediums);
  });
  useEffect(() => {
    if (isDue) redirect();
  }, [isDue]);
}

function signInForCoupon(): void {
  if (!currentMember() && Constants.adjustData.creative) Constants.postLoginAction = goToSubscriptionPage;
  openAuthFlow();
}

function goToSubscriptionPage(): void {
  navigationReset('moreTab', {
    index: 1,
    routes: [{ name: 'QVProfileVC' }, { name: 'QVSubscriptionOverview' }],
  });
}

function followPartnerCampaign(): void {
  const campaign = Constants.partnerCampaign;
  Constants.partnerCampaign = '';
  // The tabs may be made only as the member goes to a doctor, long after the sign-in. A question leads to the plans itself.
  if (!isBusy() && !Constants.store?.getState().consultation) redirectByCampaign(campaign);
}

function showSuspendedOnce(): void {
  if (Constants.suspendedAlertShow) return;
  Constants.suspendedAlertShow = true;
  const updateCard = () => pushScreen('QVCreditCardPayment', { updatePaymentInfo: true });
  QVActionSheet.show({
    priority: 1,
    customView: <QVCreditCardSuspendedPopup onRequestUpdate={updateCard} />,
  });
}
