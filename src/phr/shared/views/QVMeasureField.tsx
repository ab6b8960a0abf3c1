import { type Ref, useImperativeHandle, useRef } from 'react';

import { typedNumber } from '#/core/utils/numbers';
import { LONGEST_MEASURE, type MeasureName, measureProblem } from '#/phr/shared/measures';
import { QVTextField, type QVTextFieldHandle, type QVTextFieldProps } from '#/ui/fields/QVTextField';

export type QVMeasureFieldHandle = {
  /** The number as it is sent, empty when nothing was typed. */
  value(): string;
  /** Shows what is wrong with it. */
  validate(): boolean;
};

type Props = Omit<QVTextFieldProps, 'ref'> & {
  ref?: Ref<QVMeasureFieldHandle>;
  name: MeasureName;
};

/** A person's height or weight. */
export function QVMeasureField({ ref, name, ...props }: Props) {
  const field = useRef<QVTextFieldHandle>(null);
  const value = () => typedNumber(field.current?.value() ?? '');

  useImperativeHandle(ref, () => ({
    value,
    validate() {
      const mayBeEmpty = !props.mandatory;
      const problem = mayBeEmpty && value() === '' ? undefined : measureProblem(name, value());
      if (problem) field.current?.showErrorMsg(problem);
      return !problem;
    },
  }));

  return (
    <QVTextField
      ref={field}
      keyboardType="decimal-pad"
      maxLength={LONGEST_MEASURE}
      onBlurValidate={false}
      {...props}
    />
  );
}
