import { useRef, useState } from 'react';
import { PasswordField } from '#/account/form/PasswordField';
import { t } from '#/core/text/translate';
import { QVButton, type QVButtonHandle } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';

type Props = { onPassword: (password: string) => Promise<void> };

export function NewPasswordStep({ onPassword }: Props) {
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const passwordField = useRef<QVTextFieldHandle>(null);
  const confirmationField = useRef<QVTextFieldHandle>(null);
  const button = useRef<QVButtonHandle>(null);
  const isSaving = useRef(false);

  const save = async () => {
    const fields = [passwordField.current, confirmationField.current];
    // Both say what is wrong with them.
    const wrong = fields.filter((field) => !field?.validate());
    if (isSaving.current || wrong.length > 0) return;
    if (password !== confirmation) {
      confirmationField.current?.showErrorMsg(t('profilePasswordShouldMatchError'));
      return;
    }
    isSaving.current = true;
    button.current?.startLoading();
    await onPassword(password);
    button.current?.stopLoading();
    isSaving.current = false;
  };

  return (
    <>
      <PasswordField
        ref={passwordField}
        testID="new_password"
        isNew
        onChangeText={setPassword}
        onSubmitEditing={() => confirmationField.current?.focus()}
      />
      <PasswordField
        ref={confirmationField}
        testID="new_password_again"
        placeholder={t('profileConfirmPasswordHint')}
        isNew
        onChangeText={setConfirmation}
        onSubmitEditing={save}
      />
      <QVButton
        ref={button}
        label={t('forgotPasswordText_9')}
        disabled={password === '' || confirmation === ''}
        onPress={save}
        removeShadow
      />
    </>
  );
}
