/*
 * Books a follow-up with the same doctor, or moves one that is already booked. Day, hour, medium
 * and files are chosen in turn, with the later sections appearing once the earlier choice is made.
 * Pressing the button runs cancelFirst, and only if that allows it does handleBooking send the
 * request. Since an old appointment may have to go before the new one exists, the plan and the
 * hour are checked again in the function given to useCancelFirst. The choices are also packed into
 * route parameters, so that the form can be restored after a detour to the plans.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { checkSubscription, mayReplace } from '#/consultation/follow_up/sheets/subscriptionRule';
import { look } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { bookFollowUp, getShiftsByDate } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import type { BookedCall, Consultation, Doctor, Medium } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import type { ScreenProps } from '#/core/routes';
import { noteChange } from '#/core/service/ledger';
import { getErrorMsg } from '#/core/service/responses';
import { begunHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { permissions } from '#/platform/permissions';
import { hasPlanEnded } from '#/subscriptions/shared/hasPlanEnded';
import { lastPart } from '#/ui/attachments/attachments';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { Waiting } from '#/ui/status/Waiting';
import { AttachmentsSection, SCROLL_AFTER_FILE_MS } from './AttachmentsSection';
import { DayStrip } from './DayStrip';
import { FollowUpForm, Section, useScrollToEnd } from './FollowUpForm';
import { HourGrid, NoAppointments } from './HourGrid';
import { hourSlots, ownHourOn } from './hours';
import { MediumSection, mediumOptions } from './MediumSection';
import { showFollowUpSuccess } from './QVFollowUpSuccess';
import { followedId, useCancelFirst } from './useCancelFirst';
import { useChosenDay } from './useChosenDay';

const SCROLL_AFTER_CHOICE_MS = 100;

type Params = {
  /** The consultation to follow up, or the booked follow-up to move. */
  consultationDetails: Consultation;
  firstNextShift?: Doctor['nextShift'];
  /** Another call that is given up for this one. */
  replaces?: BookedCall;
  /** From before the way to a plan. */
  chosen?: Choice & { date?: string; files?: Attachment[] };
};

type Choice = { hour?: Moment; medium?: Medium };

