/*
 * Shows a card whose press is first recorded as an event and then opens the choice of consultation
 * mediums.
 */
import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PromptCard } from '../shared/PromptCard';

/** Offers a consultation among the rows of questions. */
export function QVConsultDoctor() {
  // Null drops the whole row with its padding, so the pregnancy edition has no gap between the
  // questions where the card would stand.
  if (isPregnancyApp()) return null;
  const consult = () => {
    trackEvent('Question Listing Banner Clicked', {});
    showConsultationMediums();
  };
  return (
    <View style={styles.row}>
      <PromptCard
        picture="consultDoctor"
        title={t('consultDoctor')}
        action={{ label: t('askConsultationButtonChat'), onPress: consult, testID: 'consultPrompt' }}
      />
    </View>
  );
}

const styles = createStyles({
  row: { paddingHorizontal: 16, paddingTop: 12 },
});
