/*
 * Lists the member's earlier consultations page by page, each on a card with its doctor, time,
 * patient and question, and a button that starts the follow-up. The paginated list calls readPage
 * with an offset and gives each record to a Row, which passes that same record on to
 * startFollowUp. The request's expand and fields therefore decide what a card can show and what
 * the follow-up starts with.
 */
import { View } from 'react-native';
import { heldAt, specialtyOf } from '#/consultation/shared/consultationRecord';
import { PatientChip } from '#/consultation/shared/PatientChip';
import { followUpConsultations } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertTo12 } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { QVButton } from '#/ui/buttons/QVButton';
import { Detail } from '#/ui/frame/Detail';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { useAction } from '#/ui/hooks/useAction';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { Text } from '#/ui/text/Text';
import { startFollowUp } from './followUpEntry';

/**
 * Used for the page number, for the size asked of the server and for the list's capacity. The
 * three have to agree, or pages would overlap or leave records out.
 */
const PAGE_SIZE = 50;

/**
 * The list counts in records and the server in pages, so pageAt translates between them. Row
 * disables its button where recommendationInfo is missing, so that part has to stay in expand. The
 * next shift comes along with each location, so no separate read precedes the start, as it does on
 * the home banner.
 */
const readPage = (offset: number) =>
  followUpConsultations({
    expand: 'location,location.nextShift,location.specialty,info,phr,recommendationInfo,serviceQuestion',
    fields:
      'date_added,scheduled_to,recommended_at,consultation_id,medium,language_id,location,info.questionBody',
    page: pageAt(offset, PAGE_SIZE),
    'per-page': PAGE_SIZE,
  });

/** The member's earlier consultations, one of which is to be followed up. */
export function QVFollowUpList() {
  return (
    <QVConsultationTemplate>
      <QVPaginatedList<Consultation>
        fetchData={readPage}
        requestCapacity={PAGE_SIZE}
        idField="consultation_id"
        renderItem={({ item, index }) => <Row key={item.consultation_id} consultation={item} index={index} />}
        ListHeaderComponent={
          <View style={styles.heading}>
            <Text testID="followUpListTitle" accessibilityRole="header" style={styles.title}>
              {t('followUpListTitle')}
            </Text>
            <Text testID="followUpListHint" style={styles.text}>
              {t('followUpListHint')}
            </Text>
          </View>
        }
      />
    </QVConsultationTemplate>
  );
}

/**
 * Each row has its own action, so only the button that was pressed shows as loading. The index
 * goes into the test IDs alone, to tell equal parts of different rows apart.
 */
function Row({ consultation, index }: { consultation: Consultation; index: number }) {
  const { location, info, recommendationInfo } = consultation;
  const [start, isStarting] = useAction(() => startFollowUp(consultation, 'list'));
  // Date and hour are both formatted from this one local moment, so they cannot disagree about the
  // day around midnight. Where it is invalid both details are left out, while the patient's chip
  // stays.
  const held = localMoment(heldAt(consultation));

  return (
    <View style={styles.card}>
      <DoctorLine
        image={location?.avatar}
        name={location?.name}
        about={specialtyOf(location)}
        nameID={`docName_${index}`}
        aboutID={`docSpic_${index}`}
      />
      <View style={styles.details}>
        {held.isValid() && (
          <>
            <Detail icon="ic_calendar_reskin" testID={`date_${index}`} text={held.format('DD-MM-YYYY')} />
            <Detail
              icon="ic_clock_daleel"
              testID={`time_${index}`}
              text={convertTo12(held.format('HH:mm'), true)}
            />
          </>
        )}
        <PatientChip testID={`patientName_${index}`} name={info?.patient?.name} />
      </View>
      <Text testID={`qBody_${index}`} numberOfLines={4} style={styles.text}>
        {info?.questionBody}
      </Text>
      <QVButton
        secondary
        label={t('ConsFollowUpCta')}
        disabled={!recommendationInfo}
        loading={isStarting}
        onPress={start}
      />
    </View>
  );
}

const styles = createStyles({
  heading: { gap: 4, paddingTop: 24, paddingBottom: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  card: { gap: 12, marginBottom: 16, padding: 16, borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  details: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 4 },
});
