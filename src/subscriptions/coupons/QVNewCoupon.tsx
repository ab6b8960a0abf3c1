import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { QVButton } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { checkCouponCodeFun } from './checkCouponCodeFun';

/** So long the member sees a waiting code, and may change it, before it is checked. */
const CHECK_AFTER_MS = 1500;

type Props = {
  onApplied?: () => void;
  /** Is put into the field and checked by itself. */
  defaultCoupon?: string | null;
  /** An invalid code leaves the applied and the waiting one as they are. */
  keepsCodes?: boolean;
};

/** The field for a coupon's code, with its button. */
export function QVNewCoupon({ onApplied, defaultCoupon, keepsCodes }: Props) {
  // Empty once the form has closed, when an answer is no longer wanted.
  const field = useRef<QVTextFieldHandle>(null);
  const closeSheet = useCloseSheet();

  const [check, isChecking] = useAction(async () => {
    if (!field.current?.validate()) return;
    const code = arabicNum(field.current.value()).trim();
    const problem = await checkCouponCodeFun(code);
    if (!field.current) return;
    if (problem) {
      field.current.showErrorMsg(problem.message);
      if (problem.isInvalid && !keepsCodes) Object.assign(Constants, { couponCode: null, tempCoupon: null });
      return;
    }
    Object.assign(Constants, { couponCode: code });
    closeSheet();
    onApplied?.();
  });

  const checkDefault = useEffectEvent(check);
  useEffect(() => {
    if (!defaultCoupon) return undefined;
    const timer = setTimeout(() => checkDefault(), CHECK_AFTER_MS);
    return () => clearTimeout(timer);
  }, [defaultCoupon]);

  return (
    <View style={styles.form}>
      <QVTextField
        ref={field}
        testID="couponCode"
        mandatory
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="done"
        defaultValue={defaultCoupon ?? ''}
        placeholder={t('enterCouponPlaceholder')}
        onSubmitEditing={() => check()}
      />
      <QVButton label={t('activeTheCoupon')} loading={isChecking} onPress={check} />
    </View>
  );
}

const styles = createStyles({ form: { gap: 12, padding: 20 } });
