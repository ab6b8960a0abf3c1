/*
 * Draws the summary of a consultation: an optional row with the doctor and the patient, then a
 * line with date, time and medium. The date and time texts come from consultationTime, the chat or
 * call choice from isChat, and the patient's name from PatientOf, all fed by the same record.
 */
import { View } from 'react-native';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Detail } from '#/ui/frame/Detail';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import { isChat } from './consultationRecord';
import { consultationTime } from './consultationTime';
import { PatientOf } from './PatientChip';

type Props = {
  consultation: Consultation;
  /**
   * Without it the whole first row is left out, the patient chip included, and openDoctorScreen
   * and doctorImgSize have no effect.
   */
  showDocInfo?: boolean;
  /** Shows the booked hour in place of the moment at which it was asked for. */
  isScheduled?: boolean;
  /**
   * Makes the doctor's name a link, but only when the location has a name; otherwise the name
   * stays plain.
   */
  openDoctorScreen?: () => void;
  doctorImgSize?: number;
};

/** One consultation in short: with whom, about whom, when and how. */
export function QVConsultationHeader({ consultation, isScheduled, doctorImgSize = 40, ...props }: Props) {
  const { location, medium, scheduled_to, date_added } = consultation;
  // The flag picks the timestamp and is also passed on, so both must change together.
  const { date, time } = consultationTime(isScheduled ? scheduled_to : date_added, isScheduled);
  // Built once, since the link and the plain box below wrap the same element.
  const name = (
    <Text testID="doctor_name" numberOfLines={2} style={styles.name}>
      {location?.name ?? ''}
    </Text>
  );

  return (
    <View style={styles.header}>
      {props.showDocInfo && (
        <View style={styles.doctor}>
          <DoctorPhoto image={location?.avatar} size={doctorImgSize} />
          {props.openDoctorScreen && location?.name ? (
            <Pressable accessibilityRole="link" onPress={props.openDoctorScreen} style={styles.nameBox}>
              {name}
            </Pressable>
          ) : (
            <View style={styles.nameBox}>{name}</View>
          )}
          <PatientOf consultation={consultation} />
        </View>
      )}
      <View style={styles.details}>
        <Detail icon="ic_calendar_reskin" text={date} testID="date_text" />
        <Detail icon="ic_clock_daleel" text={time} testID="time_text" />
        {isChat(medium) ? (
          <Detail icon="ic_chat_view" text={t('throughChat')} />
        ) : (
          <Detail icon="ic_call_reskin" text={t('throughCall')} />
        )}
      </View>
    </View>
  );
}

/**
 * nameBox serves both wrappers, so the row keeps its layout whether or not the name can be
 * pressed.
 */
const styles = createStyles({
  header: { gap: 8 },
  doctor: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  nameBox: { flex: 1, minHeight: 44, justifyContent: 'center' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  details: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 6 },
});
