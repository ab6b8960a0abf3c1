import { navigate } from '#/core/navigation';
import type { Vaccine } from '#/core/records/children';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';

/** Leads to the vaccine's page in the encyclopedia. */
export function AboutVaccine({ vaccine }: { vaccine: Vaccine }) {
  const drugId = vaccine.drug?.drug_id;
  if (!drugId) return null;
  return (
    <TextButton
      label={t('aboutVaccine')}
      accessibilityLabel={`${t('aboutVaccine')}, ${vaccine.drug?.name_ar}`}
      onPress={() => navigate('QVDrugDetailsVC', { drugId, drugType: 'drug' })}
      style={styles.link}
    />
  );
}

const styles = createStyles({ link: { minHeight: 44, alignSelf: 'flex-start', paddingHorizontal: 0 } });
