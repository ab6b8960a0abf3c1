import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { getMemberSubscriptionHistory } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { Invitation } from './Invitation';
import { PriceLine, RenewalLine } from './PlanLines';
import { currentPlan, type PlanSummary } from './planSummary';
import { QVHistoryRow } from './QVHistoryRow';

const NEWEST_PAYMENTS = {
  'per-page': 10,
  page: 0,
  sort: '-qvo_subscription_archive_id',
  expand: 'qvoSubscriptionPlan,subscriptionPlan.paymentType',
};

type Params = {
  /** Gives its place to the plans at once. */
  autoOpenSubscribe?: boolean;
  redirectPlanID?: number | string;
  /** For the link of a receipt. */
  autoOpenDetails?: boolean;
};

/** The member's subscription, and where links to the plans and to a receipt land. */
export function QVSubscriptionInfoVC({ navigation, route }: ScreenProps<Params>) {
  const { autoOpenSubscribe, redirectPlanID, autoOpenDetails } = route.params;
  const member = useAppSelector((state) => state.loggedUser);
  const plan = currentPlan(member?.subscription);
  const history = useReply(() => getMemberSubscriptionHistory(NEWEST_PAYMENTS));
  const payments = history.data ?? [];

  useLayoutEffect(
    () => navigation.setOptions({ title: t('profileViewPaymentAndSubscription') }),
    [navigation],
  );

  const openDetails = () => navigation.push('QVSubscriptionDetails');

  const land = useEffectEvent(() => {
    if (!member) navigation.goBack();
    else if (autoOpenSubscribe) navigation.replace('QVSubscriptionOverview', { redirectPlanID });
    else if (autoOpenDetails && plan) openDetails();
  });
  // The history is read afresh, and would show a payment above which the plan is missing.
  useEffect(() => void readMember(), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a link can also reach the screen while it is open
  useEffect(() => land(), [route.params]);

  if (!member || autoOpenSubscribe) return <View style={styles.screen} />;
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.page}>
      {plan?.subscribedUser ? (
        <>
          <Heading text={t('subscriptionPlan')} />
          {plan.info.paymentMethod ? <PlanCard info={plan.info} onPress={openDetails} /> : null}
        </>
      ) : (
        <Invitation
          hadPlan={payments.length > 0}
          onSubscribe={() => navigation.replace('QVSubscriptionOverview')}
        />
      )}
      {payments.length > 0 && <Heading text={t('subscriptionHistory')} />}
      {payments.map((entry) => (
        <QVHistoryRow key={entry.qvo_subscription_archive_id} entry={entry} />
      ))}
    </ScrollView>
  );
}

function Heading({ text }: { text: string }) {
  return (
    <Text accessibilityRole="header" style={styles.heading}>
      {text}
    </Text>
  );
}

function PlanCard({ info, onPress }: { info: PlanSummary; onPress: () => void }) {
  return (
    <Pressable testID="planCard" onPress={onPress} style={styles.card}>
      <View style={styles.top}>
        <View style={styles.lines}>
          <Text style={styles.state}>{t(info.planTitle)}</Text>
          <Text style={styles.name}>{info.planName}</Text>
          <PriceLine info={info} />
        </View>
        <RowArrow />
      </View>
      <View style={styles.foot}>
        <Text style={styles.state}>{info.paymentMethod}</Text>
        <RenewalLine info={info} />
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { gap: 12, padding: 20, paddingBottom: 40 },
  heading: {
    marginTop: 8,
    color: '$gray2',
    fontFamily: '$fontBoldNew',
    fontSize: '$12n',
    textTransform: 'uppercase',
  },
  card: { borderRadius: 16, borderWidth: 1, borderColor: '$borderColor', backgroundColor: '$tagBackground' },
  top: { flexDirection: 'row', alignItems: 'center', padding: 16 },
  lines: { flex: 1 },
  state: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderTopColor: '$gray6',
  },
});
