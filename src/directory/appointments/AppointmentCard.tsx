/*
 * Draws one appointment as a card: a coloured status band, the doctor, the time, the place, the
 * fee and a way to cancel. The status rules come from appointmentStatus: classOf picks the
 * colours, bandOf the words of the band, and canCancel decides whether the cancel button stands
 * below. Nothing is stored here; the values are derived from the appointment at render, and
 * pressing cancel hands that same record to showCancelBooking.
 */
import { View } from 'react-native';
import { fullImageLink, isWebAddress } from '#/core/links/addresses';
import { navigate } from '#/core/navigation';
import type { Appointment } from '#/core/records/directory';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { convertTo12 } from '#/core/time/dates';
import { dayAndHour } from '#/core/time/moments';
import { Fact } from '#/directory/Fact';
import { NameRow } from '#/directory/NameRow';
import { Clocks } from '#/directory/shared/Clocks';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { type Band, bandOf, canCancel, classOf, type StatusClass, typeLabelOf } from './appointmentStatus';
import { showCancelBooking } from './showCancelBooking';

/**
 * Looked up by status class, so a class added to StatusClass needs its row here too. For 'other'
 * the border is the one colour seen, as bandOf gives that class no band.
 */
const colors = {
  cancelled: { border: '$red2', ground: '$red3', icon: '$red4' },
  rejected: { border: '$gray6', ground: '$red3', icon: '$red4' },
  pending: { border: '$blue4', ground: '$blue5', icon: '$blue1' },
  confirmed: { border: '$gray6', ground: '$componentBackground', icon: '$primaryColor' },
  other: { border: '$gray6', ground: '$gray8', icon: '$gray3' },
} as const;

/** Many names of the directory bring their title along. */
const HAS_TITLE = /^(dr\b|doctor\b|د\.|(ال)?دكتور)/i;

export function AppointmentCard({ appointment }: { appointment: Appointment }) {
  const { appointment_date, location } = appointment;
  const status = classOf(appointment);
  const band = bandOf(appointment);
  const typeLabel = typeLabelOf(appointment);
  // These are on the clock of the place, not of the phone: appointmentStatus passes the same two
  // parts to phoneClock before it compares them with the present.
  const [date, time] = dayAndHour(appointment_date);
  const name = localName(location);
  const avatar = location?.avatar;
  const fee = feeOf(appointment);
  const openDoctor = () => navigate('QVDaleelDetails', { locationId: location?.location_id });

  // HAS_TITLE keeps the title from being doubled: 'Dr Rana' stays as it is, while 'Rana' gets the
  // translated title in front, and so does 'Drew', because dr must end at a word boundary. An
  // avatar that is already a web address goes through untouched, another is first made into a full
  // link, and a missing one leaves NameRow to show its icon.
  return (
    <View style={[styles.card, { borderColor: themeValue(colors[status].border) }]}>
      {band && <StatusBand band={band} status={status} />}
      <View style={styles.body}>
        <Pressable onPress={openDoctor} style={({ pressed }) => [styles.doctor, pressed && styles.pressed]}>
          <NameRow
            size={40}
            picture={avatar && !isWebAddress(avatar) ? fullImageLink(avatar) : avatar}
            name={HAS_TITLE.test(name) ? name : `${t('dr')} ${name}`}
            about={location?.specialty?.name}
          />
          <RowArrow />
        </Pressable>
        {typeLabel && <Text style={styles.type}>{t(typeLabel)}</Text>}
        <Fact
          icon="ic_calendar_reskin"
          label={inReadingOrder(leftToRight(date))}
          value={time && convertTo12(time, true)}
        />
        {appointment.consultation_type === 'Video' && (
          <Clocks country={location?.country} day={date} hour={time} />
        )}
        {location?.address_1 ? (
          <Fact icon="ic_reskinLocation" label={location.address_1.replaceAll('_', '')} />
        ) : null}
        {fee?.amount ? <Fact icon="ic_reskinMoney" label={t(fee.label)} value={fee.amount} /> : null}
      </View>
      {canCancel(appointment) && (
        <TextButton
          label={t('cancelBooking')}
          color={themeValue('$red4')}
          onPress={() => showCancelBooking(appointment)}
          style={styles.way}
        />
      )}
    </View>
  );
}

/**
 * The location carries both fees, so the kind of visit picks the one that counts. With visit_fees
 * '25.00 JOD' and inclinic_service_fee '15.00 JOD', a Video visit shows 15.00 and a Walk-in shows
 * 25.00.
 */
function feeOf({ consultation_type, location }: Appointment) {
  if (consultation_type === 'Video')
    return { label: 'feesVideo', amount: location?.inclinic_service_fee } as const;
  if (consultation_type === 'Walk-in')
    return { label: 'feesInClinic', amount: location?.visit_fees } as const;
  // Another kind of visit has no fee to show. The card then leaves the row out, as it also does
  // when the amount is empty.
  return undefined;
}

/**
 * Colours follow the status class and words follow the band, so a rejected booking that has lapsed
 * keeps the rejected colours under the lapsed title.
 */
function StatusBand({ band: { icon, title, typeLabel, note }, status }: { band: Band; status: StatusClass }) {
  // Right to left, the title and the type share a line that can wrap; otherwise the type stands
  // under the title.
  return (
    <View style={[styles.band, { backgroundColor: themeValue(colors[status].ground) }]}>
      <QVImage source={icon} tintColor={themeValue(colors[status].icon)} style={{ size: 24 }} />
      <View style={styles.wide}>
        <View style={isRTL() && styles.oneLine}>
          <Text style={styles.title}>{t(title)}</Text>
          {typeLabel && <Text style={styles.note}>({t(typeLabel)})</Text>}
        </View>
        {note && <Text style={styles.note}>{t(note)}</Text>}
      </View>
    </View>
  );
}

/**
 * The card must clip its content: without that, the square corners of the band's ground would
 * cover the rounded ones of the card.
 */
const styles = createStyles({
  card: { marginBottom: 12, overflow: 'hidden', borderRadius: 16, borderWidth: 1, backgroundColor: 'white' },
  band: { flexDirection: 'row', gap: 10, padding: 12 },
  wide: { flex: 1 },
  oneLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  note: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  body: { gap: 6, padding: 12 },
  doctor: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  pressed: { opacity: 0.6 },
  way: { borderTopWidth: 1, borderTopColor: '$gray6' },
  type: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
