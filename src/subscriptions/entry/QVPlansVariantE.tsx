import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { Navigation } from '#/core/routes';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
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
import { UnconfirmedPayment } from '../info/UnconfirmedPayment';
import { brokenOffSince } from '../shared/earlierPayment';
import { sayUsedUp } from '../shared/nextPayment';
import { packageName } from '../shared/packages';
import { planGives } from '../shared/planGives';
import { isGift } from '../shared/planRules';
import { readPlans } from '../shared/readPlans';
import { BENEFITS_HEIGHT, PackageBenefits } from './PackageBenefits';
import {
  buildCatalogue,
  type Catalogue,
  optionsOf,
  type PackageCard,
  type PlanId,
  packageItem,
} from './packageCards';
import { CARD_HEIGHT, QVCardPackage } from './QVCardPackage';
import { SinglePlan } from './SinglePlan';
import { useAppliedCoupon } from './useAppliedCoupon';
import { useCardInView } from './useCardInView';
import { leaveWithoutPlans, sayNoPlans } from './withoutPlans';

/** What a card leaves of the screen's width, for its neighbours to show in. */
const BESIDE_CARD = 90;
const BARS_HEIGHT = 16;

type Props = { navigation: Navigation; redirectPlanID: PlanId; loader: LoaderHolder };

/** The packages on sale. */
export function QVPlansVariantE({ navigation, redirectPlanID, loader }: Props) {
  const [coupon, followCoupon] = useAppliedCoupon();
  // What is begun from here says by itself how it has ended.
  const [isBrokenOff] = useState(() => brokenOffSince() !== undefined);
  useEffect(() => void trackEvent('Payment Packages Presented'), []);

  async function readCatalogue(): Promise<ApiResponse<Catalogue>> {
    const reply = await readPlans({ qvo_coupon_code: coupon });
    if (reply.code !== 200 || !reply.data) return asFailure(reply);
    return { code: 200, data: buildCatalogue(reply.data, redirectPlanID) };
  }

  function decide({ cards, otherPlans, handOver }: Catalogue): void {
    if (handOver) {
      // Whoever opens a link to see what it is would use up a gift that they keep for when somebody is ill.
      if (isGift(handOver)) return;
      // Apple's sheet comes over the screen below.
      if (handOver.key === 'credit_card_checkout_3') navigation.goBack();
      openPlanView(handOver, navigation, loader);
    } else if (cards.length > 0) {
      return;
    } else if (Object.keys(otherPlans).length > 0) {
      navigation.replace('QVPlansDurations', { plans: otherPlans });
    } else if (coupon) {
      // A coupon that the member never typed must not empty the shop.
      Constants.couponCode = null;
      followCoupon();
    } else {
      sayNoPlans();
    }
  }

  const reply = useReply(readCatalogue, coupon, {
    onData: decide,
    onFailure: (refusal) => leaveWithoutPlans(refusal, navigation),
  });
  const { cards = [], otherPlans = {}, providers = [], handOver } = reply.data ?? {};
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const usedUp = sayUsedUp(subscription);
  const lastPlanId = subscription?.subscriptionPlan?.qvo_subscription_plan_id;
  const [card, show] = useCardInView(cards, lastPlanId, Boolean(redirectPlanID));
  // Of several operators nobody knows which one it was.
  const [last, ...alike] = optionsOf(lastPlanId, otherPlans);
  const single = handOver ?? (card && alike.length === 0 ? last : undefined);

  useReturn(navigation, () => {
    if (!reply.isLoading && cards.length === 0) navigation.goBack();
    else followCoupon();
  });

  return (
    <View>
      <Text accessibilityRole="header" style={styles.title}>
        {t('chooseYourSubscription')}
      </Text>
      {isBrokenOff && (
        <View style={styles.unconfirmed}>
          <UnconfirmedPayment />
        </View>
      )}
      {usedUp !== '' && <Text style={styles.usedUp}>{usedUp}</Text>}
      {single && (
        <SinglePlan
          option={single}
          // A gift asks for nothing more: it begins, and may be kept for when somebody is ill.
          label={t(!handOver ? 'renew_same_package' : isGift(handOver) ? 'startFreePlan' : 'continue')}
          onContinue={() => openPlanView(single, navigation, loader)}
        />
      )}
      {card && <Packages cards={cards} card={card} onShow={show} />}
      {!card && !handOver && <Waiting style={styles.waiting} />}
      <View style={styles.margins}>
        {card && <PackageBenefits key={card.info.qvo_package_id} card={card} />}
        <View style={styles.actions}>
          {/* A code from a link is offered by it: whoever turns out to have a plan keeps theirs. */}
          {reply.data && (
            <QVCouponInput
              code={coupon}
              onUpdateCoupon={followCoupon}
              activeColor={card?.info.primary_color}
              isInFront={navigation.isFocused}
            />
          )}
          {card && <SubscribeButton card={card} navigation={navigation} />}
          {providers.length > 0 && (
            <>
              <Divider text={t('OR')} />
              <OtherMethods
                testID="otherPlans"
                label={t('otherPlans')}
                note={[...new Set(Object.values(otherPlans).flat().map(planGives))].join('\n')}
                options={providers}
                onPress={() => {
                  trackEvent('Other Plans Clicked', { package_id: card?.info.qvo_package_id });
                  navigation.navigate('QVPlansDurations', { plans: otherPlans });
                }}
              />
            </>
          )}
          <ContactWhatsApp />
        </View>
      </View>
    </View>
  );
}

type PackagesProps = { cards: PackageCard[]; card: PackageCard; onShow: (card?: PackageCard) => void };

function Packages({ cards, card, onShow }: PackagesProps) {
  const { width } = useWindowDimensions();
  const position = cards.indexOf(card);
  return (
    <View style={styles.carousel}>
      <SnapList
        testID="packages"
        items={cards}
        index={position}
        onChange={(index) => onShow(cards[index])}
        slideWidth={width - BESIDE_CARD}
        labelOf={({ info }) => packageName(info)}
        renderItem={(one) => <QVCardPackage card={one} isChosen={one === card} />}
      />
      <CarouselIndexView count={cards.length} index={position} color={card.info.tabs_color} />
    </View>
  );
}

function SubscribeButton({ card, navigation }: { card: PackageCard; navigation: Navigation }) {
  const { info } = card;
  const subscribe = () => {
    navigation.navigate('QVNewCreditCard', {
      subscriptionTitle: `${t('rtl_pre_subscription')} ${packageName(info)}`,
      item: packageItem(card),
    });
    trackEvent('Payment Package Selected', { package_id: info.qvo_package_id });
  };
  return (
    <QVButton
      label={`${t('package_subscribe_cta')}: ${packageName(info)}`}
      testID="package_subscribe_cta"
      onPress={subscribe}
      containerStyle={info.primary_color ? { backgroundColor: info.primary_color } : undefined}
    />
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
  unconfirmed: { paddingHorizontal: 20, paddingBottom: 16 },
  usedUp: {
    paddingHorizontal: 20,
    paddingBottom: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$13n',
    lineHeight: 24,
    textAlign: 'center',
  },
  carousel: { gap: 12 },
  waiting: { height: CARD_HEIGHT + BARS_HEIGHT + BENEFITS_HEIGHT, justifyContent: 'center' },
  margins: { paddingHorizontal: 20 },
  actions: { gap: 12 },
});
