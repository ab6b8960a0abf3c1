import type { RefCallback } from 'react';
import { type HostInstance, View } from 'react-native';

import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { useAppSelector } from '#/core/store/store';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { CalculateAgain, look } from '../ToolPage';
import type { OvulationInfo } from './ovulation';

const METHODS_WITHOUT_AD: unknown[] = [paymentMethodsIDs.Idex, paymentMethodsIDs.threeANet];

type Props = { asTitle: RefCallback<HostInstance>; info: OvulationInfo; onAgain: () => void };

export function OvulationResult({ asTitle, info, onAgain }: Props) {
  const paidBy = useAppSelector((state) => state.loggedUser?.subscription?.subscriptionPlan?.payment_type_id);
  const { fertilityWindowStart: start, fertilityWindowEnd: end } = info;

  return (
    <>
      <Text ref={asTitle} accessibilityRole="header" style={[look.heading, look.centred]}>
        {t('your_period_length_is')} <Text style={styles.accent}>{daysText(info.cycleLength)}</Text>
      </Text>
      <View style={look.choices}>
        <DateRow icon="ic_ovulation" label={t('fertile_period')} date={start} until={end} />
        <DateRow icon="ic_next_ovulation" label={t('next_ovulation_date')} date={info.nextOvulationDate} />
        <DateRow icon="ic_water" label={t('next_period_date')} date={info.nextPeriodDate} />
      </View>
      <View accessible style={[look.card, styles.due]}>
        <Text style={[look.text, look.centred]}>{t('estimated_due_date')}</Text>
        <Text style={[look.heading, look.centred, styles.accent]}>{leftToRight(info.estimatedDueDate)}</Text>
      </View>
      {!METHODS_WITHOUT_AD.includes(paidBy) && (
        <QVQelvoraMPU
          zone_name="user_app_ovulation_calculator_not_subscribed"
          disableGoogleAds
          style={styles.ad}
        />
      )}
      <CalculateAgain icon="ic_restart" onPress={onAgain} />
    </>
  );
}

type RowProps = { icon: IconName; label: string; date: string; until?: string };

function DateRow({ icon, label, date, until }: RowProps) {
  return (
    <View testID="ovulation_date" accessible style={[look.card, look.row, look.accented, styles.row]}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      <Text style={styles.label}>{label}</Text>
      {/* Two texts, so that a long range breaks between its dates and not within one. */}
      <View style={styles.dates}>
        <Text style={styles.date}>{leftToRight(date)}</Text>
        {until ? <Text style={styles.date}>{`${t('to').toLowerCase()} ${leftToRight(until)}`}</Text> : null}
      </View>
    </View>
  );
}

const styles = createStyles({
  accent: { color: '$primaryColor' },
  row: { gap: 10, paddingHorizontal: 12, borderRadius: 12, backgroundColor: '$tagBackground' },
  icon: { width: 24, height: 24 },
  label: { flex: 1, color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  dates: {
    maxWidth: '45%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: 4,
  },
  date: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 22 },
  due: { gap: 0 },
  ad: { width: 320, height: 155 },
});
