import { View } from 'react-native';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { isRTL } from '#/platform/language';
import { consultationCount } from '#/subscriptions/shared/plans/consultationCount';
import { nextPayment } from '#/subscriptions/shared/plans/nextPayment';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { smallButton } from './subscribeOffer';

/** The subscriber's plan, what was used of it, and until when it runs. */
export function QVSubscribedBanner() {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  if (!subscription) return null;
  const { count, total } = consultationCount(subscription);
  const counted = [count + total, t('consultationCountLbl')];

  return (
    <View testID="plan_card" style={[look.card, styles.card, isPregnancyApp() && styles.tinted, look.inset]}>
      <View style={look.row}>
        <Text accessibilityRole="header" style={[look.name, look.grow]}>
          {subscription.subscriptionPlan?.name}
        </Text>
        {count !== '' && <Text style={look.note}>{(isRTL() ? counted : counted.reverse()).join(' ')}</Text>}
      </View>
      <View style={styles.status}>
        <QVImage
          source={pregnancyValue('ic_radio_checked_new_preg', 'ic_Radio_check')}
          tintColor={themeValue('$primaryColor')}
          style={{ size: 18 }}
        />
        <Text style={styles.active}>{t('activeSubscription')}</Text>
      </View>
      <View style={[look.row, styles.foot]}>
        <Text testID="plan_expiry" style={[look.note, look.grow]}>
          {nextPayment(subscription)}
        </Text>
        <QVButton
          removeShadow
          testID="plan_talk"
          label={t('talkToDocCta')}
          onPress={showConsultationMediums}
          containerStyle={smallButton.box}
          labelStyle={smallButton.label}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  card: { gap: 6 },
  tinted: { backgroundColor: '$tagBackground' },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  active: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  foot: { marginTop: 6, paddingTop: 12, borderTopWidth: 1, borderColor: '$gray6' },
});
