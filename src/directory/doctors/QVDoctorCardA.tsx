import { Pressable, View } from 'react-native';
import { pushScreen } from '#/core/navigation';
import type { Appointment, DirectoryLocation } from '#/core/records/directory';
import { useAppSelector } from '#/core/store/store';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { appointmentAt } from '#/directory/appointments/openAppointments';
import { Picture } from '#/directory/Picture';
import { usePressGuard } from '#/ui/buttons/pressGuard';
import type { IconName } from '#/ui/icons/registry';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { feesOf } from './fees';

type Props = { item: DirectoryLocation; reservedAppointments?: Appointment[] };

/** A doctor in a list. The profile that it opens offers to cancel the member's appointment there. */
export function QVDoctorCardA({ item, reservedAppointments }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const takesPress = usePressGuard();
  const specialty = localName(item.specialty);
  const address = item.address || localName(item.country);
  const fees = !member || Number(member.allow_appointment) === 1 ? feesOf(item) : [];

  const open = () => {
    const booked = member ? appointmentAt(reservedAppointments, item.id) : undefined;
    pushScreen('QVDaleelDetails', {
      locationId: item.id,
      specialty,
      newAppointment: booked !== undefined,
      appointment_id: booked?.appointment_id,
    });
  };

  return (
    <Pressable
      testID={`doctor_card_${item.id}`}
      accessibilityRole="button"
      onPress={() => takesPress() && open()}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <Picture url={item.image_url} icon={stockFigure(item.image_url)} size={75} />
      <View style={styles.lines}>
        <Text accessible={false} style={styles.name}>
          {localName(item)}
        </Text>
        {specialty ? (
          <Text testID="doctor_card_specialty" accessible={false} style={styles.specialty}>
            {specialty}
          </Text>
        ) : null}
        {address ? <Detail icon="ic_location_reskin" testID="location_name" text={address} /> : null}
        {fees.map(({ label, amount }) => (
          <Detail key={label} icon="ic_money_reskin" testID={label} text={t(label)} amount={amount} />
        ))}
      </View>
    </Pressable>
  );
}

function stockFigure(url?: string | null): IconName | undefined {
  if (url?.includes('female-new')) return 'ic_female';
  return url?.includes('male-new') ? 'ic_male' : undefined;
}

type DetailProps = { icon: IconName; testID: string; text: string; amount?: string };

function Detail({ icon, testID, text, amount }: DetailProps) {
  return (
    <View style={styles.detail}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor2')} style={styles.icon} />
      <Text testID={testID} accessible={false} style={styles.detailText}>
        {text} {amount ? <Text style={styles.amount}>{amount}</Text> : null}
      </Text>
    </View>
  );
}

const styles = createStyles({
  card: { ...cardFrame, flexDirection: 'row', gap: 12, marginHorizontal: 16, marginBottom: 12, padding: 12 },
  pressed: { opacity: 0.7 },
  lines: { flex: 1, gap: 2 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  specialty: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  detail: { flexDirection: 'row', gap: 6 },
  icon: { width: 16, height: 16, marginTop: 3 },
  detailText: { flex: 1, color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  amount: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
