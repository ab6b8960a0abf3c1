import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import {
  Keyboard,
  LayoutAnimation,
  ScrollView,
  type StyleProp,
  type TextInput,
  View,
  type ViewStyle,
} from 'react-native';
import { CountryButton } from '#/account/phone/CountryButton';
import {
  detectedCountry,
  diallingCountries,
  isNationalNumber,
  type PhoneNumber,
  parsePhone,
  phoneText,
  typedPhone,
} from '#/account/phone/phoneNumber';
import type { Country } from '#/core/countries/countries';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { countryName } from '#/ui/countries/CountryRow';
import { FieldInput } from '#/ui/fields/FieldInput';
import { AnnouncedText } from '#/ui/text/announcements';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

export type QVPhoneNumberFieldHandle = {
  /** Says under the field what is wrong with the number, if anything is. */
  validate(): boolean;
  /** The dialling code, a blank and the number, as the service takes it. Asked for after `validate`. */
  value(): string;
  /** The number without its dialling code, as typed. */
  get(): string;
  showErrorMsg(text: string): void;
  focus(): void;
};

/** What a country chooser gives back. */
export type ChosenCountry = { iso2: string; countryCode: string | null };

type Props = {
  ref?: Ref<QVPhoneNumberFieldHandle>;
  /** The number at the start, with its dialling code. */
  value?: string;
  /** Fixes the country at the start: a dialling code, or a number that begins with one. */
  forceCountryCode?: string;
  /** Off, an empty field does not start on the user's own country. */
  autoDetect?: boolean;
  /** Opens another chooser of the country. */
  onPress?: (supportedCountries: Country[], onDone: (choice: ChosenCountry) => void) => void;
  /** In a sheet, the countries are listed under the field. */
  isInSheet?: boolean;
  /** Hears the number as `value` gives it, whenever the user has changed it or its country. */
  onChange?: (phone: string) => void;
  onSubmitEditing?: () => void;
  disabled?: boolean;
  placeholder?: string;
  autoFocus?: boolean;
  showArrowDown?: boolean;
  /** One box for the country and one for the number. */
  twoBoxes?: boolean;
  style?: StyleProp<ViewStyle>;
};

const LONGEST_NUMBER = 30;

/** The form field for a mobile number, with the choice of its country. */
export function QVPhoneNumberField(props: Props) {
  const { ref, disabled = false, twoBoxes = false, placeholder = t('mobilePlaceHolder') } = props;
  const [number, setNumber] = useState(() => parsePhone(props.value ?? '', props.forceCountryCode));
  const [countries, setCountries] = useState<Country[]>([]);
  const [isListOpen, setIsListOpen] = useState(false);
  const [error, setError] = useState('');
  const input = useRef<TextInput>(null);
  // Screens ask for the number right after they have set it.
  const held = useRef(number);
  const isCountryGiven = useRef(Boolean(props.value || props.forceCountryCode));

  const change = (part: Partial<PhoneNumber>) => {
    held.current = { ...held.current, ...part };
    setNumber(held.current);
  };
  const enter = (part: Partial<PhoneNumber>) => {
    change(part);
    props.onChange?.(phoneText(held.current));
  };
  const chooseCountry = ({ iso2, countryCode }: ChosenCountry) => {
    isCountryGiven.current = true;
    enter({ iso2, countryCode: countryCode ?? '' });
  };

  useImperativeHandle(ref, () => ({
    validate() {
      const isValid = isNationalNumber(held.current.mobileNumber);
      setError(isValid ? '' : t('inputValidationError'));
      return isValid;
    },
    value: () => phoneText(held.current),
    get: () => held.current.mobileNumber,
    showErrorMsg: setError,
    focus: () => input.current?.focus(),
  }));

  const prepare = useEffectEvent(async () => {
    diallingCountries().then(setCountries);
    if (props.autoDetect === false || isCountryGiven.current) return;
    const country = await detectedCountry();
    // The user may have chosen one in the meantime.
    if (country && !isCountryGiven.current) change(country);
  });
  useEffect(() => void prepare(), []);

  const toggleList = () => {
    if (!isListOpen) Keyboard.dismiss();
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setIsListOpen(!isListOpen);
  };
  const pressCountry = () => {
    if (disabled) return;
    if (props.isInSheet) toggleList();
    else if (props.onPress) props.onPress(countries, chooseCountry);
    else navigate('QVSelectCountry', { supportedCountries: countries, onDone: chooseCountry });
  };

  const box = [styles.box, disabled && styles.disabled];
  return (
    <View style={props.style}>
      <View style={[styles.row, !twoBoxes && box]}>
        <CountryButton
          country={number}
          showArrow={props.showArrowDown}
          expanded={props.isInSheet ? isListOpen : undefined}
          disabled={disabled}
          onPress={pressCountry}
          testID="mobile_num_country"
          style={twoBoxes && box}
        />
        <View style={[styles.number, twoBoxes && box]}>
          <FieldInput
            ref={input}
            testID="mobile_num_field"
            accessibilityLabel={placeholder}
            placeholder={placeholder}
            value={number.mobileNumber}
            onChangeText={(text) => enter(typedPhone(text, held.current))}
            keyboardType="numeric"
            autoComplete="tel-national"
            maxLength={LONGEST_NUMBER}
            autoFocus={props.autoFocus}
            disabled={disabled}
            caretColor={themeValue('$primaryColor')}
            onSubmitEditing={props.onSubmitEditing}
          />
        </View>
      </View>
      {isListOpen && (
        <CountryList
          countries={countries}
          onChoose={(country) => {
            chooseCountry(country);
            toggleList();
          }}
        />
      )}
      {error !== '' && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {error}
        </AnnouncedText>
      )}
    </View>
  );
}

type ListProps = { countries: Country[]; onChoose: (choice: ChosenCountry) => void };

function CountryList({ countries, onChoose }: ListProps) {
  return (
    <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
      {countries.map((country) => {
        const label = `${countryName(country)} ${leftToRight(`(+${country.country_code})`)}`;
        return (
          <Pressable
            key={country.country_id}
            accessibilityLabel={label}
            onPress={() => onChoose({ iso2: country.iso2, countryCode: country.country_code })}
            style={({ pressed }) => [styles.country, pressed && styles.pressed]}
          >
            <CountryFlag code={country.iso2} />
            <Text style={styles.countryName}>{label}</Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  box: {
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 5,
    backgroundColor: 'white',
  },
  disabled: { backgroundColor: '$gray6' },
  number: { flex: 1, flexDirection: 'row' },
  list: { height: 160, borderBottomWidth: 1, borderColor: '$gray6' },
  country: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  pressed: { backgroundColor: '$gray7' },
  countryName: { flex: 1, paddingTop: 4, color: '$gray2', fontSize: '$12n' },
  error: { marginTop: 6, color: '$red4', fontSize: '$12n' },
});
