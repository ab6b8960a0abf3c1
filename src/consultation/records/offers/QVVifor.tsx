import { LinkRow, Rows, Section, Separator } from '#/consultation/records/pieces';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';

const SPONSORED_CATEGORY = 28;
const HOSPITALS = [1, 2, 3, 4, 5, 6, 7];

/** The hospitals that a sponsor names for one category of consultations. */
export function QVVifor({ consultationDetails }: { consultationDetails: Consultation }) {
  const { predictedSpecialties, qvo_consultation_category_id } = consultationDetails;
  if (!predictedSpecialties || Number(qvo_consultation_category_id) !== SPONSORED_CATEGORY) return null;
  return (
    <Section title={t('viforTitle')}>
      <Rows items={HOSPITALS}>
        {(id, isLast) => (
          <>
            <LinkRow
              icon="ic_new_patient"
              title={nameOf(id)}
              note={nameOf(id, 'Sub')}
              onPress={() => open(id)}
            />
            {!isLast && <Separator />}
          </>
        )}
      </Rows>
    </Section>
  );
}

const nameOf = (id: number, part = ''): string => t<string>(`viforIndex${id}${part}`);

function open(facility: number): void {
  trackEvent('vifor_facilities_clicked', { Platform: 'app', facility });
  const url = deployment.sponsoredHospitalLinks[facility - 1];
  if (url) navigate('QVWebView', { url, title: nameOf(facility) });
}
