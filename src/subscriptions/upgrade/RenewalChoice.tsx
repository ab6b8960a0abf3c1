import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { closePopupCta } from '../shared/Notice';
import { Benefit } from '../shared/plans/Benefit';
import { extractFrequency } from '../shared/plans/extractFrequency';
import { Price } from '../shared/plans/Price';
import { displayPackage, planName } from '../shared/plans/packages';
import { firstPrice, fullPrice } from '../shared/plans/prices';
import { OfferedPlanBox, PresentPlanBox } from './PlanBoxes';

type Props = {
  present: PlanPaymentOption;
  recommended: PlanPaymentOption;
  onUpgrade: () => void;
  onRenew: () => void;
};

/** The sheet that sets the present package beside a larger one. */
export function RenewalChoice({ present, recommended, onUpgrade, onRenew }: Props) {
  const info = displayPackage(recommended);
  const period = `${t('subscription')} ${extractFrequency(present)}`;
  return (
    <View style={styles.sheet}>
      <View style={styles.band}>
        <QVImage source="ic_warning_new" tintColor={themeValue('$red4')} style={styles.icon} />
        <Text style={styles.limit}>{t('reachedConsultingLimit')}</Text>
        <IconButton
          icon="ic_close"
          label={t('close')}
          tintColor={themeValue('$red4')}
          onPress={closePopupCta}
        />
      </View>
      <View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('RenewalSubscription')}
        </Text>
        <Text style={styles.hint}>{t('upgrade_subscription_hint')}</Text>
      </View>
      <PresentPlanBox
        label={t('current_package')}
        name={planName(present)}
        terms={`${period}  |  ${t('number_of_consultations_only', present.number_of_consultations)}`}
        price={fullPrice(present)}
      />
      <OfferedPlanBox label={t('recommendedPackage')} info={info} name={planName(recommended)}>
        <View style={styles.price}>
          <Price price={firstPrice(recommended)} />
          <Text style={styles.period}>{period}</Text>
        </View>
        <Benefit
          text={t('number_of_offered_consultations', recommended.number_of_consultations)}
          color={info?.primary_color}
        />
        <Benefit text={t('upgrade_plan_second_line')} color={info?.primary_color} />
      </OfferedPlanBox>
      <QVButton
        removeShadow
        label={t('upgrade_to', planName(recommended))}
        testID="upgrade_to"
        onPress={onUpgrade}
      />
      <QVButton secondary label={t('renew_same_package')} onPress={onRenew} />
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 10, padding: 20, paddingTop: 4 },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingStart: 12,
    borderRadius: 12,
    backgroundColor: '$red3',
  },
  icon: { width: 20, height: 20 },
  limit: { flex: 1, paddingVertical: 8, color: '$red4', fontFamily: '$fontBoldNew', fontSize: '$11n' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  hint: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 12 },
  period: { color: '$gray3', fontSize: '$11n' },
});
