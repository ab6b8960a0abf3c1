import { View } from 'react-native';
import { QVDownloadRecommendation } from '#/consultation/records/export/QVDownloadRecommendation';
import { EmptyCard, Rows, Section, Separator, Tile } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { sayPrescription } from '#/core/medicine/course';
import { navigate } from '#/core/navigation';
import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import { pregnancyValue } from '#/core/settings/edition';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = { consultationDetails: Consultation };

/** The prescribed drugs, and how to take them. */
export function QVConsultationDrugsTab({ consultationDetails }: Props) {
  const { fda_drugs, fda_drug } = consultationDetails.recommendationInfo ?? {};
  const drugs = fda_drugs?.tags ?? [];
  const note = fda_drug?.answer?.body;
  if (drugs.length === 0 && !note) {
    return (
      <EmptyCard
        icon="ic_pharmacy"
        title={t('no_drugs_in_recommendation')}
        text={t('no_drug_in_recommendation_description')}
      />
    );
  }
  return (
    <View style={recordStyles.column}>
      {note ? (
        <View style={[recordStyles.card, styles.note]}>
          <Text style={recordStyles.title}>{t('labNote2')}</Text>
          <Text selectable style={recordStyles.text}>
            {asWritten(note)}
          </Text>
        </View>
      ) : null}
      {drugs.length > 0 && (
        <>
          <Section>
            <Rows items={drugs}>{(item, isLast) => <DrugItem item={item} isLastItem={isLast} />}</Rows>
          </Section>
          <QVDownloadRecommendation consultationDetails={consultationDetails} />
          <ReminderOffer consultationDetails={consultationDetails} />
        </>
      )}
    </View>
  );
}

function DrugItem({ item, isLastItem }: { item: PrescribedDrug; isLastItem: boolean }) {
  const { dose, duration, route, instructions } = sayPrescription(item);
  return (
    <>
      <View style={styles.drug}>
        <Tile icon="ic_drugs_section" isGrey />
        <View style={styles.texts}>
          <Text selectable style={[recordStyles.title, styles.generic]}>
            {item.fdaDrug?.generic_name}
          </Text>
          <Text selectable style={[recordStyles.title, styles.trade]}>
            {item.fdaDrug?.trade_name}
          </Text>
          <Point text={dose} isStrong />
          <View style={styles.points}>
            <Point text={duration} />
            <Point text={route} />
          </View>
          {instructions ? <Text style={recordStyles.text}>{instructions}</Text> : null}
        </View>
      </View>
      {!isLastItem && <Separator />}
    </>
  );
}

function Point({ text, isStrong }: { text?: string; isStrong?: boolean }) {
  if (!text) return null;
  return (
    <View style={styles.point}>
      <View style={styles.dot} />
      <Text style={[recordStyles.text, styles.pointText, isStrong && styles.strong]}>{text}</Text>
    </View>
  );
}

function ReminderOffer({ consultationDetails: { consultation_id, info } }: Props) {
  const params = { consultationId: consultation_id, phr_id: info?.phr?.phr_id, consultationInfo: info };
  return (
    <Pressable
      onPress={() => navigate('QVPhrRecommendationDrug', params)}
      style={({ pressed }) => [recordStyles.row, styles.reminder, pressed && recordStyles.pressed]}
    >
      <QVImage
        source={pregnancyValue('ic_plus_preg', 'ic_add_more_circle')}
        tintColor="white"
        style={styles.plus}
      />
      <View style={recordStyles.grow}>
        <Text style={[recordStyles.title, styles.white]}>{t('recommendationDetailsAddDrugReminder')}</Text>
        <Text style={[recordStyles.small, styles.white]}>{t('recommendationDetailsReminderNote')}</Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  note: { gap: 0, backgroundColor: '$gray8' },
  drug: { flexDirection: 'row', gap: 12 },
  // Latin names keep to the side of the Arabic lines below them.
  texts: { flex: 1, alignItems: 'flex-start' },
  generic: { color: '$primaryColor' },
  trade: { color: '$gray3', fontSize: '$13n' },
  points: { maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  point: { maxWidth: '100%', flexDirection: 'row', gap: 8 },
  dot: { width: 5, height: 5, marginTop: 10, borderRadius: 3, backgroundColor: '$gray4' },
  pointText: { flexShrink: 1 },
  strong: { color: '$gray1', fontFamily: '$fontBoldNew' },
  reminder: { padding: 16, borderRadius: 12, backgroundColor: '$primaryColor' },
  plus: { width: 32, height: 32 },
  white: { color: 'white' },
});
