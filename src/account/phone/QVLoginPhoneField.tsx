/*
 * Holds a phone number as a country and a national part, and lets both be changed by typing, by a
 * new `value`, by detection of the user's country and by a choice from a list. These sources all
 * go through `change`, which updates a ref and the drawn state together. Screens read and validate
 * the number through the ref handle, which uses the ref and so is never a drawing behind. A
 * country that was given or picked takes precedence over the detected one.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextInput, View, type ViewStyle } from 'react-native';
import type { ChosenCountry } from '#/account/shared/QVPhoneNumberField';
import { type Country, supportedCountries } from '#/core/countries/countries';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { FieldInput } from '#/ui/fields/FieldInput';
import { AnnouncedText } from '#/ui/text/announcements';
import { CountryButton } from './CountryButton';
import {
  DEFAULT_COUNTRY,
  detectedCountry,
  isNationalNumber,
  type PhoneNumber,
  parsePhone,
  phoneText,
  typedPhone,
} from './phoneNumber';

export type QVLoginPhoneFieldHandle = {
  /** The dialling code, a blank and the number. */
  value(): string;
  /**
   * Besides giving the result, it shows the error under the field, or clears an earlier one.
   */
  validate(): boolean;
  showErrorMsg(text: string): void;
};

export type QVLoginPhoneFieldProps = {
  ref?: Ref<QVLoginPhoneFieldHandle>;
  /** A dialling code, a blank and the number, or a bare number. Taken over whenever it changes. */
  value?: string;
  /** Starts on the user's own country. */
  autoDetect?: boolean;
  /** Opens the screen's own chooser in place of the country list. */
  onPress?: () => void;
  navigation: Pick<Navigation, 'navigate'>;
  /** Gets the number whenever it has changed. */
  callBack?: (number: string) => void;
  /**
   * Stops typing only. A press on the number then opens the country choice, just as the country
   * button still does.
   */
  disabled?: boolean;
  autoFocus?: boolean;
  style?: StyleProp<ViewStyle>;
  onSubmitEditing?: () => void;
};

/** The phone number with which a member signs in, and the choice of its country on a screen of its own. */
export function QVLoginPhoneField(props: QVLoginPhoneFieldProps) {
  const { ref, value = '', disabled = false } = props;
  const [number, setNumber] = useState<PhoneNumber>({ ...DEFAULT_COUNTRY, mobileNumber: '' });
  // Empty until the supported countries have loaded; the list screen is given whatever is here at
  // the moment of the press.
  const [countries, setCountries] = useState<Country[]>([]);
  const [error, setError] = useState('');
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInput>(null);
  // Screens ask for the number right after a change, before the field is drawn again.
  const held = useRef(number);
  // Set once the country came from `value` or from the list, so that a slower detection can't
  // replace it. It is a ref because nothing drawn depends on it.
  const isCountryChosen = useRef(false);

  // Builds on the ref and not on `number`, so two changes before the next drawing add up instead
  // of the second undoing the first.
  const change = (part: Partial<PhoneNumber>) => {
    held.current = { ...held.current, ...part };
    setNumber(held.current);
  };

  // Only the national part is validated; the dialling code is not looked at.
  useImperativeHandle(ref, () => ({
    value: () => phoneText(held.current),
    validate() {
      const isValid = isNationalNumber(held.current.mobileNumber);
      setError(isValid ? '' : t('inputValidationError'));
      return isValid;
    },
    showErrorMsg: setError,
  }));

  // The last `value` taken over. It starts empty, so an empty `value` on mount changes nothing,
  // while one that becomes empty later does clear the number.
  const adopted = useRef('');
  const takeOver = useEffectEvent((text: string) => {
    if (text === adopted.current) return;
    adopted.current = text;
    // Without a blank there is no dialling code: "790000001" replaces the number and keeps the
    // country, while "962 790000001" sets both and marks the country as chosen.
    if (!text.includes(' ')) return change({ mobileNumber: text });
    isCountryChosen.current = true;
    change(parsePhone(text));
  });
  // Stands before the effect that detects the country. Effects run in order, so a country in the
  // first `value` is already marked when detection starts.
  useEffect(() => takeOver(value), [value]);

  const prepare = useEffectEvent(async () => {
    supportedCountries().then(setCountries);
    // Only an explicit `false` turns detection off; leaving the prop out keeps it on.
    const country = props.autoDetect === false ? undefined : await detectedCountry();
    // Checked after the wait, since the user may have picked a country in the meantime. The number
    // typed so far is kept, as only the country's fields are merged in.
    if (country && !isCountryChosen.current) change(country);
  });
  useEffect(() => void prepare(), []);

  // A chooser passed in by the screen replaces the list entirely; the screen then has to bring its
  // choice back through `value`.
  const chooseCountry = () => {
    if (props.onPress) return props.onPress();
    props.navigation.navigate('QVCountriesList', {
      supportedCountries: countries,
      callBack({ iso2, countryCode }: ChosenCountry) {
        isCountryChosen.current = true;
        // A country without a dialling code gets an empty one, and the national number stays.
        change({ iso2, countryCode: countryCode ?? '' });
      },
    });
  };

  return (
    <View style={props.style}>
      <View style={[styles.row, isFocused && styles.focused, error !== '' && styles.wrong]}>
        <CountryButton country={number} showArrow onPress={chooseCountry} testID="country_field_on_press" />
        <View style={styles.separator} />
        <View style={styles.number}>
          <FieldInput
            ref={input}
            testID="mobile_num_field"
            accessibilityLabel={t('mobileNumber')}
            placeholder={t('mobileNumber')}
            value={number.mobileNumber}
            onChangeText={(text) => {
              // `typedPhone` also gets the current country, and its result is merged into the
              // whole number.
              change(typedPhone(text, held.current));
              // Reads the ref, because `number` still holds the state from before this change. The
              // callback gets the national part without the dialling code, and runs on typing
              // only, not when the country changes or a `value` is taken over.
              props.callBack?.(held.current.mobileNumber);
            }}
            keyboardType="phone-pad"
            autoComplete="off"
            autoFocus={props.autoFocus}
            disabled={disabled}
            caretColor={themeValue('$primaryColor')}
            onFocus={() => setIsFocused(true)}
            onBlur={() => setIsFocused(false)}
            onSubmitEditing={props.onSubmitEditing}
          />
          {disabled && (
            <Pressable accessible={false} onPress={chooseCountry} style={StyleSheet.absoluteFill} />
          )}
        </View>
      </View>
      {error !== '' && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {error}
        </AnnouncedText>
      )}
    </View>
  );
}

/**
 * `wrong` comes after `focused` in the row's style list, so the border stays red while a field
 * with an error has the focus.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 5,
    backgroundColor: 'white',
  },
  focused: { borderColor: '$primaryColor' },
  wrong: { borderColor: '$red4' },
  separator: { width: 1, height: 24, backgroundColor: '$gray6' },
  number: { flex: 1, flexDirection: 'row' },
  error: { marginTop: 6, color: '$red4', fontSize: '$12n' },
});
