/*
 * Takes the token that the user copies from the reset mail, checks its form and passes it to the
 * parent. Errors of form appear at the field itself, while a refusal by the service goes to a
 * separate line below it. Button and keyboard submit run the same action.
 */
import { useRef } from 'react';
import { QVInlineError, type QVInlineErrorHandle } from '#/account/form/QVInlineError';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';

/** Checks a token. The answer is why it was refused. */
type Props = { onToken: (token: string) => Promise<string | undefined> };

/** Takes the token of the reset mail. */
export function TokenStep({ onToken }: Props) {
  const field = useRef<QVTextFieldHandle>(null);
  const error = useRef<QVInlineErrorHandle>(null);

  const [check, isChecking] = useAction(async () => {
    // Returns before the old refusal is cleared, so an input of the wrong form leaves that line
    // alone and sends nothing.
    if (!field.current?.validate()) return;
    error.current?.clear();
    // Copying from a mail easily brings a space or a line break along, which is not part of the
    // token.
    const refusal = await onToken(arabicNum(field.current.value()).trim());
    // Without a refusal the parent has already changed the step or left the screen.
    if (refusal !== undefined) error.current?.set(refusal);
  });

  return (
    <>
      <QVTextField
        ref={field}
        placeholder={t('emailTokenTxt')}
        mandatory
        regex={[{ regex: '\\S{6,}', msg: t('inputValidationError') }]}
        onBlurValidate={false}
        autoComplete="one-time-code"
        autoCapitalize="none"
        onSubmitEditing={check}
      />
      <QVInlineError ref={error} height={34} style={styles.error} />
      <QVButton
        loading={isChecking}
        label={t('next')}
        onPress={check}
        removeShadow
        containerStyle={styles.button}
      />
    </>
  );
}

const styles = createStyles({
  // As near to the field as its own errors are.
  error: { marginTop: -12, marginBottom: 20 },
  button: { marginTop: 8 },
});
