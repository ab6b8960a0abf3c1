import { View } from 'react-native';
import type { CdmDoctor } from '#/core/records/programmes';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import { DayAndTime } from '../parts/DayAndTime';

type Props = { doctor: CdmDoctor; picture?: string | null; isTicked?: boolean };

/** A doctor's photo, name and specialty, to stand in a row. */
export function DoctorLines({ doctor, picture = doctor.avatar, isTicked }: Props) {
  const specialty = doctor.specialty?.name || doctor.specialty?.name_ar;
  return (
    <>
      <DoctorPhoto image={picture} size={52} />
      <View style={styles.lines}>
        <View style={styles.nameRow}>
          <Text style={styles.name}>{doctor.full_name || doctor.name}</Text>
          {isTicked && (
            <QVImage source="ic_circle_selected" tintColor={themeValue('$blue6')} style={{ size: 16 }} />
          )}
        </View>
        {specialty ? <Text style={styles.specialty}>{specialty}</Text> : null}
      </View>
    </>
  );
}

type AppointmentProps = { doctor?: CdmDoctor | null; isTicked?: boolean; day: string; time: string };

/** With whom an appointment is, where that is known, and when. */
export function AppointmentFacts({ doctor, isTicked, day, time }: AppointmentProps) {
  return (
    <View style={styles.facts}>
      {doctor && (
        <View style={styles.doctor}>
          <DoctorLines doctor={doctor} isTicked={isTicked} />
        </View>
      )}
      <DayAndTime day={day} time={time} clock="ic_clock_reminder" />
    </View>
  );
}

const styles = createStyles({
  lines: { flex: 1 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  specialty: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  facts: { gap: 10, padding: 12, borderWidth: 1, borderColor: '$gray6', borderRadius: 12 },
  doctor: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
});
