import { View } from 'react-native';

import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDateToString } from '#/core/time/dates';
import { Fact } from '#/directory/Fact';
import { Clocks } from '#/directory/shared/Clocks';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { DoctorSummary } from './DoctorSummary';
import type { BookingDetails } from './openBooking';
import { slotTime } from './slotTime';

type Props = { bookingDetails: BookingDetails; date?: string; time?: string; type: string };

/** What is about to be booked. */
export function QVBookingDetails({ bookingDetails, date, time, type }: Props) {
  const { first_name, last_name } = useAppSelector((state) => state.loggedUser) ?? {};
  const member = [first_name, last_name].filter(Boolean).join(' ');
  const isVideo = type === 'Video';
  const start = slotTime(time);
  return (
    <View style={styles.card}>
      <View style={styles.banner}>
        <Text style={styles.kind}>
          {t(isVideo ? 'booking_slots_virtual_appointment' : 'booking_slots_walk_in')}
        </Text>
        <View style={styles.moment}>
          <Text style={styles.day}>{date ? dayOf(date) : ''}</Text>
          <Text style={styles.time}>
            {start.time} <Text style={styles.half}>{start.half}</Text>
          </Text>
        </View>
        {isVideo && <Clocks country={bookingDetails.doctorCountry} day={date} hour={time} />}
      </View>
      <DoctorSummary details={bookingDetails} />
      <Fact
        icon="ic_reskinMoney"
        label={t('visitFees')}
        value={isVideo ? bookingDetails.inClinicServiceFees : bookingDetails.visitFees}
      />
      {/* The servers know no other patient for an appointment. */}
      {member ? <Fact icon="ic_user" label={t('bookedInTheName')} value={inReadingOrder(member)} /> : null}
    </View>
  );
}

function dayOf(date: string): string {
  const { dayName, dateLabel } = formatDateToString(date);
  // The English names are those of a weekly habit: "Tuesdays".
  return `${dayName.replace(/days$/, 'day')} ${dateLabel}`;
}

const styles = createStyles({
  card: { gap: 12, padding: 12, borderRadius: 16, borderWidth: 1, borderColor: '$gray6' },
  banner: { gap: 2, padding: 12, borderRadius: 12, backgroundColor: '$componentBackground' },
  kind: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  moment: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  day: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  time: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 32 },
  half: { fontSize: '$11n' },
});
