/*
 * Lets a member pick a day, see one doctor's free hours on it and book one of them for the person
 * in the route. The day in state gives the request and its key, the reply passes through
 * timeSlotPairs, and the rows, the foot button and the confirmation sheet work with the resulting
 * slots. The day and the start of the chosen hour are the only state set here, and everything else
 * is worked out at each render. A booking runs from the foot button through the sheet back to the
 * request made in the screen, which then leaves or shows the refusal.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getCDMDoctorsSlots, requestCdmRefill } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { CdmDoctor } from '#/core/records/programmes';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { hoursText, isoDay } from '#/core/time/dates';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { ReplyView } from '#/ui/status/ReplyView';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { ChoiceSheet } from '../parts/ChoiceSheet';
import { HAS_APPOINTMENT } from '../parts/hasAppointment';
import { LinkCard } from '../parts/LinkCard';
import { ProgrammeButton } from '../parts/ProgrammeButton';
import { useBlueBar } from '../parts/useBlueBar';
import { appointmentDay, type CdmTimeSlot, timeSlotPairs } from './appointmentTime';
import { AppointmentFacts, DoctorLines } from './DoctorLines';
import { QVCalendar } from './QVCalendar';

/** This screen and the list of doctors. */
const SCREENS_TO_CLOSE = 2;

/**
 * The hours are asked for with tw_user_id, while the booking is sent with phrId. The doctor is
 * told apart in both calls by location_id alone.
 */
type Params = { selectedDoctor: CdmDoctor; tw_user_id: number; phrId: PhrId };

/** A doctor's free hours, day by day, and the booking of one. */
export function QVDoctorsTimeSlots({ navigation, route }: ScreenProps<Params>) {
  const { selectedDoctor, tw_user_id, phrId } = route.params;
  const { location_id } = selectedDoctor;
  const { bottom } = useSafeAreaInsets();
  const [appointmentDate, setAppointmentDate] = useState(() => new Date());
  // Holds the "HH:mm" start and not the slot itself, so the choice has to be found again in
  // whatever reply is current.
  const [chosenStart, setChosenStart] = useState<string>();
  useBlueBar(navigation, t('BookAppointmentWithDoctor'));
  usePersonTitle(navigation, t('BookAppointmentWithDoctor'), phrId);

  // Two Date values on the same day give the same text here, so the time of day in appointmentDate
  // has no effect on the request.
  const date = isoDay(appointmentDate);
  const tw_patient_category_id = Constants.DIABETES_CATEGORY_ID();
  // The key names the place and the day, the two inputs that tell one list of hours from another
  // on this screen. Whatever else is added to the request and can change while the screen is open
  // belongs in the key too.
  const hours = useReply(
    () => getCDMDoctorsSlots({ date, location_id, tw_user_id, tw_patient_category_id }),
    `${location_id} ${date}`,
    { onFailure: showAllResponseMessage },
  );
  // Undefined until there is data, which is not the same as an empty list. With undefined, neither
  // the link for other dates nor the foot is drawn; an empty list brings the link but no foot; a
  // filled list brings both.
  const slots = hours.data && timeSlotPairs(date, hours.data);
  // If a reload no longer holds the chosen hour, this becomes undefined and the booking button
  // turns off by itself. When an hour is named twice, the first one is taken.
  const chosen = slots?.find(({ from24 }) => from24 === chosenStart);

  // Serves both a tap on a day and a change of week. Choosing the day already shown leaves the key
  // as it was, so a fresh list has to be asked for by hand; another day changes the key. The
  // choice is dropped in both cases, because the same "HH:mm" may well exist on the next day.
  const selectDay = (day: Date) => {
    if (isoDay(day) === date) hours.reload();
    setAppointmentDate(day);
    setChosenStart(undefined);
  };

  const [requestAppointment, isBooking] = useAction(async (slot: CdmTimeSlot) => {
    // Sends the slot's refill_date, which is in the programme's time, and not the hour the member
    // reads. On a phone two hours behind that time, 11:30 PM on the 28th is sent as 01:30 on the
    // 29th.
    const response = await requestCdmRefill({ phr_id: phrId, location_id, refill_date: slot.refill_date });
    // Focus is checked at the moment of leaving, not when the request was sent, so a member who
    // has moved to another screen in the meantime is not thrown out of it.
    const leave = () => navigation.isFocused() && navigation.pop(SCREENS_TO_CLOSE);
    // Another phone was quicker. The dashboard shows what it has booked.
    if (getErrorMsg(response).trim() === HAS_APPOINTMENT)
      return showAllResponseMessage({ message: t('alreadyContacted') }, { onClose: leave });
    // This comes after the check for an existing appointment, which would otherwise end here with
    // the server's own wording and no way back. The choice is not cleared, so the member can try
    // again at once.
    if (response.code !== 200) return showAllResponseMessage(response);
    // Uses the slot's own date, not the day picked in the calendar: an hour past midnight is
    // announced under the following day.
    announce(t('appointmentIsBooked', appointmentDay(slot.date), hoursText([slot.from, slot.to])));
    leave();
  });

  // The slot is fixed when the sheet opens, and the same one goes to the text and to the booking,
  // so what is confirmed is what was read, even if the list changes underneath.
  const confirm = () => {
    if (!chosen) return;
    const book = () => requestAppointment(chosen);
    QVActionSheet.show({ customView: <Confirmation doctor={selectedDoctor} slot={chosen} book={book} /> });
  };

  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={styles.content}>
        <LinkCard>
          <DoctorLines doctor={selectedDoctor} isTicked />
        </LinkCard>
        <Text accessibilityRole="header" style={styles.heading}>
          {t('pickDate')}
        </Text>
        <QVCalendar date={appointmentDate} onChange={selectDay} onChangeWeek={selectDay} />
        <View style={slots?.length ? undefined : styles.notice}>
          <ReplyView
            reply={{ ...hours, data: slots }}
            empty={<Text style={styles.noSlots}>{t('noTimeslots')}</Text>}
          >
            {(rows) => <Slots slots={rows} day={date} chosen={chosen} onChoose={setChosenStart} />}
          </ReplyView>
        </View>
        {slots && (
          <TextButton
            color={themeValue('$blue6')}
            label={t('askForOtherDates')}
            onPress={() => navigation.navigate('QVConnectWithDoctor', { phr_id: phrId })}
          />
        )}
      </ScrollView>
      {slots?.length ? (
        <View style={[styles.foot, { paddingBottom: bottom + 12 }]}>
          <ProgrammeButton
            look={chosen ? 'main' : 'off'}
            label={t('bookAppointmentNow')}
            disabled={!chosen}
            loading={isBooking}
            onPress={confirm}
          />
        </View>
      ) : null}
    </View>
  );
}

