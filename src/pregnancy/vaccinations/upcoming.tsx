import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import type { Vaccine } from '#/core/records/children';
import type { PhrPerson } from '#/core/records/health';
import { counted } from '#/core/text/counted';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { useAskToRing } from '#/ui/overlays/askToRing';
import { Text } from '#/ui/text/Text';
import { AboutVaccine } from './AboutVaccine';
import { dueAgeText, dueAt, dueText, type VaccineKind } from './schedule';

/** The vaccines of the first days are given by a pediatrician, who also knows how to catch up on others. */
const NEWBORN_DAYS = 14;
const PEDIATRICS = { specialtyName: 'طب الأطفال', specialtyId: 20 };

type Props = { vaccine: Vaccine; kind: VaccineKind; child: PhrPerson };

type BannerProps = Pick<Props, 'kind' | 'child'> & { vaccines: Vaccine[]; age: number; behind: number };

/** How many older vaccines are not recorded, before the next ones. */
export function NextVaccineBanner({ vaccines, kind, child, age, behind }: BannerProps) {
  const isDueAt = (days: number) => vaccines.some((vaccine) => dueAt(vaccine) <= days);
  const due = vaccines.filter((vaccine) => dueAt(vaccine) <= age);
  const ahead = vaccines.filter((vaccine) => !due.includes(vaccine));
  const part = (caption: TextKey, some: Vaccine[]) =>
    some.length > 0 && (
      <>
        <Text style={styles.caption}>{`${t(caption)} · ${t(kind)}`}</Text>
        {some.map((vaccine) => (
          <NextVaccine
            key={vaccine.qvo_vaccine_calculator_configuration_id}
            vaccine={vaccine}
            child={child}
          />
        ))}
      </>
    );
  const booking = (
    <QVButton
      removeShadow
      label={t('BookAPediatrician')}
      onPress={() => navigate('QVDaleelSearchNew', PEDIATRICS)}
    />
  );
  return (
    <View testID="next_vaccine" style={styles.banner}>
      {behind > 0 && (
        <>
          <Text style={styles.name}>{t('vaccinesNotRecorded', counted('dosesCounted', behind))}</Text>
          {booking}
        </>
      )}
      {vaccines.length > 0 && (
        <View style={styles.row}>
          <View style={styles.words}>
            {part('vaccinesDueNow', due)}
            {part('nextVaccine', ahead)}
          </View>
          <QVImage source="ic_vaccine_new" tintColor={themeValue('$primaryColor')} style={{ size: 40 }} />
        </View>
      )}
      {behind === 0 && isDueAt(Math.max(NEWBORN_DAYS, age)) && booking}
    </View>
  );
}

function NextVaccine({ vaccine, child }: Omit<Props, 'kind'>) {
  const due = useAsOfNow(() => dueText(vaccine, child));
  return (
    <>
      <Text style={styles.name}>{vaccine.drug?.name_ar}</Text>
      <Text style={styles.line}>{`${t('vaccineForr')} ${dueAgeText(vaccine)}`}</Text>
      <Text style={styles.line}>{due}</Text>
    </>
  );
}

/** A vaccine that is still ahead. The next one stands out. */
export function UpcomingVaccine({ vaccine, kind, child, isNext }: Props & { isNext: boolean }) {
  return (
    <View style={[styles.box, isNext && styles.next]}>
      <Text style={[styles.name, !isNext && styles.later]}>{vaccine.drug?.name_ar}</Text>
      {isNext && <Text style={styles.line}>{t(kind)}</Text>}
      <Text style={styles.line}>{`${t('ageChecker')}: ${dueAgeText(vaccine)}`}</Text>
      <Text style={styles.line}>{dueText(vaccine, child)}</Text>
      {isNext && (
        <>
          <AboutVaccine vaccine={vaccine} />
          <WillRemind />
        </>
      )}
    </View>
  );
}

function WillRemind() {
  useAskToRing('vaccinesAreSilent');
  return <Text style={[styles.line, styles.note]}>{t('vaccineTextReminder')}</Text>;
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
