import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { ChatButton } from '#/consultation/records/ChatButton';
import { patientIdOf } from '#/consultation/shared/consultationRecord';
import { HourThere } from '#/consultation/shared/HourThere';
import { useKnownFollowUp } from '#/consultation/shared/knownFollowUp';
import { PatientOf, patientOf } from '#/consultation/shared/PatientChip';
import { CalledNumber } from '#/consultation/waiting_room/CalledNumber';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { Waiting } from '#/ui/status/Waiting';
import { dayText } from '#/ui/text/dayText';
import { AttachmentsSection, SCROLL_AFTER_FILE_MS, sentWith } from './AttachmentsSection';
import { DayStrip } from './DayStrip';
import { isTooLateToMove } from './days';
import { FollowUpForm, Section, useScrollToEnd } from './FollowUpForm';
import { HourGrid, NoAppointments } from './HourGrid';
import { ownHourOn } from './hours';
import { MediumSection, mediumOptions } from './MediumSection';
import { type BookingParams, type Choice, useBooking } from './useBooking';
import { useChosenDay } from './useChosenDay';

const SCROLL_AFTER_CHOICE_MS = 100;

/** Books a follow-up with the same doctor, or moves one. */
export function QVBookFollowUp({ route, navigation }: ScreenProps<BookingParams>) {
  const { consultationDetails: record, firstNextShift, chosen } = route.params;
  const { location } = record;
  const isMove = record.status === 'scheduled';
  const { days, date, endsOn, ...strip } = useChosenDay(record, firstNextShift?.date, chosen?.date);
  const lost = isTooLateToMove(record) ? { ...record, patient: patientOf(record) } : undefined;
  const ownHour = ownHourOn(date, record);
  const ownMedium = ownHour && mediumOptions.find(({ value }) => value === record.medium)?.value;
  const [choice, setChoice] = useState<Pick<Choice, 'hour' | 'medium'> | undefined>(chosen);
  const { hour, medium } = choice ?? { hour: ownHour, medium: ownMedium };
  const ownFiles = sentWith(record);
  const [files, setFiles] = useState(chosen?.files ?? ownFiles);
  const [page, scrollToEnd] = useScrollToEnd();
  const { book, isBooking, isBooked, replaces } = useBooking(
    route.params,
    { date, hour, medium, files },
    {
      isUnchanged: hour === ownHour && medium === ownMedium && `${idsOf(files)}` === `${idsOf(ownFiles)}`,
      onHourTaken: () => setChoice({}),
    },
  );

  useEffect(() => void trackEvent('FollowUp Booking Page Presented'), []);

  const known = useKnownFollowUp();
  const isOthers = known && !isSameId(patientIdOf(known), patientIdOf(record));
  // Else the other patient's would be heard of only once a day, an hour and a way to talk were chosen.
  const inTheWay = isOthers && !isMove && !replaces ? known : undefined;

  const selectDay = (next: string) => {
    if (next !== date) setChoice({});
    strip.choose(next);
  };

  const select = (change: typeof choice) => {
    setChoice({ hour, medium, ...change });
    scrollToEnd(SCROLL_AFTER_CHOICE_MS);
  };

  const waiting = <Waiting style={styles.waiting} />;

  return (
    <FollowUpForm
      ref={page}
      title={t('doctorWillBeAvailable')}
      hint={
        [
          inTheWay &&
            t('oneBookedAtATime', patientOf(inTheWay), namedDay(localMoment(inTheWay.scheduled_to))),
          lost && t('tooLateToMove'),
          endsOn && t('daysEndWithPlan', dayText(endsOn)),
        ]
          .filter(Boolean)
          .join('\n') || t('chooseShiftHint')
      }
      replaces={replaces ?? lost}
      buttons={
        <>
          <QVButton
            label={t(isMove ? 'saveChangesAlertTitle' : 'confirmApp')}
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
        <PatientOf consultation={record} />
      </View>
      <ChatButton consultation={record} />
      {!isMove && (
        <TextButton
          label={t('callDoctorNow')}
          onPress={() => navigation.navigate('QVConsultAnotherDoctor', { preConsultation: record, replaces })}
          style={styles.now}
        />
      )}
      {days.length === 0 && !strip.isCut && <NoAppointments />}
      {days.length > 0 && (
        <>
          <Section label={t('chooseDay')}>
            {strip.isLoading ? (
              waiting
            ) : (
              <DayStrip days={days} selected={date} firstItem={strip.firstItem} onSelect={selectDay} />
            )}
          </Section>
          {(date || strip.isLoading) && (
            <Section label={t('chooseFollowUpTime')}>
              {date ? (
                <HourGrid
                  consultation={record}
                  date={date}
                  selected={hour}
                  onSelect={(value) => select({ hour: value })}
                />
              ) : (
                waiting
              )}
            </Section>
          )}
        </>
      )}
      {hour && <HourThere consultation={{ ...record, scheduled_to: hour }} />}
      {hour && (
        <MediumSection
          selected={medium}
          offersBoth={isMove}
          onSelect={(value) => select({ medium: value })}
        />
      )}
      {hour && medium === 'GSM' && <CalledNumber consultation={record} />}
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

const styles = createStyles({
  doctor: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$componentBackground',
  },
  now: { alignSelf: 'flex-start' },
  waiting: { height: 72, justifyContent: 'center' },
});
