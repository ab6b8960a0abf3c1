import { type TextKey, t } from '#/core/text/translate';
import { permissions } from '#/platform/permissions';
import { alertState, QVAlert } from './QVAlert';

type Question = { title: string; body?: string; yes?: string; no?: string };

/** An alert with two answers. Either closes it, and the first goes on. */
export function askFirst({ title, body, yes = t('yes'), no = t('no') }: Question, goOn: () => void): void {
  const agree = (close: () => void) => {
    close();
    goOn();
  };
  QVAlert.show({
    title,
    body,
    buttons: [
      { label: yes, action: agree },
      { label: no, secondary: true, action: (close) => close() },
    ],
  });
}

/** For whoever has set an alarm: asks the phone to ring for it, and tells whether it will. If not, the member has been told. */
export async function askToRing(): Promise<boolean> {
  const isHeard = await permissions.ask('alarms');
  if (!isHeard) askForPermission('alarmsAreSilent', 'PermissionSubTitleNotices');
  return isHeard;
}

/** `askFirst` for whoever waits for the answer. Anything that takes the question away says no. */
export function askWhether(question: Question): Promise<boolean> {
  return new Promise((resolve) => {
    askFirst(question, () => resolve(true));
    const id = alertState.get().options?.id;
    const isAsked = () => {
      const { open, options, below } = alertState.get();
      return (open && options?.id === id) || below.some((other) => other.id === id);
    };
    if (!isAsked()) return resolve(false);
    const stop = alertState.subscribe(() => {
      if (isAsked()) return;
      stop();
      // The first answer closes the alert just before it goes on.
      Promise.resolve().then(() => resolve(false));
    });
  });
}

/** Offers the phone's settings, where alone a refused permission can be given. */
export function askForPermission(title: TextKey, body?: TextKey): void {
  askFirst({ title: t(title), body: body && t(body), yes: t('OpenSettings'), no: t('cancel') }, () =>
    permissions.openSettings(),
  );
}
