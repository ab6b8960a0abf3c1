import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Tabs } from '#/ui/choices/Tabs';
import { EMAIL } from '#/ui/fields/emailRule';
import { QVTextField, type QVTextFieldHandle, type QVTextFieldProps } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/text/Text';

/** What an account is known by. */
type Identifier = 'mobile' | 'email';

/** It speaks of the field that is shown. */
export type IdentifierFieldsHandle = {
  kind: Identifier;
  typed: string;
  /** As `typed`, but a phone number has its dialling code. */
  value(): string;
  validate(): boolean;
};

type Props = {
  ref: Ref<IdentifierFieldsHandle>;
  navigation: Pick<Navigation, 'navigate'>;
  emailField: Pick<QVTextFieldProps, 'testID' | 'autoComplete' | 'defaultValue'>;
  /** Gets what stands in the shown field, whenever that is something else. */
  onChange: (typed: string) => void;
  onSubmitEditing: () => void;
};

/** Asks for the phone number or the e-mail address of an account. */
export function IdentifierFields({ ref, navigation, emailField, onChange, onSubmitEditing }: Props) {
  const [kind, setKind] = useState<Identifier>('mobile');
  const [texts, setTexts] = useState({ mobile: '', email: emailField.defaultValue ?? '' });
  const phone = useRef<QVPhoneNumberFieldHandle>(null);
  const email = useRef<QVTextFieldHandle>(null);

  useImperativeHandle(ref, () => ({
    kind,
    typed: texts[kind],
    value: () => (kind === 'mobile' && phone.current?.value()) || texts[kind],
    validate: () => Boolean((kind === 'mobile' ? phone : email).current?.validate()),
  }));

  const select = (other: Identifier) => {
    setKind(other);
    onChange(texts[other]);
  };
  const take = (text: string) => {
    // Keyboards put a blank after an address that they complete.
    const typed = text.trim();
    setTexts({ ...texts, [kind]: typed });
    onChange(typed);
  };

  return (
    <>
      <Tabs
        tabs={[
          { id: 'mobile', label: t('mobileNumber'), testID: 'tab_mobile' },
          { id: 'email', label: t('email'), testID: 'tab_email' },
        ]}
        selected={kind}
        onSelect={select}
        labelColor={themeValue('$primaryColor')}
        style={styles.tabs}
      />
      {/* Both stay, so that what was typed is still there when the user comes back to it. */}
      <View style={kind !== 'mobile' && styles.hidden}>
        <Text accessible={false} style={QVTextField.style.placeholder}>
          {t('mobileNumber')}
        </Text>
        <QVPhoneNumberField
          ref={phone}
          showArrowDown
          placeholder={t('mobileNumber')}
          onPress={(supportedCountries, callBack) =>
            navigation.navigate('QVCountriesList', { supportedCountries, callBack })
          }
          onChange={() => take(phone.current?.get() ?? '')}
          onSubmitEditing={onSubmitEditing}
          style={styles.phone}
        />
      </View>
      <View style={kind !== 'email' && styles.hidden}>
        <QVTextField
          {...emailField}
          ref={email}
          placeholder={t('email')}
          keyboardType="email-address"
          onBlurValidate={false}
          regex={[{ regex: EMAIL, msg: t('emailValidationError') }]}
          onChangeText={take}
          onSubmitEditing={onSubmitEditing}
        />
      </View>
    </>
  );
}

const styles = createStyles({
  tabs: { marginBottom: 20, backgroundColor: 'transparent' },
  hidden: { display: 'none' },
  phone: { marginBottom: 16 },
});
