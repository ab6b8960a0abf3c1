/*
 * Asks for the new password twice and hands it to the parent once both fields are valid and equal.
 * The texts live in state, which also keeps the button disabled while either is empty, whereas
 * validation and error messages go through the field refs. The parent sends the password and
 * reports a failure of the request.
 */
import { useRef, useState } from 'react';
import { PasswordField } from '#/account/shared/PasswordField';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';

type Props = { onPassword: (password: string) => Promise<void> };

export function NewPasswordStep({ onPassword }: Props) {
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const passwordField = useRef<QVTextFieldHandle>(null);
  const confirmationField = useRef<QVTextFieldHandle>(null);

  const [save, isSaving] = useAction(async () => {
    // A field that is not mounted counts as wrong too, because a missing result of validate is
    // falsy.
    const fields = [passwordField.current, confirmationField.current];
    // Both say what is wrong with them.
    const wrong = fields.filter((field) => !field?.validate());
    if (wrong.length > 0) return;
    // Compared after each field has passed its own check, so "strong12" against "strong13" gets
    // this message, while a password that is too short gets the message of its field.
    if (password !== confirmation) {
      confirmationField.current?.showErrorMsg(t('profilePasswordShouldMatchError'));
      return;
    }
    await onPassword(password);
  });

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
        loading={isSaving}
        label={t('forgotPasswordText_9')}
        disabled={password === '' || confirmation === ''}
        onPress={save}
        removeShadow
      />
    </>
  );
}
