import type { ReactNode } from 'react';
import { View } from 'react-native';

import { QVDownloadRecommendation } from '#/consultation/records/export/QVDownloadRecommendation';
import { hasLabOffer, openLabOffer } from '#/consultation/records/labOffer';
import { Badge, EmptyCard, Rows, Section, Separator, SmallButton, Tile } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { Consultation, Named } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { asWritten } from '#/core/text/asWritten';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';

/** By where the app runs now, wherever the consultation was held. */
const offersHomeVisit = () => Constants.COUNTRY_CODE === 'SA' && hasLabOffer();

const takesLabOrders = () =>
  Constants.COUNTRY_CODE === 'SA' &&
  Boolean(Constants.MOVE_ADDRESS_FLOW_TO_END) &&
  Constants.DRUG_DELIVERY_CITIES_NAME.length > 0;

/** The tests and images that the doctor has asked for. */
export function QVConsultationLabsTab({ consultationDetails }: { consultationDetails: Consultation }) {
  const { lab_codes, diagnostic_image } = consultationDetails.recommendationInfo ?? {};
  const labs = lab_codes?.tags ?? [];
  const images = diagnostic_image?.tags ?? [];
  const labNote = lab_codes?.answer?.body;
  const imageNote = diagnostic_image?.answer?.body;

  if (labs.length === 0 && images.length === 0 && !labNote && !imageNote) {
    return (
      <EmptyCard
        icon="ic_lab_reskin"
        title={t('no_labe_in_recommendation')}
        text={t('no_labe_in_recommendation_description')}
      />
    );
  }
  return (
    <View style={recordStyles.column}>
      <Text style={recordStyles.text}>{t('doctorAdvisesLab')}</Text>
      {labs.length > 0 && (
        <Box>
          <Rows items={labs}>{(item, isLast) => <RenderLabItem item={item} isLastItem={isLast} />}</Rows>
        </Box>
      )}
      {labs.length > 0 && takesLabOrders() && (
        <QVButton label={t('labTestRequest')} onPress={() => openLabOrder(consultationDetails)} />
      )}
      <Note title={t('labTestNote')} text={labNote} />
      {images.length > 0 && (
        <>
          <Text accessibilityRole="header" style={recordStyles.title}>
            {t('diagnostic_images')}
          </Text>
          <Box>
            <Rows items={images}>
              {(item, isLast) => <RenderDiagnosticImageItem item={item} isLastItem={isLast} />}
            </Rows>
          </Box>
        </>
      )}
      <Note title={t('diagnosticImgNotes')} text={imageNote} />
      {labs.length > 0 && <QVDownloadRecommendation consultationDetails={consultationDetails} />}
    </View>
  );
}

function Box({ children }: { children: ReactNode }) {
  if (!offersHomeVisit()) return <Section>{children}</Section>;
  return (
    <View style={[recordStyles.card, recordStyles.tinted]}>
      <Badge label={t('discountTwenty')} />
      <View>
        <Text style={recordStyles.title}>{t('BookHomeVisit')}</Text>
        <Text style={recordStyles.small}>{t('discountMedicalExaminations')}</Text>
      </View>
      {children}
    </View>
  );
}

function RenderLabItem({ item, isLastItem }: { item: Named; isLastItem: boolean }) {
  if (offersHomeVisit()) {
    return (
      <>
        <Separator />
        <View style={recordStyles.row}>
          <Name text={localName(item)} />
          <SmallButton label={t('details')} onPress={orderLab} />
        </View>
      </>
    );
  }
  return (
    <>
      <View style={recordStyles.row}>
        <Tile icon="ic_lab_reskin" />
        <Name text={localName(item)} />
      </View>
      {!isLastItem && <Separator />}
    </>
  );
}

function openLabOrder(record: Consultation): void {
  const phrId = record.phr_id ?? record.phr?.phr_id;
  navigate('QVDrugDelivery', {
    consultation_id: record.consultation_id,
    phrId,
    consultationInfo: { ...record, phr_id: phrId },
  });
}

function orderLab(): void {
  trackEvent('Lab Order Clicked', { source: 'recommendation' });
  openLabOffer();
}

function RenderDiagnosticImageItem({ item, isLastItem }: { item: { name?: string }; isLastItem: boolean }) {
  return (
    <>
      <View style={recordStyles.row}>
        <Tile icon="ic_diagnostic_image" isGrey />
        <Name text={item.name} />
      </View>
      {!isLastItem && <Separator />}
    </>
  );
}

function Name({ text }: { text?: string }) {
  return (
    <View style={styles.name}>
      <Text selectable style={recordStyles.title}>
        {asWritten(text)}
      </Text>
    </View>
  );
}

function Note({ title, text }: { title: string; text?: string }) {
  if (!text) return null;
  return (
    <Section title={title}>
      <Text selectable style={recordStyles.text}>
        {asWritten(text)}
      </Text>
    </Section>
  );
}

const styles = createStyles({ name: { flex: 1, alignItems: 'flex-start' } });