type SlotsProps = {
  slots: CdmTimeSlot[];
  /**
   * The day that was asked for. A slot whose own date differs gets a second line with that date,
   * as when the 28th is asked for and the hour begins at 01:30 on the 29th.
   */
  day: string;
  chosen?: CdmTimeSlot;
  onChoose: (from24: string) => void;
};

function Slots({ slots, day, chosen, onChoose }: SlotsProps) {
  return (
    <>
      <Text accessibilityRole="header" style={styles.heading}>
        {t('chooseTime')}
      </Text>
      <View accessibilityRole="radiogroup" style={styles.slots}>
        {slots.map(({ date, from, to, from24 }, place) => {
          // Without a choice this compares with undefined and no row is ticked. Two rows with the
          // same start are ticked together, since the start is what identifies a choice.
          const isChosen = from24 === chosen?.from24;
          return (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: the server may name an hour twice
              key={place}
              testID={`slot_${from24}`}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => onChoose(from24)}
              style={[styles.slot, isChosen && styles.chosenSlot]}
            >
              <Text style={[styles.hour, isChosen && styles.chosenHour]}>{hoursText([from, to])}</Text>
              {date !== day && <Text style={styles.nextDay}>{appointmentDay(date)}</Text>}
            </Pressable>
          );
        })}
      </View>
    </>
  );
}

/**
 * Keeps its own busy flag because the sheet receives a finished element: a flag handed over from
 * the screen would stay at its value from the moment of opening.
 */
function Confirmation({
  doctor,
  slot,
  book,
}: {
  doctor: CdmDoctor;
  slot: CdmTimeSlot;
  book: () => Promise<void>;
}) {
  const close = useCloseSheet();
  // The request's own function ends normally after a refusal as well as after a success, so
  // closing the sheet is not a sign that the hour was booked.
  const [confirm, isBusy] = useAction(() => book().then(close));
  return (
    <ChoiceSheet
      title={t('confirmAppointment')}
      deed={{ label: t('confirmApp'), loading: isBusy, onPress: confirm }}
    >
      <AppointmentFacts
        doctor={doctor}
        isTicked
        day={appointmentDay(slot.date)}
        time={hoursText([slot.from, slot.to])}
      />
    </ChoiceSheet>
  );
}

/**
 * Two slots of 48.5% fill 97% of a row and leave 3% between them, which makes two columns; an odd
 * last slot stays at the start of its row.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backgroundBlue' },
  content: { gap: 10, padding: 16, paddingBottom: 24 },
  heading: { marginTop: 6, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  notice: { minHeight: 120, marginTop: 6, borderRadius: 14, overflow: 'hidden' },
  noSlots: { padding: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  slots: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 10,
    marginTop: 10,
  },
  slot: {
    width: '48.5%',
    minHeight: 52,
    justifyContent: 'center',
    padding: 4,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  chosenSlot: { borderColor: '$blue6' },
  hour: { color: '$gray2', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  chosenHour: { color: '$blue6', fontFamily: '$fontBoldNew' },
  nextDay: { color: '$gray3', fontSize: '$10n', lineHeight: 18, textAlign: 'center' },
  foot: { paddingHorizontal: 16, paddingTop: 12, backgroundColor: 'white' },
});
