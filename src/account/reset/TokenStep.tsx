import { useRef } from 'react';
import { QVInlineError, type QVInlineErrorHandle } from '#/account/form/QVInlineError';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton, type QVButtonHandle } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';

/** Checks a token. The answer is why it was refused. */
type Props = { onToken: (token: string) => Promise<string | undefined> };

/** Takes the token of the reset mail. */
export function TokenStep({ onToken }: Props) {
  const field = useRef<QVTextFieldHandle>(null);
  const button = useRef<QVButtonHandle>(null);
  const error = useRef<QVInlineErrorHandle>(null);
  const isChecking = useRef(false);

  const check = async () => {
    if (isChecking.current || !field.current?.validate()) return;
    isChecking.current = true;
    error.current?.clear();
    button.current?.startLoading();
    const refusal = await onToken(field.current.value().trim());
    button.current?.stopLoading();
    isChecking.current = false;
    if (refusal !== undefined) error.current?.set(refusal);
  };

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
        fullBorder
        onSubmitEditing={check}
      />
      <QVInlineError ref={error} height={34} />
      <QVButton ref={button} label={t('next')} onPress={check} removeShadow containerStyle={styles.button} />
    </>
  );
}

const styles = createStyles({ button: { marginTop: 8 } });
