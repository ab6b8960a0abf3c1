/*
 * Lets the member choose between a call and a chat, as two radio buttons or one. The options are
 * narrowed to the mediums that the store marks as open, unless the caller asks for both. The
 * parent holds the choice and gets the pressed value through onSelect.
 */
import { View } from 'react-native';
import type { Medium } from '#/core/records/consultations';
import type { ServiceMediums } from '#/core/records/service';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RoundMark } from '#/ui/choices/RoundMark';
import { Text } from '#/ui/text/Text';
import { Section } from './FollowUpForm';

/**
 * Each entry joins a translation key, the value that is booked and the name under which the store
 * says whether it is open. "as const" keeps these as literal types, so that service can index
 * ServiceMediums. The booking page also searches this list for the medium of the appointment it
 * moves.
 */
export const mediumOptions = [
  { label: 'throughCall', value: 'GSM', service: 'gsm' },
  { label: 'throughChat', value: 'Chat', service: 'chat' },
] as const;

/**
 * Number() lets 1 and '1' both count as open, while a missing entry becomes NaN and drops out.
 * With gsm '1' and chat 0 only the call is left.
 */
const prepareMediumOptions = (open: ServiceMediums, offersBoth = false) =>
  mediumOptions.filter(({ service }) => offersBoth || Number(open[service]) === 1);

type Props = {
  selected?: Medium;
  /** Also the one that the country does not offer. */
  offersBoth?: boolean;
  onSelect: (medium: Medium) => void;
};

export function MediumSection({ selected, offersBoth, onSelect }: Props) {
  const open = useAppSelector((state) => state.consultationInfo.serviceMediums);
  const options = prepareMediumOptions(open, offersBoth);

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

/**
 * The options share the row equally, so a single one fills it.
 */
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
