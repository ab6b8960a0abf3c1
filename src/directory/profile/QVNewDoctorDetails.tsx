import { View } from 'react-native';
import type { Appointment } from '#/core/records/directory';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { placeTimeText } from '#/core/utils/moments';
import { Picture } from '#/directory/Picture';
import { VisitTime } from '#/directory/shared/VisitTime';
import { QVButton } from '#/ui/buttons/QVButton';
import { Subject } from '#/ui/buttons/Subject';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import type { LocationProfile } from './locationProfile';
import type { LocationRow } from './locationRows';
import { Bullets, ContactRows, LongText, Section, WorkingHours } from './sections';

type Props = {
  data: LocationProfile;
  locationRows: LocationRow[];
  /** The member's own with this doctor. Who has moved a visit has two, and gives up one. */
  appointments: Appointment[];
  showCancelBooking: (appointment: Appointment) => void;
  onBook: () => void;
};

export function QVNewDoctorDetails({ data, locationRows, appointments, showCancelBooking, onBook }: Props) {
  const place = listed([data.address, data.location]);
  return (
    <>
      <View style={styles.head}>
        {data.image ? <Picture url={data.image} size={120} radius={16} /> : null}
        <View style={styles.lines}>
          {data.name ? (
            <Text accessibilityRole="header" style={styles.name}>
              {data.name}
            </Text>
          ) : null}
          {data.specialty ? <Text style={styles.specialty}>{data.specialty}</Text> : null}
          {place ? (
            <View style={styles.place}>
              <QVImage
                source="ic_location_reskin"
                tintColor={themeValue('$primaryColor2')}
                style={styles.pin}
              />
              <Text style={styles.placeText}>{place}</Text>
            </View>
          ) : null}
        </View>
      </View>
      {(data.allowAppointment || appointments.length > 0) && (
        <View style={styles.buttons}>
          {data.allowAppointment && <QVButton label={t('book_appointment_small')} onPress={onBook} />}
          {appointments.map((appointment) => (
            <Subject
              key={appointment.appointment_id}
              value={listed(placeTimeText(appointment.appointment_date))}
            >
              <VisitTime appointment={appointment} />
              <QVButton
                secondary
                removeShadow
                label={t('cancelBooking')}
                onPress={() => showCancelBooking(appointment)}
              />
            </Subject>
          ))}
        </View>
      )}
      <LongText title={t('doctor_details_bio')} text={data.bio} more={`+ ${t('answerBodyReadMore')}`} />
      <LongText title={t('professional_background')} text={data.professionalBackground} />
      <Bullets title={t('doctor_services')} lines={data.serviceTags} />
      <Bullets title={t('insurances_company')} lines={data.insurances} />
      {locationRows.length > 0 && (
        <Section>
          <ContactRows rows={locationRows} />
        </Section>
      )}
      {!data.allowAppointment && <WorkingHours hours={data.workingHours} />}
    </>
  );
}

const styles = createStyles({
  head: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  lines: { flex: 1, gap: 4 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  specialty: { color: '$gray2', fontSize: '$14n', lineHeight: 24 },
  place: { flexDirection: 'row', gap: 6 },
  pin: { width: 16, height: 16, marginTop: 3 },
  placeText: { flex: 1, color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  buttons: { gap: 12, paddingHorizontal: 16, paddingBottom: 16 },
});
