import type { ReactNode } from 'react';
import { Keyboard, type StyleProp, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { isAside, nextOpened } from './asides';

export type AlertButton = {
  label?: string;
  /** The alert stays open until the action calls `close`. */
  action?: (close: () => void) => void;
  primary?: boolean;
  secondary?: boolean;
  /** Marks the current value in a list of choices: filled even when `secondary`. */
  selected?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Drawn in the button's place. */
  customView?: (close: () => void) => ReactNode;
};

export type AlertOptions = {
  title?: string | null;
  body?: string | null;
  buttons?: AlertButton[];
  verticalButtons?: boolean;
  headerComponent?: ReactNode;
  showClose?: boolean;
  /** For texts that are English in both languages. */
  isAlwaysEnglish?: boolean;
  /** The lock's own. Any other waits under it. */
  isAboveLock?: boolean;
  /** Added to every filled button. */
  style?: StyleProp<ViewStyle>;
};

export type ShownAlert = AlertOptions & { id: number; title: string; body: string; buttons: AlertButton[] };

type AlertState = {
  /** Null while nothing of the alert is on the screen. */
  options: ShownAlert | null;
  /** Where the animation leads. */
  open: boolean;
  /** From the end of the opening animation to the end of the closing one. */
  visible: boolean;
  /** What a call had put aside when the next one opened. */
  below: readonly ShownAlert[];
};

export const hiddenAlert: AlertState = { options: null, open: false, visible: false, below: [] };
/** Read and changed by the host alone. */
export const alertState = tinyStore({ ...hiddenAlert, mounted: false });
export function updateAlert(change: Partial<AlertState>): void {
  alertState.set({ ...alertState.get(), ...change });
}

/** The alert has left the screen. */
export function removeAlert(): void {
  const { below } = alertState.get();
  const options = below.at(-1);
  updateAlert(options ? { options, open: true, visible: false, below: below.slice(0, -1) } : hiddenAlert);
}

/**
 * The app's one alert. A second `show` replaces the first; there is no queue. One that a call has put aside comes back
 * after it.
 */
export const QVAlert = {
  show(options: AlertOptions): void {
    const { title, body, buttons } = options;
    const shown = {
      ...options,
      id: nextOpened(),
      title: title ?? '',
      body: body ?? '',
      buttons: buttons?.length ? buttons : [okButton()],
    };
    // Servers send other things than text.
    const { mounted, open, options: last, below } = alertState.get();
    if (!mounted || typeof shown.title !== 'string' || typeof shown.body !== 'string') return;
    if (!shown.title.trim() && !shown.body.trim() && !shown.headerComponent) return;
    Keyboard.dismiss();
    const waits = open && last && isAside(last.id);
    updateAlert({ options: shown, open: true, below: waits ? [...below, last] : below });
  },

  hide(): void {
    updateAlert({ open: false });
  },

  /** Closes every alert that is meant, also one that was put aside. */
  discard(isMeant: (alert: ShownAlert) => boolean = () => true): void {
    const { options, open, below } = alertState.get();
    const stays = (alert: ShownAlert) => !isMeant(alert);
    updateAlert({ open: open && options !== null && stays(options), below: below.filter(stays) });
  },

  isShowing(): boolean {
    return alertState.get().visible;
  },
};

function okButton(): AlertButton {
  return { label: t('OK'), action: (close) => close() };
}
