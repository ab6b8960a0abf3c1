import { useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';

import { forgotPassword } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { createStyles } from '#/core/styles';
import { t } from '#/core/translate';
import { QVButton, type QVButtonHandle } from '#/ui/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/QVTextField';
import { showAllResponseMessage } from '#/ui/responses';
import { Text } from '#/ui/Text';
import { EMAIL } from '../emailRule';
import { type Identifier, IdentifierTabs } from '../IdentifierTabs';
import { QVLoginPhoneField, type QVLoginPhoneFieldHandle } from '../QVLoginPhoneField';

type Props = {
  navigation: ScreenProps['navigation'];
  /** The address at the start. */
  email?: string;
  /** Gets the number as it was typed, and with its dialling code. */
  onPhone: (phone: string, fullPhone: string) => void;
  /** Gets the address to which a reset mail has gone out. */
  onEmailSent: (email: string) => void;
};

/** Asks for the phone or the e-mail of the account. */
export function IdentifyStep({ navigation, email: given = '', onPhone, onEmailSent }: Props) {
  const [tab, setTab] = useState<Identifier>('mobile');
  const [phone, setPhone] = useState('');
  const [email, setEmail] = useState(given);
  const phoneField = useRef<QVLoginPhoneFieldHandle>(null);
  const emailField = useRef<QVTextFieldHandle>(null);
  const button = useRef<QVButtonHandle>(null);
  const isSending = useRef(false);

  const sendCode = async () => {
    Keyboard.dismiss();
    const field = tab === 'mobile' ? phoneField.current : emailField.current;
    if (isSending.current || !field?.validate()) return;
    if (tab === 'mobile') return onPhone(phone, field.value());

    isSending.current = true;
    button.current?.startLoading();
    // Keyboards put a blank after an address that they complete, and a capital at its start.
    const address = email.trim().toLowerCase();
    const response = await forgotPassword({ email: address });
    button.current?.stopLoading();
    isSending.current = false;
    if (response.code === 200) onEmailSent(address);
    else showAllResponseMessage(response);
  };

  return (
    <>
      <IdentifierTabs selected={tab} onSelect={setTab} />
      {/* Both stay, so that what was typed is still there when the user comes back to it. */}
      <View style={tab !== 'mobile' && styles.hidden}>
        <Text accessible={false} style={QVTextField.style.placeholder}>
          {t('mobileNumber')}
        </Text>
        <QVLoginPhoneField
          ref={phoneField}
          navigation={navigation}
          callBack={setPhone}
          onSubmitEditing={sendCode}
          style={styles.phone}
        />
      </View>
      <View style={tab !== 'email' && styles.hidden}>
        <QVTextField
          ref={emailField}
          testID="reset_email"
          placeholder={t('email')}
          defaultValue={given}
          keyboardType="email-address"
          autoComplete="email"
          onBlurValidate={false}
          fullBorder
          regex={[{ regex: EMAIL, msg: t('emailValidationError') }]}
          onChangeText={setEmail}
          onSubmitEditing={sendCode}
        />
      </View>
      <QVButton
        ref={button}
        label={t('forgotPasswordText_3')}
        disabled={(tab === 'mobile' ? phone : email) === ''}
        onPress={sendCode}
        removeShadow
      />
    </>
  );
}

const styles = createStyles({
  hidden: { display: 'none' },
  phone: { marginBottom: 24 },
});
