import { View } from 'react-native';
import { CalledNumber } from '#/consultation/waiting_room/CalledNumber';
import { type Consultation, heldAt } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { isUsedUp } from '#/subscriptions/shared/planRules';
import { Pressable } from '#/ui/buttons/Pressable';
import { Detail } from '#/ui/frame/Detail';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { isChat, isToCome } from './consultationRecord';
import { consultationTime } from './consultationTime';
import { HourThere } from './HourThere';
import { PatientOf } from './PatientChip';

type Props = {
  consultation: Consultation;
  showDocInfo?: boolean;
  openDoctorScreen?: () => void;
  doctorImgSize?: number;
};

/** One consultation in short: with whom, about whom, when and how. */
export function QVConsultationHeader({ consultation, doctorImgSize = 40, ...props }: Props) {
  const { location, medium, scheduled_to } = consultation;
  const { date, time } = consultationTime(heldAt(consultation), Boolean(scheduled_to));
  // Whoever has to be there must not take "06-1" for the first of June.
  const day = isToCome(consultation) ? namedDay(localMoment(scheduled_to)) : date;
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
        <Detail icon="ic_calendar_reskin" text={day} testID="date_text" />
        <Detail icon="ic_clock_daleel" text={time} testID="time_text" />
        {isChat(medium) ? (
          <Detail icon="ic_chat_view" text={t('throughChat')} />
        ) : (
          <Detail icon="ic_call_reskin" text={t('throughCall')} />
        )}
      </View>
      {isToCome(consultation) && <HourThere consultation={consultation} />}
      {isToCome(consultation) && <NeedsPlan />}
      {isToCome(consultation) && !isChat(medium) && <CalledNumber consultation={consultation} />}
    </View>
  );
}

/** The plan may have ended, been used up or not been paid since the hour was booked. */
function NeedsPlan() {
  const member = useAppSelector(({ loggedUser }) => loggedUser);
  if (member?.canAccessService ?? true) return null;
  const why = isUsedUp(member?.subscription) ? 'bookedWithoutRest' : 'bookedWithoutPlan';
  return <AnnouncedText style={styles.warning}>{t(why)}</AnnouncedText>;
}

const styles = createStyles({
  header: { gap: 8 },
  doctor: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  nameBox: { flex: 1, minHeight: 44, justifyContent: 'center' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  warning: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  details: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 6 },
});
