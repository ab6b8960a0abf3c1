/*
 * Draws the panel that asks for a face or fingerprint check, or the password form where the phone
 * has no sensor to offer. On mounting it looks up the sensor and the stored lock, and from these
 * two decides whether to prompt, pass at once, wait for the button or ask for a sensor. The sensor
 * kept in state picks the view and also tells whether coming back to the app should start the
 * look-up again.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { AppState, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { permissions } from '#/platform/permissions';
import { biometrics, type Sensor } from '#/platform/signIn/biometrics';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import { storedLock } from './bioLock';
import { PasswordCheck } from './PasswordCheck';

type Props = {
  /** Called when the check passes, and at once when the member has switched the lock off. */
  onSuceess?: () => void;
};

/** Asks the phone to check its owner. It stands in the app's sheet, or in the welcome that covers a locked app. */
export function QVBioAuth({ onSuceess }: Props) {
  // Starts as a fingerprint because null draws the password form, which would flash up before the
  // look-up ends.
  const [sensor, setSensor] = useState<Sensor | null>('fingerprint');
  const isFace = sensor === 'face';
  // The welcome may cover a sheet in which somebody is writing.
  const closeSheet = useCloseSheet();

  const check = async (by: Sensor) => {
    const result = await biometrics.check(by === 'face' ? 'Confirm FaceID' : 'Confirm fingerprint');
    // A dismissed prompt leaves the panel open for another try; a failed check closes the sheet
    // without calling onSuceess.
    if (result === 'dismissed') return;
    if (result === 'passed') onSuceess?.();
    closeSheet();
  };

  const pass = () => {
    onSuceess?.();
    closeSheet();
  };

  const begin = useEffectEvent(async () => {
    const found = await biometrics.sensor();
    const settings = await storedLock();
    // This must come before the sensor is stored: with no sensor, only an active lock falls back
    // to the password.
    if (!found && !settings?.active) return askForSensor(closeSheet);
    setSensor(found);
    if (!found) return;
    if (!settings?.seen) return;
    if (settings.active) return check(found);
    pass();
  });
  useEffect(() => void begin(), []);

  // A sensor may have been set up while the app was away, so a null sensor is looked up again.
  // With a sensor known, returning does not prompt a second time.
  const comeBack = useEffectEvent(() => void (sensor === null && begin()));
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => state === 'active' && comeBack());
    return () => subscription.remove();
  }, []);

  if (!sensor) return <PasswordCheck onPassed={pass} />;
  return (
    <View style={styles.panel}>
      <QVImage
        source={isFace ? 'ic_face_id' : 'ic_fingerprint'}
        tintColor={themeValue('$primaryColor')}
        style={{ size: 64 }}
      />
      <Text accessibilityRole="header" style={styles.title}>
        {t(isFace ? 'faceAuthTitle' : 'fingerAuthTitle')}
      </Text>
      <QVButton label={t('verifyToLogin')} onPress={() => check(sensor)} containerStyle={styles.button} />
    </View>
  );
}

function askForSensor(closeSheet: () => void): void {
  QVAlert.show({
    isAboveLock: true,
    title: t('PermissionTitleFaceBio'),
    body: t('PermissionSubTitleFaceBio'),
    buttons: [
      {
        label: t('OpenSettings'),
        action(close) {
          close();
          permissions.openSettings();
        },
      },
      {
        label: t('cancel'),
        secondary: true,
        action(close) {
          close();
          closeSheet();
        },
      },
    ],
  });
}

const styles = createStyles({
  panel: { alignItems: 'center', gap: 16, paddingVertical: 24, paddingHorizontal: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30, textAlign: 'center' },
  button: { alignSelf: 'stretch' },
});
