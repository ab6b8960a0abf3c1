/*
 * Shows the chosen slot once more and sends the booking. A press goes through withFullProfile,
 * which runs send at once or first takes the member to the profile screen. A 200 leads to
 * showSuccess, another code to the response message. On success the booking screens are popped
 * before the success view goes into the store's modal, so it appears over what is left of the
 * stack.
 */
import { View } from 'react-native';

import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { bookAppointment } from '#/core/endpoints';
import { navigate, popToTop } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { updateModalView } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { updateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import type { ChosenBooking } from './openBooking';
import { QVBookingDetails } from './QVBookingDetails';
import { QVBookingSuccess } from './QVBookingSuccess';

/** The last look at a booking before it is sent. */
export function QVBookingConfirm({ navigation, route }: ScreenProps<ChosenBooking>) {
  const { item, type, locationId, unFormatCurentDate: date, bookingDetails } = route.params;
  const dispatch = useAppDispatch();

  const showSuccess = () => {
    // A subcategory without name_ar counts as no topic. With a topic two screens are popped,
    // without one three. The isFocused check leaves the stack alone when the member has already
    // gone elsewhere before the answer came.
    const topic = bookingDetails?.subCategory?.name_ar ? bookingDetails.subCategory : undefined;
    // This screen and the slots; when nothing more is offered, also the one that began the booking.
    if (navigation.isFocused()) navigation.pop(topic ? 2 : 3);
    updateSubscriptionStatus();
    trackEvent('Appointment Completed', { Status: 'Successed' });
    cleverTapProfileSet({ LastBookingDate: new Date().toDateString() });
    const dismiss = () => void dispatch(updateModalView(null));
    dispatch(updateModalView(<QVBookingSuccess topic={topic} dismissModal={dismiss} />));
  };

  // While isSending is true the main button shows as loading and cancel is disabled, so giveUp
  // cannot be pressed while a booking is under way.
  const [send, isSending] = useAction(async () => {
    const response = await bookAppointment({
      location_id: locationId,
      date,
      slot_from: item.slot_from,
      slot_to: item.slot_to,
      visit_type: type,
    });
    if (response.code === 200) showSuccess();
    else showAllResponseMessage(response);
  });

  return (
    <View style={styles.screen}>
      <StepFrame
        title={t('confirm_booking')}
        actions={
          <>
            <QVButton
              label={t('confirm_booking')}
              loading={isSending}
              onPress={() => withFullProfile(send)}
            />
            <TextButton label={t('cancel')} disabled={isSending} onPress={giveUp} />
          </>
        }
      >
        <Text style={styles.text}>{t('confirmBookingSubtitle')}</Text>
        {bookingDetails && (
          <QVBookingDetails bookingDetails={bookingDetails} date={date} time={item?.slot_from} type={type} />
        )}
      </StepFrame>
    </View>
  );
}

/** A clinic needs these four of its patient. The profile asks for what is missing, and the booking then goes on. */
function withFullProfile(book: () => void): void {
  // The member is read afresh on each call, so the check after the profile screen sees the new
  // values. If one of the four is still missing, the profile opens again; with no member, all four
  // count as missing.
  const { first_name, last_name, gender, date_of_birth } = currentMember() ?? {};
  if (first_name && last_name && gender && date_of_birth) book();
  else
    navigate('QVEditProfileVC', { hideNonBookingFields: true, onCompleteInfo: () => withFullProfile(book) });
}

/**
 * The stack goes back to its root before the search opens, so going back from the search does not
 * return to the abandoned booking.
 */
function giveUp(): void {
  trackEvent('Appointment Completed', { Status: 'Cancelled' });
  popToTop();
  navigate('QVDaleelSearchNew');
}

const styles = createStyles({
  screen: { flex: 1, paddingHorizontal: 20 },
  text: { marginBottom: 16, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
});
