/*
 * Reads the plans on sale, turns them into package cards and lets the member move among them, see
 * what the one in view gives, apply a coupon and go on to pay. The catalogue is built in two
 * places: when a reply arrives, where decide may leave at once for a payment, the durations list
 * or a message, and on each render, for what is drawn. The coupon is part of the request, so a
 * change of it reads the plans again. One package id in state ties the carousel, the benefits and
 * the button together.
 */
import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { Divider, OtherMethods } from '#/payments/shared/MethodRow';
import { type LoaderHolder, openPlanView } from '#/payments/shared/openPlanView';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { CarouselIndexView } from '#/ui/lists/CarouselIndexView';
import { SnapList } from '#/ui/lists/SnapList';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import { QVCouponInput } from '../coupons/QVCouponInput';
import { packageName } from '../shared/plans/packages';
import { readPlans } from '../shared/plans/readPlans';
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
import { leaveWithoutPlans, sayNoPlans } from './withoutPlans';

/** What a card leaves of the screen's width, for its neighbours to show in. */
const BESIDE_CARD = 90;
const BARS_HEIGHT = 16;

type Props = { navigation: Navigation; redirectPlanID: PlanId; loader: LoaderHolder };

/** The packages on sale. */
export function QVPlansVariantE({ navigation, redirectPlanID, loader }: Props) {
  // A slide takes what BESIDE_CARD leaves: on a screen 390 points wide it is 300.
  const { width } = useWindowDimensions();
  const isConfigured = isPlanConfigurationCountry();
  const [coupon, followCoupon] = useAppliedCoupon();
  // void drops whatever trackEvent returns, because an effect may return nothing but a cleanup
  // function.
  useEffect(() => void trackEvent('Payment Packages Presented'), []);

  // The order of the cases matters. An option to hand over goes first, even when there are cards;
  // then any card keeps the member here. Without cards, other plans move the member to the
  // durations list, an applied coupon is dropped, and only when nothing of this holds is the
  // member told that there are no plans.
  function decide({ cards, otherPlans, handOver }: Catalogue): void {
    if (handOver) {
      // Apple's sheet comes over the screen below.
      if (handOver.key === 'credit_card_checkout_3') navigation.goBack();
      openPlanView(handOver, navigation, loader);
      return;
    }
    if (cards.length > 0) return;
    if (Object.keys(otherPlans).length > 0) {
      // The entry is replaced, not covered, so that going back from the list does not lead to a
      // screen with nothing to choose.
      navigation.replace('QVPlansDurations', { plans: otherPlans });
    } else if (coupon) {
      // A coupon that the member never typed must not empty the shop.
      Constants.couponCode = null;
      // The constant is cleared before this call, which is given no code of its own; the plans are
      // then read again without a coupon.
      followCoupon();
    } else {
      sayNoPlans();
    }
  }

  const reply = useReply(() => readPlans({ qvo_coupon_code: coupon }), coupon, {
    onData: (plans) => decide(buildCatalogue(plans, redirectPlanID, isConfigured)),
    onFailure: (refusal) => leaveWithoutPlans(refusal, navigation),
  });
  // Until data arrives the catalogue is built from an empty list, so the names below can be read
  // without checks.
  const { cards, otherPlans, providers, handOver } = buildCatalogue(
    reply.data ?? [],
    redirectPlanID,
    isConfigured,
  );
  // The package stays in view when a coupon brings new cards, of which a link may have shown one alone.
  const [packageId, setPackageId] = useState<number>();
  // At first packageId is undefined and matches no card, so the choice falls to the line after
  // this one.
  const inView = cards.find(({ info }) => info.qvo_package_id === packageId);
  // The carousel begins with the package of a link: the button must buy what stands above it.
  const card = inView ?? cards.find((one) => one.defaultDuration) ?? cards[0];
  // Setting state while rendering makes React render again at once with the new id. The condition
  // ends this: the next pass finds the card by its id. With no cards both sides are undefined and
  // nothing is set.
  if (card !== inView) setPackageId(card?.info.qvo_package_id);
  const info = card?.info;
  const position = card ? cards.indexOf(card) : 0;

  useReturn(navigation, () => {
    // Cards are also empty while a reply is loading, hence the first check. Once the reply has
    // settled without cards, nothing is left to choose after a closed payment, so the entry closes
    // too; otherwise a coupon applied meanwhile is taken up.
    if (!reply.isLoading && cards.length === 0) navigation.goBack();
    else followCoupon();
  });

  function subscribe(): void {
    if (!card) return;
    navigation.navigate('QVNewCreditCard', {
      subscriptionTitle: `${t('rtl_pre_subscription')} ${packageName(info)}`,
      item: packageItem(card, isConfigured),
    });
    trackEvent('Payment Package Selected', { package_id: info?.qvo_package_id });
  }

  function openOtherPlans(): void {
    trackEvent('Other Plans Clicked', { package_id: info?.qvo_package_id });
    navigation.navigate('QVPlansDurations', { plans: otherPlans });
  }

  // Three states exclude each other below: a card shows the carousel, an option handed over
  // without any card shows SinglePlan, from which the same payment can be opened again, and
  // neither shows the spinner.
  return (
    <View>
      <Text accessibilityRole="header" style={styles.title}>
        {t('chooseYourSubscription')}
      </Text>
      {card && (
        <View style={styles.carousel}>
          <SnapList
            testID="packages"
            items={cards}
            index={position}
            onChange={(index) => setPackageId(cards[index]?.info.qvo_package_id)}
            slideWidth={width - BESIDE_CARD}
            labelOf={(one) => packageName(one.info)}
            renderItem={(one) => <QVCardPackage card={one} planConfigurationAction={isConfigured} />}
          />
          <CarouselIndexView count={cards.length} index={position} color={info?.tabs_color} />
        </View>
      )}
      {!card && handOver && (
        <SinglePlan option={handOver} onContinue={() => openPlanView(handOver, navigation, loader)} />
      )}
      {!card && !handOver && <Waiting style={styles.waiting} />}
      <View style={styles.margins}>
        {card && <PackageBenefits key={info?.qvo_package_id} card={card} isConfigured={isConfigured} />}
        <View style={styles.actions}>
          <QVCouponInput
            code={coupon}
            onUpdateCoupon={followCoupon}
            activeColor={info?.primary_color}
            isInFront={navigation.isFocused}
          />
          {card && (
            <QVButton
              label={t('package_subscribe_cta')}
              accessibilityLabel={`${t('package_subscribe_cta')}: ${packageName(info)}`}
              testID="package_subscribe_cta"
              onPress={subscribe}
              containerStyle={info?.primary_color ? { backgroundColor: info.primary_color } : undefined}
            />
          )}
          {providers.length > 0 && (
            <>
              <Divider text={t('OR')} />
              <OtherMethods
                testID="otherPlans"
                label={t('otherPlans')}
                options={providers}
                onPress={openOtherPlans}
              />
            </>
          )}
          <ContactWhatsApp />
        </View>
      </View>
    </View>
  );
}

/**
 * The waiting box is 180 + 16 + 165 = 361 points high, about the height of card, index and
 * benefits, so what stands below moves little when the plans arrive.
 */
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
  waiting: { height: CARD_HEIGHT + BARS_HEIGHT + BENEFITS_HEIGHT, justifyContent: 'center' },
  margins: { paddingHorizontal: 20 },
  actions: { gap: 12 },
});
