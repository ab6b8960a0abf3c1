import type { RefCallback } from 'react';
import { type HostInstance, View } from 'react-native';

import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { useAppSelector } from '#/core/store/store';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { canBePeriodAfter, lastEnd } from '#/pregnancy/shared/startDay';
import { useIsExpecting, useIsMother } from '#/pregnancy/shared/usePregnancy';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { CalculateAgain, look } from '../ToolPage';
import type { OvulationInfo } from './ovulation';

const METHODS_WITHOUT_AD: unknown[] = [paymentMethodsIDs.Idex, paymentMethodsIDs.threeANet];

type Props = {
  asTitle: RefCallback<HostInstance>;
  lastPeriod: string;
  info: OvulationInfo;
  onAgain: () => void;
};

export function OvulationResult({ asTitle, lastPeriod, info, onAgain }: Props) {
  const paidBy = useAppSelector((state) => state.loggedUser?.subscription?.subscriptionPlan?.payment_type_id);
  const { fertilityWindowStart: start, fertilityWindowEnd: end } = info;
  // After a loss, a test can go on showing that pregnancy for weeks, and its due date is the last thing to tell her.
  const ended = lastEnd();
  const hasEndedSince = ended !== undefined && !canBePeriodAfter(ended, lastPeriod);
  const isExpecting = useIsExpecting();
  const isMother = useIsMother();
  const rows: RowProps[] = [
    { icon: 'ic_ovulation', label: t('fertile_period'), date: start, until: end },
    { icon: 'ic_next_ovulation', label: t('next_ovulation_date'), date: info.nextOvulationDate },
    { icon: 'ic_water', label: t('next_period_date'), date: info.nextPeriodDate },
  ];

  if (isMother)
    return (
      <>
        <Text ref={asTitle} accessibilityRole="header" style={[look.text, look.centred]}>
          {t(isExpecting ? 'bleedingInPregnancy' : 'bleedingAfterBirth')}
        </Text>
        {/* Who has said that she is pregnant, and not since when, may have given birth a year ago. */}
        {isExpecting && <TextButton label={t('Pregnancy_over')} onPress={() => denyPregnancy()} />}
        <CalculateAgain icon="ic_restart" onPress={onAgain} />
      </>
    );
  return (
    <>
      <Text ref={asTitle} accessibilityRole="header" style={[look.heading, look.centred]}>
        {t('your_period_length_is')} <Text style={styles.accent}>{daysText(info.cycleLength)}</Text>
      </Text>
      {info.isLate || hasEndedSince ? (
        <Text testID="late_period" style={[look.text, look.centred]}>
          {hasEndedSince
            ? t('countAfterLastEnd', dayText(ended))
            : t('periodIsLate', dayText(info.nextPeriodDate))}
        </Text>
      ) : (
        <>
          <View style={look.choices}>
            {rows
              .sort((one, other) => one.date.localeCompare(other.date))
              .map((row) => (
                <DateRow key={row.icon} {...row} />
              ))}
          </View>
          <Text style={[look.text, look.centred]}>{t('notContraception')}</Text>
        </>
      )}
      {/* A mother who breastfeeds may have had none for a year. */}
      {!hasEndedSince && info.estimatedDueDate >= isoDay() && (
        <View accessible style={[look.card, styles.due]}>
          <Text style={[look.text, look.centred]}>
            {t(info.isLate ? 'estimated_due_date' : 'dueDateOfFertileDays')}
          </Text>
          <Text style={[look.heading, look.centred, styles.accent]}>{dayText(info.estimatedDueDate)}</Text>
        </View>
      )}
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
        <Text style={styles.date}>{dayText(date)}</Text>
        {until ? <Text style={styles.date}>{`${t('to').toLowerCase()} ${dayText(until)}`}</Text> : null}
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
