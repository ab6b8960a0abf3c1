import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import type { Pregnancy } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';

const openCalculator = () => navigate('QVPregnancyCalculator');

/** What the server keeps of a pregnancy, and the ways to correct it and to end it. */
export function StatusCard({ pregnancy, onEnd }: { pregnancy: Pregnancy; onEnd: () => void }) {
  return (
    <View testID="status_card" style={styles.card}>
      <View style={styles.row}>
        <Fact label={t('pregnancy_last_date')} value={dayText(pregnancy.date_of_last_period_first_day)} />
        <TextButton label={t('modify')} onPress={openCalculator} />
      </View>
      <View style={[styles.row, styles.divided]}>
        <Fact label={t('pregnancy_due_date')} value={dayText(pregnancy.expected_date_of_birth)} />
        <TextButton label={t('Pregnancy_over')} onPress={onEnd} />
      </View>
    </View>
  );
}

function Fact({ label, value }: { label: string; value: string }) {
  return (
    <View accessible style={styles.lines}>
      <Text style={styles.quiet}>{label}</Text>
      <Text style={[styles.strong, styles.atStart]}>{value}</Text>
    </View>
  );
}

export function RenderPregnancyCalculatorWidget() {
  return (
    <Pressable
      testID="calculator_card"
      onPress={openCalculator}
      style={({ pressed }) => [styles.card, styles.row, pressed && styles.pressed]}
    >
      <QVImage source="ic_date_preg" tintColor={themeValue('$primaryColor')} />
      <View style={styles.lines}>
        <Text style={styles.strong}>{t('pregnancy_calculate_label')}</Text>
        <Text style={styles.quiet}>{t('pregnancy_calculate_label_pre')}</Text>
      </View>
      <ForwardArrow color={themeValue('$primaryColor')} />
    </Pressable>
  );
}

const styles = createStyles({
  card: { paddingHorizontal: 16, borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, paddingVertical: 12 },
  divided: { borderTopWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  lines: { flex: 1, minWidth: 130 },
  quiet: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  strong: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  atStart: { alignSelf: 'flex-start' },
});
