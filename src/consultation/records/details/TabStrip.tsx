import { trackEvent } from '#/core/analytics';
import type { RecommendationInfo } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Tabs } from '#/ui/choices/Tabs';

type Props = {
  recommendation?: RecommendationInfo | null;
  selected: number;
  onSelect: (index: number) => void;
};

export function TabStrip({ recommendation, selected, onSelect }: Props) {
  const { fda_drugs, fda_drug, lab_codes } = recommendation ?? {};
  const tabs = [
    { label: t('doctor_recommendations'), count: 0 },
    {
      label: t('phr_drugs'),
      count: countOf(fda_drugs?.tags, fda_drug?.answer?.body),
      event: 'Consultation Medication Viewed',
    },
    {
      label: t('labs_requested_tab'),
      count: countOf(lab_codes?.tags, lab_codes?.answer?.body),
      event: 'Consultation Labs Viewed',
    },
  ];
  const select = (index: number) => {
    onSelect(index);
    const event = tabs[index]?.event;
    if (event) trackEvent(event);
  };
  return (
    <Tabs
      tabs={tabs.map(({ label, count }, id) => ({ id, label, count, testID: `details_tab_${id}` }))}
      selected={selected}
      onSelect={select}
      labelColor={themeValue('$primaryColor')}
      style={styles.strip}
    />
  );
}

/** The doctor's note counts as one more. */
const countOf = (entries: unknown[] | undefined, note: string | undefined) =>
  (entries?.length ?? 0) + (note ? 1 : 0);

const styles = createStyles({
  strip: { overflow: 'hidden', borderRadius: 12, borderWidth: 1 },
});
