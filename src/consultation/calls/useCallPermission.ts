import { useEffect, useReducer, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { showAskForPermissionAlert } from '#/consultation/start/handleMicPermission';
import { t } from '#/core/text/translate';
import { type CallEvent, lineAfter } from '#/platform/media/callSessionProps';
import { checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';
import { QVAlert } from '#/ui/overlays/QVAlert';

type Devices = { microphone: boolean; camera: boolean };

type Use = {
  camera: boolean;
  /** The call has been answered. */
  isDue?: boolean;
};

/**
 * What a call can use; nothing until the member has answered. Who refuses is told what follows and where to allow it,
 * and can be asked again. `hear` takes what the session tells: what is allowed may still fail.
 */
export function useCallPermission({ camera: needsCamera, isDue = true }: Use) {
  const [allowed, setAllowed] = useState<Devices>();
  const [turn, askAgain] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asks in each turn
  useEffect(() => {
    if (!isDue) return;
    let isWanted = true;
    let returning: { remove(): void } | undefined;

    const ask = async (isFirst: boolean) => {
      const microphone = (await checkMicPermission()) === 'granted';
      const camera = needsCamera && isWanted && (await permissions.ask('camera'));
      if (!isWanted) return;
      setAllowed({ microphone, camera });
      if (!isFirst || (microphone && camera === needsCamera)) return;
      if (microphone) showCameraAlert();
      else
        showAskForPermissionAlert({ title: t('doctorCantHear'), body: t('microphonePermissionAlertBody') });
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
  }, [needsCamera, isDue, turn]);

  /** A line that breaks may have looked like a microphone that fails. */
  const triesAgain = useRef(false);
  const hear = (event: CallEvent) => {
    if (lineAfter(event) === 'there' && triesAgain.current) {
      triesAgain.current = false;
      askAgain();
    }
    if (event === 'cameraFails') {
      setAllowed((last) => last && { ...last, camera: false });
      QVAlert.show({ title: t('cameraFails'), body: t('cameraFailsNote') });
    }
    if (event === 'microphoneFails') {
      triesAgain.current = true;
      setAllowed({ microphone: false, camera: false });
      QVAlert.show({ title: t('doctorCantHear'), body: t('microphoneFails') });
    }
  };

  return { allowed, askAgain, hear };
}

export function showCameraAlert(): void {
  showAskForPermissionAlert({ title: t('cameraPermissionAlertTitle'), body: t('PermissionSubTitleCamera') });
}
