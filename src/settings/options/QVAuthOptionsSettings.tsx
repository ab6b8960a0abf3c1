/*
 * Shows one switch for the biometric lock and keeps it in step with the stored setting. The stored
 * value is read once after mounting; from then on a press changes the switch and the setting
 * together.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Card } from '#/settings/Card';
import { Page } from '#/settings/Page';
import { setLock, storedLock } from '#/settings/shared/bioLock';
import { QVToggleSwitch } from '#/ui/choices/QVToggleSwitch';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Switches the biometric lock on and off. */
export function QVAuthOptionsSettings() {
  // Off until the stored lock has been read, so an active lock shows as off for a moment.
  const [isOn, setIsOn] = useState(false);
  // Nothing stored counts as off. The void keeps the promise from being returned, as React expects
  // an effect to return a cleanup function or nothing.
  useEffect(() => void storedLock().then((lock) => setIsOn(Boolean(lock?.active))), []);

  // The switch moves at once and doesn't wait for setLock. Only switching on is tracked.
  const turn = (active: boolean) => {
    setIsOn(active);
    setLock(active);
    if (active) trackEvent('Biometric Activated', { source: 'settings' });
  };

  const isFace = device.os === 'ios';
  // Used as the visible text and as the switch's label. The text is not accessible, so a screen
  // reader doesn't meet the same words twice.
  const title = t(isFace ? 'authOptionFace' : 'authOptionFinger');
  return (
    <Page>
      <Card>
        <View style={styles.row}>
          <QVImage
            source={isFace ? 'ic_face_id' : 'ic_fingerprint'}
            tintColor={themeValue('$primaryColor')}
            style={{ size: 28 }}
          />
          <Text accessible={false} style={styles.title}>
            {title}
          </Text>
          <QVToggleSwitch
            label={title}
            checked={isOn}
            color={themeValue('$primaryColor')}
            onValueChange={turn}
          />
        </View>
      </Card>
    </Page>
  );
}

const styles = createStyles({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  title: { flex: 1, fontSize: '$14n', lineHeight: 26 },
});
