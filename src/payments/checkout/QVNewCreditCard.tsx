/*
 * Offers the ways to pay for one package and passes the chosen one on. The package is split into
 * the phone's wallet option, a card option and the others; a new purchase can use all three
 * groups, while a change of plan shows its price and swaps the last two for saved cards and a new
 * card. Wallet payments go through `openPlanView`, saved cards through `triggerPreviousCard`, and
 * the card form and the other methods are screens of their own. `upgradeSubscription` goes along
 * to each path open to a change.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { device } from '#/platform/device';
import { MethodIcon } from '#/subscriptions/shared/paying/MethodIcon';
import { priceToday } from '#/subscriptions/shared/plans/prices';
import { useShownPrices } from '#/subscriptions/shared/plans/useShownPrices';
import { useAction } from '#/ui/hooks/useAction';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import type { Upgrade } from '../dispatch/paymentContext';
import { MethodRow, OtherMethods } from '../shared/MethodRow';
import { openPlanView } from '../shared/openPlanView';
import { PriceBand } from '../shared/PriceBand';
import { checkAppleAndGooglePay, checkProviders, type PackageOffer } from './packageOptions';
import { QuickPay } from './QuickPay';
import { SavedCards } from './SavedCards';
import { triggerPreviousCard } from './triggerPreviousCard';

type Params = Upgrade & {
  item: PackageOffer;
  subscriptionTitle?: string;
};

/** How to pay for one package. An upgrade is paid by wallet or card only. */
export function QVNewCreditCard({ navigation, route }: ScreenProps<Params>) {
  const { item, subscriptionTitle, upgradeSubscription } = route.params;
  useShownPrices(navigation);
  // One loader serves two paths: `openPlanView` gets this handle, while a saved card's payment
  // shows the loader through `isPaying`.
  const loader = useRef<QVLoaderHandle>(null);
  // The options are keyed by platform, so the phone's own name picks its wallet; undefined when
  // the package has none for it.
  const byWallet = checkAppleAndGooglePay(item)[device.os];
  // The sheet of a wallet shows no sum of nothing, as for a free trial.
  const wallet = byWallet && priceToday(byWallet).amount !== 0 ? byWallet : undefined;
  const { card, others } = checkProviders(item);

  const dispatch = (option: PlanPaymentOption) =>
    openPlanView(option, navigation, loader, { upgradeSubscription });
  const openCardForm = () =>
    navigation.navigate('QVCreditCardVariantB', { upgradeSubscription, item: card, subscriptionTitle });
  const openOthers = () => navigation.navigate('QVPaymentMethods', { providers: others });
  // Charges for `item.minimum`, the same plan whose price the band above shows, so the two must
  // stay together.
  const [payWithSaved, isPaying] = useAction((cardId: number) => {
    trackEvent('Use Previous Card Clicked');
    return triggerPreviousCard({ plan: item.minimum, navigation, upgradeSubscription }, cardId);
  });

  // An effect event reads the current params without being a dependency, so the effect below can
  // run once, on mounting. Otherwise a new render could take the free package again or repeat the
  // tracking.
  const onShown = useEffectEvent(() => {
    const [only, ...more] = item.plans ?? [];
    // Taken without a press only if "free" is the sole option and a coupon is set. A package with
    // "free" and "paypal" waits for a choice, and one without plans does nothing here.
    if (only?.key === 'free' && more.length === 0 && Constants.couponCode) dispatch(only);
    trackEvent('Payment Details Presented', { Platform: device.os, upgradeSubscription });
  });
  useEffect(() => onShown(), []);

  // The text under the wallet button. A change of plan has at least the row for a new card below
  // it; a new purchase may have nothing there, and then no divider is drawn.
  const orElse = upgradeSubscription
    ? t('or_via_credit_card')
    : card || others.length > 0
      ? t('OR')
      : undefined;
  // The loader stands beside the scroll view and not in it, so that it doesn't move with the
  // content.
  return (
    <PaymentFrame title={t(upgradeSubscription ? 'change_subscription' : '24hours')}>
      <ScrollView keyboardShouldPersistTaps="never" contentContainerStyle={styles.content}>
        {upgradeSubscription && <PriceBand title={subscriptionTitle} plan={item.minimum} />}
        <View style={styles.heading}>
          <Text style={styles.title}>{t('paymentMethodsFrequencySectionTitle')}</Text>
          <Text style={styles.subtitle}>{t('subscriptionSubTitle')}</Text>
        </View>
        {wallet && <QuickPay below={orElse} onPress={() => dispatch(wallet)} />}

        {upgradeSubscription ? (
          <SavedCards
            onChoose={payWithSaved}
            onAdd={() => {
              trackEvent('Add New Card Clicked');
              openCardForm();
            }}
          />
        ) : (
          <>
            {card && (
              <MethodRow
                testID="pay_by_card"
                label={t('CreditCardPayment')}
                icon={<MethodIcon option={card} />}
                onPress={openCardForm}
              />
            )}
            {others.length > 0 && (
              <OtherMethods testID="other_methods" options={others} onPress={openOthers} />
            )}
          </>
        )}
      </ScrollView>
      <QVLoader ref={loader} visible={isPaying} />
    </PaymentFrame>
  );
}

const styles = createStyles({
  content: { gap: 12, padding: 20, paddingBottom: 40 },
  heading: { gap: 4, marginVertical: 4 },
  title: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$18n' },
  subtitle: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
});
