import type { ReactNode } from 'react';
import { type TextKey, t } from '#/core/text/translate';
import { permissions } from '#/platform/permissions';
import { alertState, QVAlert } from './QVAlert';

type Question = {
  title: string;
  body?: string;
  picture?: ReactNode;
  yes?: string;
  no?: string;
  /** In place of `yes`, where that deletes or ends something: says so, in red. */
  drops?: string;
  /** Both answers look alike: neither is the app's advice. */
  isFact?: boolean;
};

/** An alert with two answers. Either closes it, and the first goes on. */
export function askFirst(
  { title, body, picture, drops, yes = drops ?? t('yes'), no = t('no'), isFact }: Question,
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
      { label: yes, secondary: isFact, drops: drops !== undefined, action: closing(goOn) },
      { label: no, secondary: true, action: closing(otherwise) },
    ],
  });
}

/** Names what would go. Nobody deletes by a "yes", which many press without reading. */
export const askToDelete = (what: string, goOn: () => void, drops = t('delete')): void =>
  askFirst({ title: t('phrDeleteMessage'), body: what, drops }, goOn);

/**
 * The same for whoever waits for the answer. Nothing when the question is put away: nobody has said "no". A plain "yes"
 * tells a fact, where another label says what will be done.
 */
export const askWhether = (question: Question): Promise<boolean | undefined> =>
  answered((answer) =>
    askFirst(
      { isFact: !question.yes && !question.drops, ...question },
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

/** Before something is saved that may harm somebody. It may be meant so. */
export const askToGoOn = (title: string, body: string, goOn: string): Promise<boolean | undefined> =>
  askWhich(
    title,
    [
      [t('back'), false],
      [goOn, true],
    ],
    body,
  );

/** The answer to an alert that `ask` shows, or nothing when anything else takes it away. */
export function answered<Answer>(
  ask: (answer: (given: Answer) => void) => void,
): Promise<Answer | undefined> {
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
export function askForPermission(title: TextKey, ...reasons: TextKey[]): void {
  const body = reasons.map((reason) => t(reason)).join(' ');
  askFirst({ title: t(title), body, yes: t('OpenSettings'), no: t('notNow') }, () =>
    permissions.openSettings(),
  );
}
