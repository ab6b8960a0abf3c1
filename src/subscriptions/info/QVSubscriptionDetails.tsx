import { useLayoutEffect } from 'react';
import { ScrollView, View } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { downloadPDF } from '#/ui/attachments/downloadPDF';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { dayText } from '#/ui/text/dayText';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { paidUntil } from '../shared/plans/nextPayment';
import { coversMedium } from '../shared/plans/planRules';
import { PriceLine, RenewalLine } from './PlanLines';
import { currentPlan, type PlanSummary } from './planSummary';
import { showCancelPrompt } from './showCancelPrompt';

const BENEFITS = [
  'subscriptionBenefitsCalls',
  'subscriptionBenefitsChats',
  'subscriptionBenefitsSharingFiles',
  'subscriptionBenefitsQuestions',
  'subscriptionBenefitsAnswers',
] as const;

/** What the member's plan costs and gives, its invoice, and the way to cancel it. */
export function QVSubscriptionDetails({ navigation }: ScreenProps) {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const current = currentPlan(subscription);
  useLayoutEffect(
    () => navigation.setOptions({ title: t('profileViewPaymentAndSubscription') }),
    [navigation],
  );
  if (!current || !subscription?.subscriptionPlan) return null;

  const { subscriptionPlan: plan } = subscription;
  // Some plans are for calls alone.
  const hasChat = !plan.conferenceTypes?.length || coversMedium(plan, 'Chat');
  const benefits = BENEFITS.filter((key) => hasChat || key !== 'subscriptionBenefitsChats');
  const { info, isCancelled, showUnsubscribe, planID } = current;
  const lastDay = dayText(paidUntil(subscription));
  const cancel = () => {
    showCancelPrompt(planID);
    navigation.goBack();
  };

  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.page}>
      {isCancelled && lastDay !== '' && (
        <View style={[styles.row, styles.notice]}>
          <QVImage source="ic_warningTow" style={styles.icon} />
          <Text style={styles.line}>{`${t('canceledSubscriptionDisclaimer')} ${lastDay}`}</Text>
        </View>
      )}
      <View style={[styles.box, pregnancyValue(styles.pregnancyBox, undefined)]}>
        <View style={[styles.row, styles.summary]}>
          <View style={styles.badge}>
            <QVImage
              source="ic_new_invoice"
              tintColor={themeValue('$primaryColor')}
              style={styles.badgeIcon}
            />
          </View>
          <View style={styles.wide}>
            <Text accessibilityRole="header" style={styles.title}>
              {t('qelvoraSubscription')}
            </Text>
            <Text style={styles.note}>{`${t(info.planTitle)} - ${info.planName ?? ''}`}</Text>
            <PriceLine info={info} />
            <RenewalLine info={info} />
          </View>
        </View>
        {benefits.map((benefit) => (
          <View key={benefit} style={styles.row}>
            <QVImage
              source={pregnancyValue('ic_radio_checked_new_preg', 'ic_checkActiveRadiusUser')}
              style={styles.icon}
            />
            <Text style={styles.line}>{t(benefit)}</Text>
          </View>
        ))}
        <Invoice info={info} />
      </View>
      {showUnsubscribe && (
        <Pressable testID="unsubscribe" onPress={cancel} style={styles.cancel}>
          <Text style={styles.cancelLabel}>{t('unsubscribe')}</Text>
        </Pressable>
      )}
    </ScrollView>
  );
}

/** Only payments to the processor's Saudi account have a tax invoice. */
function Invoice({ info }: { info: PlanSummary }) {
  const member = useAppSelector((state) => state.loggedUser);
  const archiveId = member?.subscriptionArchives?.[0]?.qvo_subscription_archive_id;
  const [download] = useAction(() =>
    downloadPDF(`subscription/receipt?id=${archiveId}`, t('downloadingInvoice')),
  );

  if (Constants.COUNTRY_CODE !== 'SA' || !member?.subscription?.isCheckoutKsaAccount) return null;
  return (
    <View style={styles.invoice}>
      <View style={styles.row}>
        <Text style={styles.line}>{t('subscriptionLabel')}</Text>
        <Text style={styles.amount}>{leftToRight(info.price)}</Text>
      </View>
      <Text style={styles.note}>{t('taxText')}</Text>
      {archiveId !== undefined && (
        <QVButton
          label={t('DownloadTheInvoice')}
          icon="ic_new_invoice"
          iconTintColor="white"
          iconStyle={styles.icon}
          onPress={download}
          containerStyle={styles.download}
        />
      )}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { gap: 16, padding: 20, paddingBottom: 40 },
  wide: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  notice: { padding: 12, borderRadius: 12, backgroundColor: '$red3' },
  box: { gap: 12, padding: 16, borderRadius: 16, borderWidth: 1, borderColor: '$gray6' },
  pregnancyBox: { borderColor: '$borderColor' },
  summary: { paddingBottom: 16, marginBottom: 4, borderBottomWidth: 1, borderBottomColor: '$gray6' },
  badge: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: '$componentBackground',
  },
  badgeIcon: { width: 28, height: 28 },
  icon: { width: 20, height: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  line: { flex: 1, fontSize: '$13n', lineHeight: 24 },
  note: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  invoice: { marginTop: 4, paddingTop: 16, borderTopWidth: 1, borderStyle: 'dashed', borderColor: '$gray5' },
  amount: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
  download: { marginTop: 12 },
  cancel: { minHeight: 48, justifyContent: 'center' },
  cancelLabel: { color: '$red4', fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
});
