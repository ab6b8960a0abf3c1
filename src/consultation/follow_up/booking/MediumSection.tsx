import { View } from 'react-native';
import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import type { Medium } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RoundMark } from '#/ui/choices/RoundMark';
import { Text } from '#/ui/text/Text';
import { Section } from './FollowUpForm';

export const mediumOptions = [
  { label: 'throughCall', value: 'GSM' },
  { label: 'throughChat', value: 'Chat' },
] as const;

type Props = {
  selected?: Medium;
  /** Also the one that the plan or the country does not offer. */
  offersBoth?: boolean;
  onSelect: (medium: Medium) => void;
};

export function MediumSection({ selected, offersBoth, onSelect }: Props) {
  const offered = useOfferedMediums();
  const options = mediumOptions.filter(
    ({ value }) => offersBoth || offered.some(({ type }) => type === value),
  );

  return (
    <Section label={t('followUpMediumSelect')}>
      <View role="radiogroup" style={styles.options}>
        {options.map(({ label, value }) => (
          <Pressable
            key={value}
            testID={`medium_${value}`}
            accessibilityRole="radio"
            aria-checked={value === selected}
            onPress={() => onSelect(value)}
            style={[styles.option, value === selected && styles.selected]}
          >
            <RoundMark selected={value === selected} icon="check" size={22} color={themeValue('$gray4')} />
            <Text style={styles.label}>{t(label)}</Text>
          </Pressable>
        ))}
      </View>
    </Section>
  );
}

const styles = createStyles({
  options: { flexDirection: 'row', gap: 8 },
  option: {
    flex: 1,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  selected: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  label: { flexShrink: 1, fontSize: '$14n', lineHeight: 26 },
});
