import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { LandingPage, Paragraph, Picture, Section, Tiles } from './blocks';

const TILES = [
  { number: '01', label: 'healthCareHint2' },
  { number: '02', label: 'healthCareHint3' },
  { number: '03', label: 'healthCareHint4' },
  { number: '04', label: 'healthCareHint5' },
] as const;

function consult(): void {
  trackEvent('Consultation Lead', { 'Lead Source': 'health-landingpage' });
  showConsultationMediums();
}

/** Presents the consultations. */
export function QVHealthCareLP() {
  const blue = themeValue('$blue6');
  const primary = themeValue('$primaryColor');
  return (
    <LandingPage>
      <View style={styles.opening}>
        <Section title={t('healthCareTitle4')} color={blue}>
          <Paragraph text="healthCareTitle5" />
        </Section>
        <Picture source="healthCareImg4new" color={primary} />
      </View>
      <Section heading="homeJoinSliderTitle" title={t('healthCareTitle1')} color={blue}>
        <Picture source="healthCareImg3" color={primary} />
        <Paragraph text="healthCareHint1" />
      </Section>
      <Tiles tiles={TILES} color={blue} />
      <Section
        color={blue}
        title={
          <Text>
            {t('healthCareTitle2')} <Text style={styles.stressed}>{t('healthCareTitle3')}</Text>
          </Text>
        }
      >
        <Picture source="healthCareImg1" color={primary} />
        <Paragraph text="healthCareHint1" />
        <QVButton label={t('overviewBtnChat')} onPress={consult} />
      </Section>
      <Section heading="ReadyToDispensePharmacy" title={t('subscribeBannerFeature3')} color={blue}>
        <Picture source="healthCareImg2" color={primary} />
        <Paragraph text="healthCareHint1" />
        <QVButton label={t('overviewBtnChat')} onPress={consult} />
      </Section>
    </LandingPage>
  );
}

const styles = createStyles({
  opening: { paddingTop: 12, backgroundColor: '$componentBackground' },
  stressed: { color: '$primaryColor' },
});
