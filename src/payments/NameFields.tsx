import { type Ref, useImperativeHandle, useRef } from 'react';

import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/text/Text';

export type NameFieldsHandle = {
  /** Nothing while one is missing; each missing one then says so. */
  names(): { first_name: string; last_name: string } | undefined;
};

/** The first and last name of the account's owner, which become those of their health record. Another may pay for them. */
export function NameFields({ ref, disabled }: { ref: Ref<NameFieldsHandle>; disabled?: boolean }) {
  const member = useAppSelector((state) => state.loggedUser);
  const first = useRef<QVTextFieldHandle>(null);
  const last = useRef<QVTextFieldHandle>(null);

  useImperativeHandle(ref, () => ({
    names() {
      const [first_name, last_name] = [first, last].map(
        ({ current }) => current?.validate() && current.value(),
      );
      return first_name && last_name ? { first_name, last_name } : undefined;
    },
  }));

  const shared = { mandatory: true, onBlurValidate: false, disabled };
  return (
    <>
      {!disabled && <Text style={styles.note}>{t('ownersName')}</Text>}
      <QVTextField
        {...shared}
        ref={first}
        testID="payerFirstName"
        placeholder={t('firstName')}
        defaultValue={member?.first_name ?? ''}
        autoComplete="given-name"
      />
      <QVTextField
        {...shared}
        ref={last}
        testID="payerLastName"
        placeholder={t('lastName')}
        defaultValue={member?.last_name ?? ''}
        autoComplete="family-name"
      />
    </>
  );
}

const styles = createStyles({
  note: { marginBottom: 8, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
});
