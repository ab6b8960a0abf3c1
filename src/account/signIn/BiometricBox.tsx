import { useEffect, useState } from 'react';
import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';

/** The box's choice holds for every way to sign in, or to get there, that its screen offers. */
export function useBiometricChoice(start: boolean) {
  const [isChosen, setIsChosen] = useState(start);
  useEffect(() => {
    Constants.ACTIVE_FACE_ID = isChosen;
  }, [isChosen]);
  return [isChosen, setIsChosen] as const;
}

type Props = { checked: boolean; onChange: (checked: boolean) => void };

/** Offers to open the app by a biometric check from now on. */
export function BiometricBox({ checked, onChange }: Props) {
  return (
    <QVCheckBox
      checked={checked}
      label={t(device.os === 'ios' ? 'activeFaceID' : 'activeFingerprint')}
      labelStyle={styles.label}
      valueChanged={(isChecked) => {
        onChange(isChecked);
        if (isChecked) trackEvent('Biometric Activated', { source: 'login' });
      }}
    />
  );
}

const styles = createStyles({
  label: { color: '$gray2', fontFamily: '$fontRegularNew', fontSize: '$12n', lineHeight: 22 },
});
