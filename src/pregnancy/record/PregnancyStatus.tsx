import { type StyleProp, type TextStyle, View } from 'react-native';

import { ContentPicture } from '#/content/shared/ContentPicture';
import type { Pregnancy } from '#/core/records/pregnancy';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { stringMonths } from '#/core/time/dates';
import { isRTL } from '#/platform/language';
import { MAGENTA } from '#/pregnancy/shared/colors';
import { FULL_TERM_WEEKS, timeLeft, weeksPassed } from '#/pregnancy/shared/weeks';
import { useEased } from '#/ui/hooks/useEased';
import { QVImage } from '#/ui/icons/QVImage';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';

/** How far a pregnancy has come. */
export function PregnancyStatus({ pregnancy }: { pregnancy: Pregnancy }) {
  const { weeks = 0, months = 0, days = 0 } = pregnancy.approximate_age_of_pregnancy ?? {};
  const left = timeLeft(pregnancy);
  // Time runs from left to right in both languages.
  const row = [styles.row, isRTL() && styles.fromLeft];

  return (
    <View testID="pregnancy_status" style={styles.box}>
      <View style={styles.row}>
        <View style={styles.lines}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('statusOfBaby')}
          </Text>
          <Text
            style={styles.line}
          >{`${t('you_are_in_month')} ${(isRTL() ? stringMonths[months] : months || undefined) ?? ''}`}</Text>
          <Text style={styles.line}>
            <Span weeks={weeks} days={days} countStyle={styles.line} />
          </Text>
        </View>
        <ContentPicture url={pregnancy.baby_image} style={styles.picture} />
      </View>

      <View style={styles.timeline}>
        <View style={row}>
          <QVImage source="ic_start" tintColor={MAGENTA} style={styles.icon} />
          <WeeksBar weeks={weeksPassed(pregnancy)} />
          <QVImage source="ic_baby" tintColor={MAGENTA} style={styles.icon} />
        </View>
        <View style={row}>
          <Text style={styles.day}>{dayText(pregnancy.date_of_last_period_first_day)}</Text>
          <Text style={styles.day}>{dayText(pregnancy.expected_date_of_birth)}</Text>
        </View>
      </View>

      <Text style={styles.left}>
        {left ? `${t('timeUntilBirth')} ` : t('birthExpected')}
        {left && <Span {...left} countStyle={styles.count} />}
      </Text>
    </View>
  );
}

type SpanProps = { weeks: number; days: number; countStyle: StyleProp<TextStyle> };

/** So many weeks and days, as part of a line. Nobody says "and 0 days". */
function Span({ weeks, days, countStyle }: SpanProps) {
  const parts = [
    weeks > 0 && counted('weeksCounted', weeks),
    (days > 0 || !(weeks > 0)) && counted('daysCounted', days),
  ];
  return <Text style={countStyle}>{parts.filter(Boolean).join(` ${t('and')}${isRTL() ? '' : ' '}`)}</Text>;
}

function WeeksBar({ weeks }: { weeks: number }) {
  const share = useEased(weeks / FULL_TERM_WEEKS);
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('progressSoFar')}
      aria-valuemin={0}
      aria-valuemax={FULL_TERM_WEEKS}
      aria-valuenow={weeks}
      style={[styles.bar, isRTL() && styles.fromLeft]}
    >
      <View style={[styles.passed, { width: `${share * 100}%` }]} />
    </View>
  );
}

const styles = createStyles({
  box: { gap: 20, padding: 16, borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  fromLeft: { flexDirection: 'row-reverse' },
  lines: { flex: 1, alignItems: 'flex-start' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  line: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  picture: { width: 88, height: 88, borderRadius: 44 },
  timeline: { gap: 8 },
  icon: { width: 24, height: 24 },
  bar: {
    flex: 1,
    height: 25,
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: 13,
    backgroundColor: '#F5EEEF',
  },
  passed: { borderRadius: 13, backgroundColor: MAGENTA },
  day: { color: '$gray2', fontSize: '$11n' },
  left: { fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  count: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
});
