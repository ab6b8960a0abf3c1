import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import { leaveWithoutPlans, sayNoPlans } from '../entry/withoutPlans';
import { goHome } from '../shared/goHome';
import { LaterLink } from '../shared/LaterLink';
import { Benefit } from '../shared/plans/Benefit';
import { extractFrequency } from '../shared/plans/extractFrequency';
import { Price } from '../shared/plans/Price';
import { displayPackage, packageDescription, packageName, planName } from '../shared/plans/packages';
import { isPlan } from '../shared/plans/planRules';
import { firstPrice, fullPrice } from '../shared/plans/prices';
import { readPlans } from '../shared/plans/readPlans';
import { OfferedPlanBox, PresentPlanBox } from './PlanBoxes';
import { checkoutItem, processorOptions, upgradeBenefits } from './upgradeOffers';

type Props = { navigation: Navigation; redirectPlanID?: number | string | null };

/** Sets the member's plan beside the one that was asked for. */
export function QVSwitchSubscription({ navigation, redirectPlanID }: Props) {
  const present = useAppSelector((state) => state.loggedUser?.subscription?.subscriptionPlan) ?? {};
  const optionsIn = (plans?: SubscriptionPlan[]) =>
    processorOptions(plans).filter((option) => isPlan(option, redirectPlanID));
  const reply = useReply(() => readPlans({ upgrade_subscription: 1 }), '', {
    onData(plans) {
      if (optionsIn(plans).length > 0) trackEvent('Switch Payment Packages Presented', { redirectPlanID });
      else sayNoPlans();
    },
    onFailure: (refusal) => leaveWithoutPlans(refusal, navigation, { upgradeSubscription: 1 }),
  });
  useReturn(navigation, () => reply.failure && navigation.goBack());

  const options = optionsIn(reply.data);
  const [offer] = options;
  if (!offer) return <Waiting style={styles.waiting} />;

  const info = displayPackage(offer);
  const color = info?.primary_color;
  const subscribe = () => {
    trackEvent('Switch Payment Subscribe Clicked');
    navigation.navigate('QVNewCreditCard', {
      upgradeSubscription: 1,
      subscriptionTitle: planName(offer),
      item: checkoutItem(options),
    });
  };
  const later = () => {
    trackEvent('Switch Payment Later Clicked');
    goHome();
  };

  return (
    <View style={styles.page}>
      <View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('subscribe_in_package', planName(offer))}
        </Text>
        <Text style={styles.hint}>{t('subscribe_in_package_description')}</Text>
      </View>
      <PresentPlanBox
        name={packageName(displayPackage(present)) || (present.name ?? '')}
        terms={
          present.number_of_days
            ? extractFrequency({ ...present, number_of_days: present.number_of_days })
            : ''
        }
        price={fullPrice(present)}
      />
      <OfferedPlanBox
        label={t('alternative_package')}
        info={info}
        name={planName(offer)}
        about={packageDescription(info)}
      >
        {upgradeBenefits(offer).map((text) => (
          <Benefit key={text} text={text} color={color} />
        ))}
        <View style={styles.separator}>
          <View style={styles.dashes} />
        </View>
        <View style={styles.footer}>
          <Text style={styles.period}>{extractFrequency(offer)}</Text>
          <Price price={firstPrice(offer)} />
        </View>
      </OfferedPlanBox>
      <View style={styles.buttons}>
        <QVButton
          label={t('subscribeBtn')}
          onPress={subscribe}
          containerStyle={color ? { backgroundColor: color } : undefined}
        />
        <LaterLink label={t('laterBtn')} onPress={later} />
      </View>
    </View>
  );
}

const styles = createStyles({
  waiting: { height: 420, justifyContent: 'center' },
  page: { gap: 16, paddingHorizontal: 20, paddingTop: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 32, textAlign: 'center' },
  hint: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  // iOS dashes only a border that runs all around, so the top of one is cut out.
  separator: { height: 1, marginVertical: 4, overflow: 'hidden' },
  dashes: { height: 4, borderWidth: 1, borderStyle: 'dashed', borderColor: '$gray5' },
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  period: { color: '$gray2', fontSize: '$14n' },
  buttons: { gap: 4 },
});
