import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { IdentifierFields, type IdentifierFieldsHandle } from '#/account/signIn/IdentifierFields';
import { forgotPassword } from '#/core/endpoints';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Props = {
  navigation: Navigation;
  /** The address at the start. */
  email?: string;
  /** Gets the number as it was typed, and with its dialling code. */
  onPhone: (phone: string, fullPhone: string) => void;
  /** Gets the address to which a reset mail has gone out. */
  onEmailSent: (email: string) => void;
};

/** Asks for the phone or the e-mail of the account. */
export function IdentifyStep({ navigation, email, onPhone, onEmailSent }: Props) {
  const [identifier, setIdentifier] = useState('');
  const fields = useRef<IdentifierFieldsHandle>(null);

  const [sendCode, isSending] = useAction(async () => {
    Keyboard.dismiss();
    const account = fields.current;
    if (!account?.validate()) return;
    if (account.kind === 'mobile') return onPhone(account.typed, account.value());

    const address = account.value().toLowerCase();
    const response = await forgotPassword({ email: address });
    if (response.code === 200) onEmailSent(address);
    else showAllResponseMessage(response);
  });

  return (
    <>
      <IdentifierFields
        ref={fields}
        navigation={navigation}
        emailField={{ testID: 'reset_email', autoComplete: 'email', defaultValue: email }}
        onChange={setIdentifier}
        onSubmitEditing={sendCode}
      />
      <QVButton
        loading={isSending}
        label={t('forgotPasswordText_3')}
        disabled={identifier === ''}
        onPress={sendCode}
        removeShadow
      />
    </>
  );
}
