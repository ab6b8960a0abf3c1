import { useEffect, useState } from 'react';
import { AppState } from 'react-native';

import { showAskForPermissionAlert } from '#/consultation/start/handleMicPermission';
import { t } from '#/core/text/translate';
import { checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';

type Devices = { microphone: boolean; camera: boolean };

/** What the member allows a call to use; nothing until they have answered. Who refuses is told where to allow it. */
export function useCallPermission(needsCamera: boolean): Devices | undefined {
  const [allowed, setAllowed] = useState<Devices>();

  useEffect(() => {
    let isWanted = true;
    let returning: { remove(): void } | undefined;

    const ask = async (isFirst: boolean) => {
      const microphone = (await checkMicPermission()) === 'granted';
      const camera = needsCamera && isWanted && (await permissions.ask('camera'));
      if (!isWanted) return;
      setAllowed({ microphone, camera });
      if (!isFirst || (microphone && camera === needsCamera)) return;
      if (microphone) showCameraAlert();
      else showAskForPermissionAlert();
      // Once, for a member who comes back from the settings: the phone's question itself leaves the app and returns.
      returning = AppState.addEventListener('change', (state) => {
        if (state !== 'active') return;
        returning?.remove();
        ask(false);
      });
    };
    ask(true);

    return () => {
      isWanted = false;
      returning?.remove();
    };
  }, [needsCamera]);

  return allowed;
}

export function showCameraAlert(): void {
  showAskForPermissionAlert({ title: t('cameraPermissionAlertTitle'), body: t('PermissionSubTitleCamera') });
}
