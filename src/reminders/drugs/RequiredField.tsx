import { useEffect, useRef, useState } from 'react';

import { QVTextField, type QVTextFieldHandle, type QVTextFieldProps } from '#/ui/fields/QVTextField';

type Props = QVTextFieldProps & {
  /** How often its form has been checked. */
  checks: number;
};

/** A field that says at each check of its form whether it is still empty. One that came after the check says nothing. */
export function RequiredField({ checks, ...props }: Props) {
  const field = useRef<QVTextFieldHandle>(null);
  const [checksBefore] = useState(checks);
  useEffect(() => {
    if (checks > checksBefore) field.current?.validate();
  }, [checks, checksBefore]);
  return <QVTextField {...props} ref={field} mandatory />;
}
