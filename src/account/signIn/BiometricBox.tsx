import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';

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
