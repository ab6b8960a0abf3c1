import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { PregnancyCalculation } from '#/core/records/pregnancy';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { calculateAge } from '#/pregnancy/record/recordPregnancy';
import { MAGENTA } from '#/pregnancy/shared/colors';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVDateWheelPicker } from '#/ui/fields/QVDateWheelPicker';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { hijriDate } from './hijri';

const HIJRI_SIGN = '\u0647\u0640\u0651\u0651';
const PAYMENTS_WITHOUT_ADS: number[] = [paymentMethodsIDs.Idex, paymentMethodsIDs.threeANet];

/** Tells the due date in both calendars, and keeps nothing. */
export function QVPregnancyDueDateTool() {
  // Missing while the wheels show no real date.
  const [lastPeriod, setLastPeriod] = useState<string>();
  const [result, setResult] = useState<PregnancyCalculation>();

  const startAgain = () => {
    setLastPeriod(undefined);
    setResult(undefined);
  };

  const [updateData, isCalculating] = useAction(async () => {
    if (!lastPeriod) return;
    trackEvent('Calculator Used', { type: 'LMP' });
    const response = await calculateAge(lastPeriod);
    if (response.code !== 200) return showAllResponseMessage(response);
    setResult(response.data);
    trackEvent('EDD calculated', { page: 'Calculators' });
  });

  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <Text style={styles.introduction}>{t('phr_pregnancy_desc')}</Text>
      <View style={styles.box}>
        <View style={styles.top}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('pregnancy_box_label')}
          </Text>
          <QVImage
            source="ic_pregnant_banner"
            tintColor={MAGENTA}
            mirrored={isRTL()}
            style={styles.picture}
          />
        </View>
        {result ? (
          <Result {...result} />
        ) : (
          <>
            <Text style={styles.label}>{t('firstDayPreg')}</Text>
            <QVDateWheelPicker
              onDateChanges={setLastPeriod}
              onImpossibleDate={() => setLastPeriod(undefined)}
              style={styles.wheels}
            />
            <QVButton
              label={t('CalculateFor')}
              disabled={!lastPeriod}
              loading={isCalculating}
              onPress={updateData}
              containerStyle={lastPeriod ? styles.calculate : styles.below}
            />
          </>
        )}
      </View>
      {result && (
        <Pressable onPress={startAgain} style={({ pressed }) => [styles.again, pressed && styles.pressed]}>
          <QVImage source="ic_restart" tintColor={MAGENTA} style={styles.icon} />
          <Text style={styles.againLabel}>{t('recalculation')}</Text>
        </Pressable>
      )}
    </ScrollView>
  );
}

function Result({ expected_date_of_birth = '', approximate_age_of_pregnancy: age }: PregnancyCalculation) {
  const payment = useAppSelector(
    (state) => state.loggedUser?.subscription?.subscriptionPlan?.payment_type_id,
  );
  const hijri = hijriDate(expected_date_of_birth);
  return (
    <>
      <ResultRow
        icon="ic_new_pregnant"
        label={t('due_date_melady')}
        value={dayText(expected_date_of_birth)}
      />
      <ResultRow
        icon="ic_new_pregnant"
        label={t('due_date_hejry')}
        value={hijri && `${hijri} ${HIJRI_SIGN}`}
      />
      <ResultRow
        icon="ic_book_calendar"
        label={t('current_pregnancy_week')}
        value={`${t('theWeek')} ${age.weeks} / ${t('theday')} ${age.days}`}
      />
      {!PAYMENTS_WITHOUT_ADS.includes(Number(payment)) && (
        <QVQelvoraMPU
          zone_name="user_app_pregnancy_calculator_not_subscribed"
          disableGoogleAds
          style={styles.ad}
        />
      )}
    </>
  );
}

function ResultRow({ icon, label, value }: { icon: IconName; label: string; value?: string }) {
  return (
    <View accessible style={styles.row}>
      <View style={styles.badge}>
        <QVImage source={icon} tintColor="white" style={styles.icon} />
      </View>
      <View style={styles.lines}>
        <Text style={styles.rowLabel}>{label}</Text>
        <Text style={styles.value}>{value}</Text>
      </View>
    </View>
  );
}

const styles = createStyles({
  screen: { backgroundColor: '$backGroundColor' },
  content: { gap: 16, padding: 16 },
  introduction: { color: '$gray2', fontSize: '$12n', lineHeight: 26 },
  box: { gap: 12, padding: 16, borderRadius: 20, backgroundColor: '#F5ECEA' },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { maxWidth: '60%', fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  picture: { width: 110, height: 110 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  wheels: { borderColor: MAGENTA },
  below: { marginTop: 8 },
  calculate: { marginTop: 8, backgroundColor: MAGENTA },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  badge: { padding: 10, borderRadius: 22, backgroundColor: MAGENTA },
  icon: { width: 24, height: 24 },
  lines: { flex: 1 },
  rowLabel: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  value: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  ad: { width: 320, height: 155, margin: 0 },
  again: { minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  pressed: { opacity: 0.6 },
  againLabel: { color: MAGENTA, fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
