import { useEffect } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { type LoaderHolder, openPlanView } from '#/payments/shared/openPlanView';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { CarouselIndexView } from '#/ui/lists/CarouselIndexView';
import { SnapList } from '#/ui/lists/SnapList';
import { Text } from '#/ui/text/Text';
import { QVCouponInput } from '../coupons/QVCouponInput';
import { packageName } from '../shared/packages';
import { readPlans } from '../shared/readPlans';
import { Loading } from './Loading';
import { OtherPlans } from './OtherPlans';
import { BENEFITS_HEIGHT, PackageBenefits } from './PackageBenefits';
import {
  buildCatalogue,
  type Catalogue,
  isPlanConfigurationCountry,
  type PlanId,
  packageItem,
} from './packageCards';
import { CARD_HEIGHT, QVCardPackage } from './QVCardPackage';
import { SinglePlan } from './SinglePlan';
import { useAppliedCoupon } from './useAppliedCoupon';
import { usePackageChoice } from './usePackageChoice';
import { leaveWithoutPlans, sayNoPlans } from './withoutPlans';

/** What a card leaves of the screen's width, for its neighbours to show in. */
const BESIDE_CARD = 90;
const BARS_HEIGHT = 16;

type Props = { navigation: Navigation; redirectPlanID: PlanId; loader: LoaderHolder };

/** The packages on sale. */
export function QVPlansVariantE({ navigation, redirectPlanID, loader }: Props) {
  const { width } = useWindowDimensions();
  const isConfigured = isPlanConfigurationCountry();
  const [coupon, followCoupon] = useAppliedCoupon();
  useEffect(() => void trackEvent('Payment Packages Presented'), []);

  function decide({ cards, otherPlans, handOver }: Catalogue): void {
    if (handOver) {
      // Apple's sheet comes over the screen below.
      if (handOver.key === 'credit_card_checkout_3') navigation.goBack();
      openPlanView(handOver, navigation, loader);
      return;
    }
    if (cards.length > 0) return;
    if (Object.keys(otherPlans).length > 0) {
      navigation.replace('QVPlansDurations', { plans: otherPlans });
    } else if (coupon) {
      // A coupon that the member never typed must not empty the shop.
      Constants.couponCode = null;
      followCoupon();
    } else {
      sayNoPlans();
    }
  }

  const reply = useReply(() => readPlans({ qvo_coupon_code: coupon }), coupon, {
    onData: (plans) => decide(buildCatalogue(plans, redirectPlanID, isConfigured)),
    onFailure: (refusal) => leaveWithoutPlans(refusal, navigation),
  });
  const { cards, otherPlans, providers, handOver } = buildCatalogue(
    reply.data ?? [],
    redirectPlanID,
    isConfigured,
  );
  const { position, selection, snapTo, chooseDuration } = usePackageChoice(cards);
  const info = selection?.card.info;

  useReturn(navigation, () => {
    if (!reply.isLoading && cards.length === 0) navigation.goBack();
    else followCoupon();
  });

  function subscribe(): void {
    if (!selection) return;
    navigation.navigate('QVNewCreditCard', {
      subscriptionTitle: `${t('rtl_pre_subscription')} ${packageName(info)}`,
      item: packageItem(selection.card, selection.selectedPlansList, isConfigured),
      detectedRedirectPlan: redirectPlanID,
    });
    trackEvent('Payment Package Selected', { package_id: info?.qvo_package_id });
  }

  function openOtherPlans(): void {
    trackEvent('Other Plans Clicked', { package_id: info?.qvo_package_id });
    navigation.navigate('QVPlansDurations', { plans: otherPlans });
  }

  return (
    <View>
      <Text accessibilityRole="header" style={styles.title}>
        {t('chooseYourSubscription')}
      </Text>
      {selection && (
        <View style={styles.carousel}>
          <SnapList
            testID="packages"
            items={cards}
            index={position}
            onChange={snapTo}
            slideWidth={width - BESIDE_CARD}
            labelOf={(card) => packageName(card.info)}
            renderItem={(card) => (
              <QVCardPackage
                card={card}
                onSelectPlan={(list) => chooseDuration(card, list)}
                planConfigurationAction={isConfigured}
                hasCoupon={Boolean(coupon)}
              />
            )}
          />
          <CarouselIndexView count={cards.length} index={position} color={info?.tabs_color} />
        </View>
      )}
      {!selection && handOver && (
        <SinglePlan option={handOver} onContinue={() => openPlanView(handOver, navigation, loader)} />
      )}
      {!selection && !handOver && <Loading height={CARD_HEIGHT + BARS_HEIGHT + BENEFITS_HEIGHT} />}
      <View style={styles.margins}>
        {selection && (
          <PackageBenefits key={info?.qvo_package_id} {...selection} isConfigured={isConfigured} />
        )}
        <View style={styles.actions}>
          <QVCouponInput
            code={coupon}
            onUpdateCoupon={followCoupon}
            activeColor={info?.primary_color}
            isInFront={navigation.isFocused}
          />
          {selection && (
            <QVButton
              label={t('package_subscribe_cta')}
              accessibilityLabel={`${t('package_subscribe_cta')}: ${packageName(info)}`}
              testID="package_subscribe_cta"
              onPress={subscribe}
              containerStyle={info?.primary_color ? { backgroundColor: info.primary_color } : undefined}
            />
          )}
          {providers.length > 0 && <OtherPlans providers={providers} onPress={openOtherPlans} />}
          <ContactWhatsApp />
        </View>
      </View>
    </View>
  );
}

const styles = createStyles({
  title: {
    paddingHorizontal: 20,
    paddingVertical: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 28,
    textAlign: 'center',
  },
  carousel: { gap: 12 },
  margins: { paddingHorizontal: 20 },
  actions: { gap: 12 },
});
