import { View } from 'react-native';
import type { BookingSlot } from '#/core/records/clinics';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { slotTime } from './slotTime';
import type { useSlotDay } from './useSlotDay';

type Props = { slots: ReturnType<typeof useSlotDay>; onChoose: (slot: BookingSlot) => void };

/** A day between its arrows, and under it the times of that day. */
export function SlotDay({ slots, onChoose }: Props) {
  const { day, type, load } = slots;
  return (
    <View style={styles.day}>
      {day?.current_date_formatted ? (
        <View style={styles.header}>
          <DayArrow isBack isOff={!day.prev_date} onPress={() => load(type, day.prev_date)} />
          <AnnouncedText style={styles.title}>{day.current_date_formatted}</AnnouncedText>
          <DayArrow onPress={() => load(type, day.next_date)} />
        </View>
      ) : null}
      <Times slots={slots} onChoose={onChoose} />
    </View>
  );
}

function DayArrow({ isBack = false, isOff = false, onPress }: ArrowProps) {
  return (
    <Pressable
      testID={isBack ? 'previous_day' : 'next_day'}
      accessibilityLabel={t(isBack ? 'bookingPreviousDay' : 'bookingNextDay')}
      disabled={isOff}
      onPress={onPress}
      style={({ pressed }) => [styles.arrow, pressed && styles.pressed]}
    >
      <QVImage
        source={isBack === isRTL() ? 'arrow-right' : 'arrow-left'}
        tintColor={themeValue(isOff ? '$gray5' : '$primaryColor')}
        style={{ size: 24 }}
      />
    </Pressable>
  );
}

type ArrowProps = { isBack?: boolean; isOff?: boolean; onPress: () => void };

function Times({ slots: { day, isLoading, retry }, onChoose }: Props) {
  if (isLoading) return <Waiting style={styles.middle} />;
  if (retry) return <LoadFailed onRetry={retry} />;
  if (!Array.isArray(day?.slots) || day.slots.length === 0) {
    return (
      <View style={styles.middle}>
        <QVImage
          source="ic_calendar_reskinTwo"
          tintColor={themeValue('$primaryColor')}
          style={{ size: 88 }}
        />
        <Text style={styles.note}>
          {t(day?.current_date_formatted ? 'NoAppointmentsAvailable' : 'NoAllowedAppointments')}
        </Text>
      </View>
    );
  }
  return (
    <View style={styles.grid}>
      {day.slots.map((slot) => (
        <Chip key={slot.slot_from} slot={slot} onPress={() => onChoose(slot)} />
      ))}
    </View>
  );
}

function Chip({ slot, onPress }: { slot: BookingSlot; onPress: () => void }) {
  const { time, half } = slotTime(slot.slot_from);
  const isTaken = Number(slot.status) !== 1;
  return (
    <Pressable
      accessibilityLabel={`${time} ${half}`}
      disabled={isTaken}
      onPress={onPress}
      style={({ pressed }) => [styles.place, pressed && styles.pressed]}
    >
      <View style={[styles.chip, isTaken && styles.takenChip]}>
        <Text style={[styles.time, isTaken && styles.takenTime]}>
          {time} <Text style={styles.half}>{half}</Text>
        </Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  day: { gap: 8 },
  header: { flexDirection: 'row', alignItems: 'center', borderRadius: 12, backgroundColor: '$gray8' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  arrow: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  middle: { minHeight: 160, alignItems: 'center', justifyContent: 'center', gap: 8 },
  note: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -4 },
  place: { width: '33.33%', padding: 4 },
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 1,
    borderColor: '$primaryColor',
  },
  takenChip: { borderColor: '$gray6', backgroundColor: '$gray8' },
  time: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$13n', textAlign: 'center' },
  takenTime: { color: '$gray4', textDecorationLine: 'line-through' },
  half: { fontSize: '$10n' },
});
