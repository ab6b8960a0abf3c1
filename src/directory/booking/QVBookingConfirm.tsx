import { View } from 'react-native';

import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { bookAppointment, getBookingSlots } from '#/core/endpoints';
import { navigate, stackRoutes } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import { currentMember } from '#/core/session/currentMember';
import { updateModalView } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertTo12, namedDay } from '#/core/utils/dates';
import { placeTimeText } from '#/core/utils/moments';
import { useOpenAppointments } from '#/directory/appointments/openAppointments';
import { untilTold } from '#/home/shared/confirmed';
import { updateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { askToRing } from '#/ui/overlays/askToRing';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import type { ChosenBooking } from './openBooking';
import { QVBookingDetails } from './QVBookingDetails';
import { QVBookingSuccess } from './QVBookingSuccess';
import { SmsGoesTo } from './SmsGoesTo';

/** The last look at a booking before it is sent. */
export function QVBookingConfirm({ navigation, route }: ScreenProps<ChosenBooking>) {
  const { item, type, locationId, unFormatCurentDate: date, bookingDetails } = route.params;
  const dispatch = useAppDispatch();
  const others = useOpenAppointments(locationId);

  const showSuccess = () => {
    const topic = bookingDetails?.subCategory?.name_ar ? bookingDetails.subCategory : undefined;
    // This screen and the slots; when nothing more is offered, also the one that began the booking.
    if (navigation.isFocused()) navigation.pop(topic ? 2 : 3);
    updateSubscriptionStatus();
    trackEvent('Appointment Completed', { Status: 'Successed' });
    cleverTapProfileSet({ LastBookingDate: new Date().toDateString() });
    const dismiss = () => void dispatch(updateModalView(null));
    dispatch(updateModalView(<QVBookingSuccess topic={topic} dismissModal={dismiss} />));
    askToRing();
  };

  const [send, isSending] = useAction(async () => {
    const sent = {
      location_id: locationId,
      date,
      slot_from: item.slot_from,
      slot_to: item.slot_to,
      visit_type: type,
    };
    const hour = [namedDay(date), convertTo12(item.slot_from, true)].join(' ');
    const text = [bookingDetails?.doctorName, hour].filter(Boolean).join('\n');
    const begin = stackRoutes().find(({ name }) => name === 'QVBookingSlotsNew');
    const response = await untilTold({ kind: 'appointment', sent, text, begin }, () => bookAppointment(sent));
    if (response.code === 200) return showSuccess();
    showAllResponseMessage(response);
    if (isRefusal(response.code) && (await isHourGone(route.params)) && navigation.isFocused())
      navigation.goBack();
  });

  const giveUp = () => {
    trackEvent('Appointment Completed', { Status: 'Cancelled' });
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      <StepFrame
        isRead
        title={t('confirm_booking')}
        actions={
          <>
            <QVButton
              label={t('confirm_booking')}
              loading={isSending}
              onPress={() => withFullProfile(send)}
            />
            <TextButton label={t('back')} disabled={isSending} onPress={giveUp} />
          </>
        }
      >
        <Text style={styles.text}>{t('confirmBookingSubtitle')}</Text>
        {bookingDetails && (
          <QVBookingDetails bookingDetails={bookingDetails} date={date} time={item?.slot_from} type={type} />
        )}
        {others.map(({ appointment_id, appointment_date }) => (
          <AnnouncedText key={appointment_id} style={styles.other}>
            {t('otherVisitStands', ...placeTimeText(appointment_date))}
          </AnnouncedText>
        ))}
        <SmsGoesTo style={styles.text} />
        <Text style={styles.text}>{t('accountSeesVisit')}</Text>
      </StepFrame>
    </View>
  );
}

/** Whether somebody else has taken the hour meanwhile. A refusal's own words don't tell that apart. */
async function isHourGone({ item, type, locationId, unFormatCurentDate }: ChosenBooking): Promise<boolean> {
  const { data } = await getBookingSlots({
    location_id: locationId,
    disable_member_check: 0,
    visit_type: type,
    date: unFormatCurentDate,
  });
  return data?.slots?.some((slot) => slot.slot_from === item.slot_from && Number(slot.status) !== 1) ?? false;
}

/** A clinic needs these four of its patient. The profile asks for what is missing, and the booking then goes on. */
function withFullProfile(book: () => void): void {
  const { first_name, last_name, gender, date_of_birth } = currentMember() ?? {};
  if (first_name && last_name && gender && date_of_birth) book();
  else
    navigate('QVEditProfileVC', { hideNonBookingFields: true, onCompleteInfo: () => withFullProfile(book) });
}

const styles = createStyles({
  screen: { flex: 1, paddingHorizontal: 20 },
  text: { marginVertical: 8, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  other: { marginTop: 8, fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
});
