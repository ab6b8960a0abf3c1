/*
 * Shows a form for two names, an optional email and a new password. The names and the email start
 * from the logged user in the store; later typing stays in the fields and is read through refs on
 * a press of the button. The press validates, gathers and saves, in that order, and the step moves
 * on only when saveMember returns true. The answer itself is an empty object, as the data goes to
 * the account.
 */
import { useRef } from 'react';

import { PasswordField } from '#/account/shared/PasswordField';
import { saveMember } from '#/account/shared/saveMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { EMAIL } from '#/ui/fields/emailRule';
import { NAME } from '#/ui/fields/nameRule';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { StepButton } from '../StepButton';

/** Completes the member's account, and answers once that is saved. */
export function QVBasicInfo({ onAddAnswer }: StepProps<'basicInfo'>) {
  const member = useAppSelector((state) => state.loggedUser);
  const firstName = useRef<QVTextFieldHandle>(null);
  const lastName = useRef<QVTextFieldHandle>(null);
  const email = useRef<QVTextFieldHandle>(null);
  const password = useRef<QVTextFieldHandle>(null);

  const [save, isSaving] = useAction(async () => {
    // The order counts: the values are unpacked by position below.
    const fields = [firstName.current, lastName.current, email.current, password.current];
    // map() runs validate() on all four fields before every() looks at the results, so a failing
    // first name does not keep the password from being checked. A field that is not mounted gives
    // undefined and counts as failed.
    if (!fields.map((field) => field?.validate()).every(Boolean)) return;
    const [first_name = '', last_name = '', address, secret] = fields.map((field) => field?.value());
    // An empty email is falsy, so the key is left out altogether instead of being sent as ''.
    const details = { first_name, last_name, ...(address && { email: address }), password: secret };
    if (await saveMember(details)) onAddAnswer({});
  });

  const name = { mandatory: true, regex: [{ regex: NAME, msg: t('validAlphapitical') }] };
  return (
    <StepFrame title={t('completeProfile')} actions={<StepButton loading={isSaving} onPress={save} />}>
      <QVTextField
        {...name}
        ref={firstName}
        placeholder={t('firstName')}
        defaultValue={member?.first_name ?? ''}
      />
      <QVTextField
        {...name}
        ref={lastName}
        placeholder={t('lastName')}
        defaultValue={member?.last_name ?? ''}
      />
      <QVTextField
        ref={email}
        testID="emailAddress"
        upperPlaceHolder={`${t('emailAddress')} ${t('optional')}`}
        keyboardType="email-address"
        defaultValue={member?.email ?? ''}
        regex={[{ regex: `^$|${EMAIL}`, msg: t('emailValidationError') }]}
        onBlurValidate={false}
      />
      <PasswordField ref={password} isNew />
    </StepFrame>
  );
}
