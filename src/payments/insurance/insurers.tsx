import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { Insurer, Membership } from './InsuranceForm';

const NOT_TYPED = 'xxxxxxx';

export const QVTawuniya: Insurer = {
  order: ['insurance_no', 'date_of_birth', 'policy_number'],
  longestCode: 20,
  longestPolicy: 16,
  Card: ({ insurance_no, policy_number, date_of_birth }: Membership) => (
    <View aria-hidden style={[styles.card, styles.violet]}>
      <QVImage source="ic_twCompleteCard" tintColor="white" style={styles.mark} />
      <View style={styles.entries}>
        <Entry label={t('NameTaw')} />
        <Entry label={t('PolicyNumber')} value={policy_number} />
        <Entry label={t('dateOfBirth')} value={date_of_birth} />
        <Entry label={t('genderTAW')} />
        <Entry label={t('StaffNumber')} />
        <Entry label={t('MemberCodeNew')} value={insurance_no} />
      </View>
    </View>
  ),
};

export const QVBupa: Insurer = {
  order: ['insurance_no', 'policy_number', 'date_of_birth'],
  longestCode: 12,
  longestPolicy: 12,
  Card: ({ insurance_no, policy_number }: Membership) => (
    <View aria-hidden style={[styles.card, styles.blue]}>
      <QVImage source="ic_twCompleteCard" tintColor="white" style={styles.mark} />
      <View>
        <Text style={styles.label}>{`${t('bupaMemberShip')} :`}</Text>
        <Text style={styles.large}>{leftToRight(insurance_no || NOT_TYPED)}</Text>
        <Text style={styles.value}>{leftToRight(policy_number || NOT_TYPED)}</Text>
      </View>
    </View>
  ),
};

/** A line of a card. One that the form does not ask for shows a bar. */
function Entry({ label, value }: { label: string; value?: string }) {
  return (
    <View style={styles.entry}>
      <Text style={styles.label}>{label}</Text>
      {value === undefined ? (
        <View style={styles.bar} />
      ) : (
        <Text numberOfLines={1} style={styles.value}>
          {leftToRight(value)}
        </Text>
      )}
    </View>
  );
}

const styles = createStyles({
  card: { minHeight: 190, justifyContent: 'space-between', gap: 8, padding: 16, borderRadius: 16 },
  violet: { backgroundColor: '$purple3' },
  blue: { backgroundColor: '$blue6' },
  mark: { width: 28, height: 28 },
  entries: { flexDirection: 'row', flexWrap: 'wrap' },
  entry: { width: '50%', minHeight: 42 },
  label: { color: 'white', fontSize: '$9n', textTransform: 'uppercase' },
  value: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n' },
  large: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$20n' },
  bar: { width: 72, height: 8, marginTop: 5, borderRadius: 4, backgroundColor: 'white', opacity: 0.3 },
});
