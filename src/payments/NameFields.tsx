import { type Ref, useImperativeHandle, useRef } from 'react';

import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';

export type NameFieldsHandle = {
  /** Nothing while one is missing; each missing one then says so. */
  names(): { first_name: string; last_name: string } | undefined;
};

/** The payer's first and last name, beginning with what the member's record has. */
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
