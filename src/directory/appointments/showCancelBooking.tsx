/*
 * Opens a dialog that shows the appointment and asks for a reason, then sends the cancellation and
 * reports the answer. showCancelBooking creates the ref to the text field and hands it to
 * QVCancelBookingAlert, which attaches it; confirm reads the reason through it. The order is to
 * check the reason, mark as sent, close, send, show the message and call onAnswered.
 */
import { createRef, type Ref } from 'react';
import { Keyboard, View } from 'react-native';
import { cancelAppointment } from '#/core/endpoints';
import type { Appointment } from '#/core/records/directory';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertTo12 } from '#/core/time/dates';
import { dayAndHour } from '#/core/time/moments';
import { isRTL } from '#/platform/language';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';

/** Asks whether, and why, an appointment is given up. */
export function showCancelBooking(appointment: Appointment, onAnswered?: () => void): void {
  const { appointment_id: id } = appointment;
  const field = createRef<QVTextFieldHandle>();
  // Lives in the closure of this call, so a dialog opened later starts unsent.
  let isSent = false;

  async function confirm(close: () => void) {
    // Read before close, since the field goes away with the dialog. An empty reason shows the
    // error and leaves the dialog open, with nothing sent.
    const reason = field.current?.value();
    if (!reason) return field.current?.showErrorMsg(t('reasonNoteTxtEmptyError'));
    // The button can still be pressed while the dialog fades.
    if (isSent) return;
    // Set before the await, so that a second press during the fade already finds it true and sends
    // no second request.
    isSent = true;
    Keyboard.dismiss();
    close();
    const answer = await cancelAppointment({ id, status: 'cancelled', reason });
    if (answer.code === 200) showSuccessMessage(answer);
    else showAllResponseMessage(answer);
    // Runs after a refusal as well as after a success, so a caller must not take it as proof that
    // the appointment was cancelled.
    onAnswered?.();
  }

  // confirm receives close and decides itself when to use it, which is how a missing reason can
  // keep the dialog open. The tests press it by position, so it has to stay the first button.
  QVAlert.show({
    headerComponent: <QVCancelBookingAlert appointment={appointment} reasonRef={field} />,
    buttons: [
      { label: t('cancelBookingTitle'), primary: true, action: confirm },
      { label: t('back'), secondary: true, action: (close) => close() },
    ],
  });
}

type Props = { appointment: Appointment; reasonRef: Ref<QVTextFieldHandle> };

function QVCancelBookingAlert({ appointment, reasonRef }: Props) {
  const { appointment_date, location: doctor } = appointment;
  const [date, hour] = dayAndHour(appointment_date);
  // A row starts at the right in a right-to-left layout, and row-reverse does so in a
  // left-to-right one. The first child, the hour or the photo, therefore stands at the right
  // either way.
  const fromRight = { flexDirection: isRTL() ? 'row' : 'row-reverse' } as const;
  return (
    <View style={styles.dialog}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('cancelBookingTitle')}
      </Text>
      <Text style={styles.question}>{t('cancelBookingBody')}</Text>
      <View style={styles.box}>
        <View style={[styles.line, fromRight]}>
          <Text style={styles.strong}>{convertTo12(hour, true)}</Text>
          <Text style={styles.strong}>{date}</Text>
        </View>
        <View style={[styles.line, fromRight]}>
          <DoctorPhoto image={doctor?.avatar} size={64} />
          <View style={styles.names}>
            <Text style={styles.strong}>{localName(doctor)}</Text>
            <Text style={styles.specialty}>{doctor?.specialty?.name}</Text>
          </View>
        </View>
      </View>
      <QVTextField
        ref={reasonRef}
        testID="cancel_reason"
        mandatory
        showInBoxPlaceHolder={false}
        placeholder={t('addReasonForCancelAppointment')}
      />
    </View>
  );
}

/**
 * The names take the width that the photo leaves, so a long one wraps inside the box.
 */
const styles = createStyles({
  dialog: { alignSelf: 'stretch', gap: 10 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  question: { color: '$gray2', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
  box: { gap: 10, padding: 12, borderWidth: 1, borderColor: '$gray6', borderRadius: 12 },
  line: { alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  names: { flex: 1 },
  strong: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  specialty: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
