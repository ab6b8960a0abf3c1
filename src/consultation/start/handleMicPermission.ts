/*
 * Turns the state of the microphone permission into a yes or no for the caller, and offers the way
 * to the settings when it is blocked. The alert can also be shown by itself, with texts that
 * replace the default ones.
 */
import { t } from '#/core/text/translate';
import { canOpenSettings, checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';
import { type AlertButton, QVAlert } from '#/ui/overlays/QVAlert';

/** Whether the app may record. Who has refused is told where to allow it. */
export async function handleMicPermission(): Promise<boolean> {
  const status = await checkMicPermission();
  // Not awaited: the caller gets its false while the alert is still open. Any other status but
  // 'granted' gives false without an alert.
  if (status === 'blocked') showAskForPermissionAlert();
  return status === 'granted';
}

export function showAskForPermissionAlert(texts?: { title: string; body: string }): void {
  const settings: AlertButton = {
    label: t('OpenSettings'),
    action: (close) => {
      permissions.openSettings();
      close();
    },
  };
  QVAlert.show({
    title: t('microphonePermissionAlertTitle'),
    body: t('microphonePermissionAlertBody'),
    ...texts,
    buttons: canOpenSettings
      ? [settings, { label: t('cancel'), secondary: true, action: (close) => close() }]
      : [],
  });
}
