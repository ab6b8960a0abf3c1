import { ScrollView, View } from 'react-native';
import { Section, Separator } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { isCall } from '#/consultation/shared/consultationRecord';
import { PatientOf } from '#/consultation/shared/PatientChip';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { asWritten } from '#/core/text/asWritten';
import { t, textFor } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay, timeOfDay } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { attachmentId } from '#/ui/attachments/attachmentRecords';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { Detail } from '#/ui/frame/Detail';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';

const THUMBNAIL = 60;

/** How and when the member asked or was to be called, what, and about whom. */
export function QuestionBox({ record }: { record: Consultation }) {
  const { medium, scheduled_to, date_added, info, attachment } = record;
  const time = localMoment(scheduled_to ?? date_added);
  const mediumName = textFor(`medium_${medium?.toLowerCase()}`);
  return (
    <Section>
      <View style={styles.facts}>
        {mediumName !== '' && <Detail icon={isCall(medium) ? 'ic_call' : 'ic_chat_view'} text={mediumName} />}
        {time.isValid() && (
          <>
            <Detail icon="ic_clock_reskin2" text={timeOfDay(time)} />
            <Detail icon="ic_calendar_reskin" text={dayText(isoDay(time))} />
          </>
        )}
      </View>
      <Separator />
      <View>
        <View style={recordStyles.row}>
          <Text style={[recordStyles.title, recordStyles.grow]}>{t('follow_up_question_label')}</Text>
          <PatientOf consultation={record} />
        </View>
        <Text selectable style={recordStyles.text}>
          {asWritten(info?.questionBody)}
        </Text>
      </View>
      {attachment?.length ? (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.files}>
          {attachment.map((file) => (
            <QVAttachmentCell
              key={attachmentId(file)}
              item={file}
              width={THUMBNAIL}
              height={THUMBNAIL}
              onOpen={(item) => navigate('QVAttachmentView', { item })}
            />
          ))}
        </ScrollView>
      ) : null}
    </Section>
  );
}

const styles = createStyles({
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 8 },
  files: { gap: 8 },
});
