import { Pressable, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { RecommendationInfo } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/Text';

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
  return (
    <View accessibilityRole="tablist" style={styles.strip}>
      {tabs.map(({ label, count, event }, index) => (
        <Pressable
          key={label}
          testID={`details_tab_${index}`}
          accessibilityRole="tab"
          accessibilityLabel={count > 0 ? `${label}, ${count}` : label}
          aria-selected={index === selected}
          onPress={() => {
            onSelect(index);
            if (event) trackEvent(event);
          }}
          style={[styles.tab, index === selected && styles.selectedTab]}
        >
          <Text style={[styles.label, index === selected && styles.selectedLabel]}>{label}</Text>
          {count > 0 && (
            <View style={styles.counter}>
              <Text style={styles.count}>{count}</Text>
            </View>
          )}
        </Pressable>
      ))}
    </View>
  );
}

/** The doctor's note counts as one more. */
const countOf = (entries: unknown[] | undefined, note: string | undefined) =>
  (entries?.length ?? 0) + (note ? 1 : 0);

const styles = createStyles({
  strip: {
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 6,
    paddingTop: 3,
    borderBottomWidth: 3,
    borderColor: 'transparent',
  },
  selectedTab: { borderColor: '$primaryColor' },
  label: {
    flexShrink: 1,
    color: '$gray2',
    fontFamily: '$fontBoldNew',
    fontSize: '$13n',
    textAlign: 'center',
  },
  selectedLabel: { color: '$primaryColor' },
  counter: { minWidth: 20, paddingHorizontal: 5, borderRadius: 10, backgroundColor: '$gray6' },
  count: { fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20, textAlign: 'center' },
});
