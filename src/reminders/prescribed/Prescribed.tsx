import { View } from 'react-native';

import { dosingOf } from '#/consultation/shared/dosing';
import type { PrescribedDrug } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { Text } from '#/ui/text/Text';

/** Of the substance, by which a drug is chosen and named. */
export const drugName = ({ fdaDrug }: PrescribedDrug): string =>
  fdaDrug?.generic_name || fdaDrug?.trade_name || '';

/** The last day of a drug that is begun today. Nothing where the doctor has set no end for one of its brands. */
export function lastDayOf(entries: PrescribedDrug[]): string | undefined {
  const days = entries.map(({ duration }) => Number(duration) || Number.POSITIVE_INFINITY);
  const longest = Math.max(...days);
  return Number.isFinite(longest) ? isoDay(today().add(longest - 1, 'day')) : undefined;
}

/** What the doctor has written, to set the reminder by. */
export function Prescribed({ entries }: { entries: PrescribedDrug[] }) {
  const written = entries.flatMap((entry) => {
    const { dose, duration, instructions } = dosingOf(entry) ?? {};
    const lines = [entries.length > 1 && entry.fdaDrug?.trade_name, dose, duration, instructions];
    return lines.filter((line): line is string => Boolean(line));
  });
  if (written.length === 0) return null;
  return (
    <View testID="prescribed" style={styles.box}>
      <Text style={styles.title}>{t('asPrescribed')}</Text>
      {written.map((line, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two brands can be taken alike
        <Text key={place} style={styles.line}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const styles = createStyles({
  box: { marginBottom: 16, padding: 12, borderRadius: 12, backgroundColor: '$componentBackground' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  line: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
