/*
 * Reads the doctor's shifts for one day and shows their hours as a grid of radio buttons, two to a
 * row. The reply goes through hourSlots, together with the hour of an appointment being moved, and
 * comes out as slots to draw. As long as there are none, ReplyView stands in for the grid. The
 * parent holds the selection and receives the value of a free hour when it is pressed.
 */
import { View } from 'react-native';
import { getShiftsByDate } from '#/core/endpoints';
import type { Moment } from '#/core/records/moments';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { type HourSlot, hourSlots } from './hours';

type Props = {
  locationId?: number;
  date: string;
  /** The hour of the appointment that is being moved, on its own day. */
  ownHour?: Moment;
  selected?: Moment;
  onSelect: (scheduleValue: Moment) => void;
};

/** The doctor's hours on one day. */
export function HourGrid({ locationId, date, ownHour, selected, onSelect }: Props) {
  // A failure raises a message here, and the same reply also reaches ReplyView below.
  const reply = useReply(() => getShiftsByDate({ location_id: locationId, date }), date, {
    onFailure: (response) => showAllResponseMessage(response),
  });

  // Booked hours can still be pressed, so that the member learns why they are not to be had. They
  // end in the alert and never reach onSelect.
  const press = ({ booked, scheduleValue }: HourSlot) =>
    booked ? QVAlert.show({ title: t('reservedAlert') }) : onSelect(scheduleValue);
  // Stays undefined while there is no data, which is different from an empty list: that one means
  // the day was read and has no hours.
  const slots = reply.data && hourSlots(date, reply.data.shifts, ownHour);

  // Takes in both cases, no data and no hours. ReplyView gets the slots in place of the raw data,
  // so it judges emptiness by what would be drawn and not by the shifts in the reply.
  if (!slots?.length) {
    return (
      <View style={styles.area}>
        <ReplyView reply={{ ...reply, data: slots }} empty={<NoAppointments />}>
          {() => null}
        </ReplyView>
      </View>
    );
  }
  return (
    <View role="radiogroup" style={styles.grid}>
      {slots.map((slot) => {
        // Compared by value, so a selected hour that is not among this day's slots marks none of
        // them.
        const isSelected = slot.scheduleValue === selected;
        const id = `hour_${slot.scheduleValue}`;
        // The later style wins: an hour both booked and selected gets the white of the selection,
        // but keeps the line through it.
        const color = [slot.booked && styles.onBooked, isSelected && styles.onSelected];
        return (
          <View key={id} style={styles.place}>
            <Pressable
              testID={id}
              accessibilityRole="radio"
              accessibilityHint={slot.booked ? t('reservedAlert') : undefined}
              aria-checked={isSelected}
              onPress={() => press(slot)}
              style={[styles.slot, slot.booked && styles.booked, isSelected && styles.selected]}
            >
              <Text style={[styles.hour, color]}>{slot.viewValue}</Text>
              {slot.otherDay && <Text style={[styles.otherDay, color]}>{leftToRight(slot.otherDay)}</Text>}
            </Pressable>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Also shown by the booking page itself when there is no day to choose from.
 */
export function NoAppointments() {
  return (
    <View style={styles.none}>
      <QVImage source="ic_calendar_no_data" tintColor={themeValue('$primaryColor')} style={{ size: 88 }} />
      <Text style={styles.noneText}>{t('NoAppointmentsAvailable')}</Text>
    </View>
  );
}

/**
 * Each place pads its slot by 4 and the grid's margin of -4 takes that back at the rim, which
 * leaves gaps of 8 between slots and none at the outer edges.
 */
const styles = createStyles({
  area: { minHeight: 150 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -4 },
  place: { width: '50%', padding: 4 },
  slot: {
    flexGrow: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  booked: { borderColor: '$gray7', backgroundColor: '$gray7' },
  selected: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  hour: { fontSize: '$12n', lineHeight: 24 },
  otherDay: { color: '$gray3', fontSize: '$10n', lineHeight: 18 },
  onBooked: { color: '$gray4', textDecorationLine: 'line-through' },
  onSelected: { color: 'white', fontFamily: '$fontBoldNew' },
  none: { alignItems: 'center', gap: 8, paddingVertical: 12 },
  noneText: { color: '$gray3', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
