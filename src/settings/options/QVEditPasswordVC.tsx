/*
 * Lets a member type a new password twice and sends it to the server. The texts live in the
 * fields, so saving reads and checks them through the two refs. The button and the submit key of
 * the second field run the same action, which sends nothing until both entries are valid and
 * equal.
 */
import { useRef } from 'react';

import { PasswordField } from '#/account/shared/PasswordField';
import { updateMemberInfo } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';

export function QVEditPasswordVC({ navigation, route }: ScreenProps) {
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const passwordField = useRef<QVTextFieldHandle>(null);
  const confirmationField = useRef<QVTextFieldHandle>(null);

  // The filter calls validate() on both fields without stopping at the first failure, so "12345"
  // typed twice is marked in both.
  const [save, isSaving] = useAction(async () => {
    // Both say what is wrong with them.
    const wrong = [passwordField, confirmationField].filter((field) => !field.current?.validate());
    const password = passwordField.current?.value();
    // Comes before the check of `wrong`, so a difference outranks a field's own complaint:
    // "secret1" with "sec" reports the mismatch, not the short second entry.
    if (password !== confirmationField.current?.value())
      return confirmationField.current?.showErrorMsg(t('profilePasswordShouldMatchError'));
    if (wrong.length > 0) return;

    const response = await updateMemberInfo({ password }, memberId);
    // Any other code leaves the screen open with both entries in place, ready for another try.
    if (response.code !== 200) return showAllResponseMessage(response);
    showSuccessMessage(response);
    // Passing its own route lets this screen be closed even if another has opened on top while the
    // request ran.
    closeScreen({ navigation, route });
  });

  return (
    <QVFormContainer
      containerStyle={styles.form}
      subTitle={t('profileEditPasswordSubTitle')}
      fields={[
        <PasswordField
          key="password"
          ref={passwordField}
          testID="new_password"
          isNew
          placeholder={t('profileNewPasswordHint')}
          regex={[{ regex: '^(?=.{6,16}$)', msg: t('passwordValidationError') }]}
          onSubmitEditing={() => confirmationField.current?.focus()}
        />,
        <PasswordField
          key="confirmation"
          ref={confirmationField}
          testID="new_password_again"
          isNew
          placeholder={t('profileConfirmPasswordHint')}
          onSubmitEditing={save}
        />,
      ]}
      actions={[
        <QVButton
          key="save"
          label={t('completeProfileBtn')}
          loading={isSaving}
          onPress={save}
          containerStyle={styles.button}
        />,
      ]}
    />
  );
}

const styles = createStyles({ form: { paddingTop: 16 }, button: { marginTop: 16 } });
