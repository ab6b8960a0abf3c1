import { View } from 'react-native';

import type { Appointment } from '#/core/records/directory';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Picture } from '#/directory/Picture';
import { isRTL } from '#/platform/language';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import type { LocationProfile } from './locationProfile';
import type { LocationRow } from './locationRows';
import { Bullets, ContactRows, LongText, Section, WorkingHours } from './sections';

type Props = {
  data: LocationProfile;
  locationRows: LocationRow[];
  /** The member's own with this doctor. */
  appointment?: Partial<Appointment>;
  showCancelBooking: () => void;
  onBook: () => void;
};

export function QVNewDoctorDetails({ data, locationRows, appointment, showCancelBooking, onBook }: Props) {
  const place = [data.address, data.location].filter(Boolean).join(isRTL() ? '، ' : ', ');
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
      {(data.allowAppointment || appointment) && (
        <View style={styles.buttons}>
          {data.allowAppointment && <QVButton label={t('book_appointment_small')} onPress={onBook} />}
          {appointment && (
            <QVButton secondary removeShadow label={t('cancelBooking')} onPress={showCancelBooking} />
          )}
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
