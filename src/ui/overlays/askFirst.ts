import { type ReactNode, useEffect } from 'react';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import { type TextKey, t } from '#/core/text/translate';
import { device } from '#/platform/device';
import type { NoticeChannel } from '#/platform/notices';
import { permissions } from '#/platform/permissions';
import { push } from '#/platform/vendors/push';
import { alertState, QVAlert } from './QVAlert';

type Question = { title: string; body?: string; picture?: ReactNode; yes?: string; no?: string };

/** An alert with two answers. Either closes it, and the first goes on. */
export function askFirst(
  { title, body, picture, yes = t('yes'), no = t('no') }: Question,
  goOn: () => void,
  otherwise?: () => void,
): void {
  const closing = (deed?: () => void) => (close: () => void) => {
    close();
    deed?.();
  };
  QVAlert.show({
    title,
    body,
    headerComponent: picture,
    buttons: [
      { label: yes, action: closing(goOn) },
      { label: no, secondary: true, action: closing(otherwise) },
    ],
  });
}

/** What the member was told of a silent phone in this run. */
const told = new Set<string>();
atLogout(() => told.clear());

/**
 * For whoever has set an alarm or an appointment: asks the phone to ring for it, and tells whether it will. If not, the
 * member has been told.
 */
export async function askToRing(title: TextKey = 'alarmsAreSilent'): Promise<boolean> {
  if (await isHeard(title === 'medicinesAreSilent' ? 'drugReminders' : 'messages')) return true;
  if (await getsNoMessages()) QVAlert.show({ title: t('phoneGetsNoMessages'), body: t('useAlarmClock') });
  else askForPermission(title, 'PermissionSubTitleNotices');
  return false;
}

/**
 * All that rings comes by Google's services, which the newer phones of some makers lack. No setting helps there. Where they
 * are only being updated, the phone has its token already.
 */
export const getsNoMessages = async (): Promise<boolean> =>
  device.os === 'android' && Constants.noGoogleServices && !(await push.getToken());

/** Whether the phone rings for notices of this kind. */
export const isHeard = async (channel: NoticeChannel): Promise<boolean> =>
  !(await getsNoMessages()) && permissions.ask('alarms', channel);

const awaiting = (title: TextKey, awaited: number | string) => `${title} ${awaited}`;

/** Whether this phone stays silent about it, as the member was told. */
export const isSilentAbout = (title: TextKey, awaited: number | string = ''): boolean =>
  told.has(awaiting(title, awaited));

/** The same on a screen of something that is awaited. Who comes back to it is told again only of another. */
export function useAskToRing(title: TextKey = 'alarmsAreSilent', awaited: number | string = ''): void {
  useEffect(() => {
    if (isSilentAbout(title, awaited)) return;
    askToRing(title).then((isHeard) => !isHeard && told.add(awaiting(title, awaited)));
  }, [title, awaited]);
}

/** The same for whoever waits for the answer. Nothing when the question is put away: nobody has said "no". */
export const askWhether = (question: Question): Promise<boolean | undefined> =>
  answered((answer) =>
    askFirst(
      question,
      () => answer(true),
      () => answer(false),
    ),
  );

/** One of several answers that look alike. Nothing when the question is put away. */
export const askWhich = <Answer>(
  title: string,
  answers: [label: string, answer: Answer][],
  body?: string,
): Promise<Answer | undefined> =>
  answered((answer) =>
    QVAlert.show({
      title,
      body,
      showClose: true,
      verticalButtons: true,
      buttons: answers.map(([label, given]) => ({
        label,
        secondary: true,
        action(close) {
          close();
          answer(given);
        },
      })),
    }),
  );

/** The answer to an alert that `ask` shows, or nothing when anything else takes it away. */
function answered<Answer>(ask: (answer: (given: Answer) => void) => void): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    ask(resolve);
    const id = alertState.get().options?.id;
    const isAsked = () => {
      const { open, options, below } = alertState.get();
      return (open && options?.id === id) || below.some((other) => other.id === id);
    };
    if (!isAsked()) return resolve(undefined);
    const stop = alertState.subscribe(() => {
      if (isAsked()) return;
      stop();
      // An answer closes the alert just before it is given.
      Promise.resolve().then(() => resolve(undefined));
    });
  });
}

/** Offers the phone's settings, where alone a refused permission can be given. */
export function askForPermission(title: TextKey, body?: TextKey): void {
  askFirst({ title: t(title), body: body && t(body), yes: t('OpenSettings'), no: t('notNow') }, () =>
    permissions.openSettings(),
  );
}
