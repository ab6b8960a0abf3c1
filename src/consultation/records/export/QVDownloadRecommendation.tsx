/*
 * Offers the download button when the consultation allows an export, and runs the same check when
 * the 'startCheckExportPDF' event arrives. The check either starts the download at once or, for a
 * consultation held in Saudi Arabia with details missing, opens the completion screen first. That
 * screen receives the download as its onDone.
 */
import { recordStyles } from '#/consultation/records/recordStyles';
import { wasHeldInSaudiArabia } from '#/consultation/records/saudi';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { downloadPDF } from '#/ui/attachments/downloadPDF';
import { QVButton } from '#/ui/buttons/QVButton';
import { lacks } from './completion';

/** What a Saudi pharmacy wants to read on a prescription. */
const PRESCRIPTION_NEEDS = ['national_no', 'name', 'weight', 'date_of_birth', 'nationality_id'] as const;

/** Hands over the recommendation as a document; in Saudi Arabia, the prescription. */
export function QVDownloadRecommendation({ consultationDetails }: { consultationDetails: Consultation }) {
  // The hook stands before the early return because React needs the same hooks on each render. It
  // therefore listens even while no button is shown, and has to test allowExport itself.
  useEvent('startCheckExportPDF', () => {
    if (consultationDetails.allowExport) checkExportPDF(consultationDetails);
  });
  if (!consultationDetails.allowExport) return null;
  return (
    <QVButton
      secondary
      icon="ic_file_download_pdf"
      iconStyle={recordStyles.icon}
      iconTintColor={themeValue('$primaryColor')}
      label={t('recommendationDetailsDownloadPdf')}
      onPress={() => checkExportPDF(consultationDetails)}
    />
  );
}

function checkExportPDF(record: Consultation): void {
  const { phr } = record;
  // Without a person nothing happens, and the export is not tracked either.
  if (!phr) return;
  trackEvent('Prescription Export Initiated', { Platform: device.os });
  const start = () => void startPDFDownload(record);
  // The person here is the copy inside the consultation. The completion screen fetches the person
  // again, so it may find that nothing is missing any more.
  if (wasHeldInSaudiArabia(record) && PRESCRIPTION_NEEDS.some((field) => lacks(phr, field))) {
    navigate('QVCompletePhrInfo', { phr_id: phr.phr_id, onDone: start });
  } else start();
}

/**
 * Consultation 12 gives 'recommendations/12/prescription-pdf' when held in Saudi Arabia, and
 * 'recommendations/12/recommendation-pdf' otherwise.
 */
function startPDFDownload(record: Consultation): Promise<void> {
  const path = `recommendations/${encodeURIComponent(record.consultation_id)}`;
  return wasHeldInSaudiArabia(record)
    ? downloadPDF(`${path}/prescription-pdf`, t('consultation_details_downloading_drugs_PDF'))
    : downloadPDF(`${path}/recommendation-pdf`, t('downloadingPDF'));
}
