import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import type { Vaccine } from '#/core/records/children';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { AboutVaccine } from './AboutVaccine';
import { dueAgeText, type VaccineKind } from './schedule';

/** The vaccines of the first days are given by a pediatrician. */
const NEWBORN_DAYS = 14;
const PEDIATRICS = { specialtyName: 'طب آطفال', specialtyId: 20 };

type Props = { vaccine: Vaccine; kind: VaccineKind };

export function NextVaccineBanner({ vaccine, kind }: Props) {
  return (
    <View testID="next_vaccine" style={styles.banner}>
      <View style={styles.row}>
        <View style={styles.words}>
          <Text style={styles.caption}>{`${t('nextVaccine')} · ${t(kind)}`}</Text>
          <Text style={styles.name}>{vaccine.drug?.name_ar}</Text>
          <Text style={styles.line}>{`${t('vaccineForr')} ${dueAgeText(vaccine)}`}</Text>
        </View>
        <QVImage source="ic_vaccine_new" tintColor={themeValue('$primaryColor')} style={{ size: 40 }} />
      </View>
      {vaccine.schedule <= NEWBORN_DAYS && (
        <QVButton
          removeShadow
          label={t('BookAPediatrician')}
          onPress={() => navigate('QVDaleelSearchNew', PEDIATRICS)}
        />
      )}
    </View>
  );
}

/** A vaccine that is still ahead. The next one stands out. */
export function UpcomingVaccine({ vaccine, kind, isNext }: Props & { isNext: boolean }) {
  return (
    <View style={[styles.box, isNext && styles.next]}>
      <Text style={[styles.name, !isNext && styles.later]}>{vaccine.drug?.name_ar}</Text>
      {isNext && <Text style={styles.line}>{t(kind)}</Text>}
      <Text style={styles.line}>{`${t('ageChecker')}: ${dueAgeText(vaccine)}`}</Text>
      {isNext && (
        <>
          <AboutVaccine vaccine={vaccine} />
          <Text style={[styles.line, styles.note]}>{t('vaccineTextReminder')}</Text>
        </>
      )}
    </View>
  );
}

const styles = createStyles({
  banner: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: '$componentBackground' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  caption: { color: '$teal1', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 22 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  later: { color: '$gray2' },
  line: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  box: {
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
    backgroundColor: '$gray8',
  },
  next: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  note: { paddingTop: 8, borderTopWidth: 1, borderColor: '$borderColor' },
});
