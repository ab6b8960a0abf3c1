import { useEffect, useState } from 'react';
import { Modal, View } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { extractInstallURL } from '#/core/analytics';
import { queryOf } from '#/core/links/addresses';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';
import { trackingPermission } from '#/platform/vendors/trackingPermission';
import { originOf } from '#/shell/links/initialLink';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/** The phone tells its new answer only a moment after the user has given it. */
const AFTER_ANSWER = 2000;

/** Explains on an iPhone, once, why the phone is about to ask for the permission to track. */
export function QVTrackingPermissionPopup() {
  const [isShown, setIsShown] = useState(false);

  useEffect(() => {
    isExplanationDue().then(setIsShown);
  }, []);

  const leave = () => {
    setIsShown(false);
    keyValue.set('permissionAsked', 'Yes');
    askForTracking();
  };

  return (
    <Modal visible={isShown} transparent animationType="fade" onRequestClose={leave}>
      <Pressable accessible={false} onPress={leave} style={styles.layer}>
        <View accessibilityViewIsModal style={styles.card}>
          <QVImage source={logo()} style={styles.logo} />
          <Text accessibilityRole="header" style={styles.title}>
            {t('iosPermissionHeader', device.systemVersion)}
          </Text>
          <Text style={styles.text}>{t('iosPermissionHeaderP1')}</Text>
          <Reason icon="ic_tap" text={t('iosPermissionHeaderP2')} />
          <Reason icon="ic_lamp" text={t('iosPermissionHeaderP3')} />
          <Text style={styles.text}>{t('iosPermissionHeaderP4')}</Text>
          <QVButton label={t('continue')} onPress={leave} />
        </View>
      </Pressable>
    </Modal>
  );
}

function Reason({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.reason}>
      <QVImage source={icon} style={styles.icon} />
      <Text style={[styles.text, styles.reasonText]}>{text}</Text>
    </View>
  );
}

function logo(): IconName {
  return isRTL()
    ? pregnancyValue('ic_ar_preg_logo', 'ic_userAppNewLogo')
    : pregnancyValue('ic_en_preg_logo', 'engic_userAppNewLogo');
}

async function isExplanationDue(): Promise<boolean> {
  return !(await isTrackingSettled()) && (await keyValue.get('permissionAsked')) === null;
}

async function isTrackingSettled(): Promise<boolean> {
  const status = await trackingPermission.status();
  return status === 'authorized' || status === 'unavailable';
}

async function askForTracking(): Promise<void> {
  await trackingPermission.request();
  setTimeout(async () => {
    if ((await isTrackingSettled()) && !(await keyValue.get('initialLink'))) readInstallLink();
  }, AFTER_ANSWER);
}

function readInstallLink(): void {
  QVBridge.getInitialLink((installLink) => {
    const link = queryOf(installLink ?? '').get('deep_link_id');
    if (!link) return;
    keyValue.set('initialLink', originOf(link));
    extractInstallURL(link);
  });
}

const styles = createStyles({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  card: { width: '90%', maxWidth: 420, gap: 16, padding: 24, borderRadius: 20, backgroundColor: 'white' },
  logo: { width: 170, height: 45, alignSelf: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  reason: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: 28, height: 28 },
  reasonText: { flex: 1 },
});
