import { isCall } from '#/consultation/shared/consultationRecord';
import { offeredMediums } from '#/consultation/shared/offeredMediums';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { canOpenSettings, checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';
import { type AlertButton, QVAlert } from '#/ui/overlays/QVAlert';

/** For a call that is awaited: when the doctor comes, the phone is at the ear, and nobody reads a question there. */
export function askBeforeCall(medium: string | undefined): void {
  if (isCall(medium) && Constants.supportVOIP) checkMicPermission();
}

/** Whether the app may record. Who has refused is told where to allow it, and that a doctor can be written to. */
export async function handleMicPermission(): Promise<boolean> {
  if ((await checkMicPermission()) === 'granted') return true;
  const state = Constants.store?.getState();
  const mediums = state ? offeredMediums(state.consultationInfo.serviceMediums, state.loggedUser) : [];
  const canWrite = mediums.some(({ type }) => type === 'Chat');
  showAskForPermissionAlert({
    body: [t('microphonePermissionAlertBody'), ...(canWrite ? [t('orWriteInChat')] : [])].join('\n'),
  });
  return false;
}

export function showAskForPermissionAlert(texts: { title?: string; body: string }): void {
  const settings: AlertButton = {
    label: t('OpenSettings'),
    action: (close) => {
      permissions.openSettings();
      close();
    },
  };
  QVAlert.show({
    title: t('microphonePermissionAlertTitle'),
    ...texts,
    buttons: canOpenSettings
      ? [settings, { label: t('cancel'), secondary: true, action: (close) => close() }]
      : [],
  });
}