/** Books a follow-up with the same doctor, or moves one. */
export function QVBookFollowUp({ route, navigation }: ScreenProps<Params>) {
  const { consultationDetails: record, firstNextShift, replaces, chosen } = route.params;
  const { location, phr } = record;
  // The status alone decides between the two uses of the page. It governs the starting hour,
  // medium and files, the mediums on offer, the button's label and the messages.
  const isEditing = record.status === 'scheduled';
  const { days, date, ...strip } = useChosenDay(record, firstNextShift?.date, chosen?.date);
  const ownHour = isEditing && date ? ownHourOn(date, record.scheduled_to) : undefined;
  const ownMedium = ownHour && mediumOptions.find(({ value }) => value === record.medium)?.value;
  // Undefined means that nothing has been touched, so the moved appointment's own hour and medium
  // stand. An empty object means that the choice was cleared: it is not nullish, so the fallback
  // below does not bring the old hour back, even after a return to its day.
  const [choice, setChoice] = useState<Choice | undefined>(chosen);
  const { hour, medium } = choice ?? { hour: ownHour, medium: ownMedium };
  // Files from before the detour win even when that list is empty, so removed ones do not come
  // back. A new follow-up starts without the earlier consultation's files, while a moved one
  // brings its own.
  const [files, setFiles] = useState(() => chosen?.files ?? (isEditing ? filesOf(record) : []));
  const [isBooked, setIsBooked] = useState(false);
  const [page, scrollToEnd] = useScrollToEnd();
  // True lets the booking go on and false stops it. The plan comes first, then a fresh read of the
  // day, since the hour may have been taken while the form stood open.
  const cancelFirst = useCancelFirst(record, replaces, async () => {
    if (!date) return true;
    if (!(await mayReplace(asForm))) return false;
    const { code, data } = await getShiftsByDate({ location_id: location?.location_id, date });
    // Built with ownHour, as in HourGrid, so that the check and the grid see the same slots. A
    // failed read does not stop the member: the booking request then has the last word. After a
    // good one, the hour must still be listed and free.
    const slots = hourSlots(date, data?.shifts, ownHour);
    if (code !== 200 || slots.some(({ scheduleValue, booked }) => scheduleValue === hour && !booked))
      return true;
    // Clearing the choice also disables the button until another hour and medium are picked.
    setChoice({});
    noteChange(['consultations']);
    QVAlert.show({ title: t('reservedAlert') });
    return false;
  });

  // "void" keeps the event's return value from being taken for the effect's cleanup function.
  useEffect(() => void trackEvent('FollowUp Booking Page Presented'), []);

  // An hour belongs to its day, so another day clears hour and medium. Pressing the same day again
  // keeps them.
  const selectDay = (next: string) => {
    if (next !== date) setChoice({});
    strip.choose(next);
  };

  // Writes down both values and not just the changed one. If only the medium of a moved
  // appointment changes, its own hour, until then a mere fallback, has to enter the choice too or
  // it would be lost. The page then scrolls to the section that this choice may have opened.
  const select = (change: Choice) => {
    setChoice({ hour, medium, ...change });
    scrollToEnd(SCROLL_AFTER_CHOICE_MS);
  };

  // Rebuilt on every render, so it carries the current choices, and the other parameters stay with
  // them. The check above uses it before this line, which works because that function runs only
  // after the render is done.
  const asForm = {
    name: 'QVBookFollowUp',
    params: { ...route.params, chosen: { date, hour, medium, files } },
  } as const;
  const mayBook = () => checkSubscription(asForm);

  const handleBooking = async () => {
    const response = await bookFollowUp({
      consultation: record.info?.questionBody || record.serviceQuestion?.question_body,
      medium,
      selecting_patient: false,
      is_pre_question: false,
      follow_up_consultation_id: followedId(record),
      support_voip: Constants.supportVOIP,
      scheduled_to: hour,
      attachments_ids: idsOf(files),
    });
    // A reply of 200 without data counts as a failure too, because what follows needs the new
    // consultation.
    const booked = response.code === 200 && response.data;
    if (!booked) {
      // Asked before any message, since the answer decides whether the member reads an error or is
      // led to a plan.
      const hasEnded = await hasPlanEnded(response);
      // That appointment stands, and nobody has two.
      if ('earlier' in response) setIsBooked(true);
      else if (isEditing || replaces) {
        // The old appointment had to make room first. That is heard before the way to a new plan.
        const goOn = (close: () => void) => {
          close();
          // checkSubscription runs only after the alert is acknowledged, and only if the plan has
          // ended.
          if (hasEnded) mayBook();
        };
        const buttons = [{ label: t('OK'), action: goOn }];
        return QVAlert.show({ title: t('oldAppointmentIsGone'), body: getErrorMsg(response), buttons });
      }
      // With a running plan the message shows at once and mayBook is not called. With an ended one
      // it shows only if mayBook still returns true.
      if (!hasEnded || mayBook()) showAllResponseMessage(response);
      return;
    }
    // Disables the button for good, so the same form cannot book a second time.
    setIsBooked(true);
    begunHere.add(booked.consultation_id);
    // From here on its doctor is waited for, and his call has to be heard.
    look();
    permissions.ask('alarms');
    trackEvent('FollowUp confirmed');
    if (isEditing) trackEvent('FollowUp Edit Confirmed');
    // Doctor and patient record come from the consultation on this page and take the place of
    // whatever the reply holds for them.
    showFollowUpSuccess({ ...booked, location, phr }, isEditing);
  };

  // One action spans both steps, so the button stays busy from the check to the end of the
  // booking.
  const [book, isBooking] = useAction(async () => {
    if (await cancelFirst()) await handleBooking();
  });

  const waiting = <Waiting style={styles.waiting} />;

  return (
    <FollowUpForm
      ref={page}
      title={t('doctorWillBeAvailable')}
      hint={t('chooseShiftHint')}
      buttons={
        <>
          <QVButton
            label={t(isEditing ? 'saveChangesAlertTitle' : 'confirmApp')}
            disabled={!hour || !medium || isBooked}
            loading={isBooking}
            onPress={book}
          />
          <QVButton secondary label={t('back')} onPress={navigation.goBack} />
        </>
      }
    >
      <View style={styles.doctor}>
        <DoctorLine
          image={location?.imageLink || location?.image || location?.avatar}
          name={location?.name}
        />
      </View>
      {days.length === 0 ? (
        <NoAppointments />
      ) : (
        <>
          <Section label={t('chooseDay')}>
            {strip.isLoading ? (
              waiting
            ) : (
              <DayStrip days={days} selected={date} firstItem={strip.firstItem} onSelect={selectDay} />
            )}
          </Section>
          <Section label={t('chooseFollowUpTime')}>
            {date ? (
              <HourGrid
                locationId={location?.location_id}
                date={date}
                ownHour={ownHour}
                selected={hour}
                onSelect={(value) => select({ hour: value })}
              />
            ) : (
              waiting
            )}
          </Section>
        </>
      )}
      {hour && (
        <MediumSection
          selected={medium}
          offersBoth={isEditing}
          onSelect={(value) => select({ medium: value })}
        />
      )}
      {hour && medium && (
        <AttachmentsSection
          files={files}
          setFiles={setFiles}
          onAdded={() => scrollToEnd(SCROLL_AFTER_FILE_MS)}
          navigation={navigation}
        />
      )}
    </FollowUpForm>
  );
}

/**
 * Not the filesOf that AttachmentsSection imports: this one reads a consultation's attachments and
 * adds a file name taken from each URL. The files are copied, and a record without info gives an
 * empty list.
 */
const filesOf = ({ info }: Consultation): Attachment[] =>
  (info?.attachments ?? []).map((file) => ({ ...file, orginal_file_name: lastPart(file.fileUrl ?? '') }));

const styles = createStyles({
  doctor: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$componentBackground',
  },
  waiting: { height: 72, justifyContent: 'center' },
});
