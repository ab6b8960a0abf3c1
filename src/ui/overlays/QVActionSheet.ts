import { createContext, type ReactNode } from 'react';
import { t } from '#/core/text/translate';
import { tinyStore } from '#/ui/hooks/tinyStore';
import type { IconName } from '#/ui/icons/registry';
import { isAside, nextOpened } from './asides';

/** `force` closes a sheet of positive priority too. */
type CloseSheet = (force?: boolean) => void;

export type ActionSheetItem = {
  label?: string;
  /** The sheet stays open until the action calls `close`. */
  action?: (close: CloseSheet) => void;
  testID?: string;
  /** Of a card: outlined. */
  secondary?: boolean;
  icon?: IconName;
};

export type ActionSheetOptions = {
  title?: string;
  body?: string;
  buttons?: ActionSheetItem[];
  showCancel?: boolean;
  customView?: ReactNode;
  /** A card in place of a list of rows: its buttons stand under each other, or side by side. */
  theme?: 'theme2' | 'theme3';
  /** Above the title of a card. */
  icon?: IconName;
  /** For content that scrolls by itself: the panel is pinned to the bottom and does not slide in. */
  disableScroll?: boolean;
  /** A sheet above 0 is replaced only by one of at least its priority, and closed only by force. */
  priority?: number;
  transparentBg?: boolean;
  /** Only the sheet's own controls close it, not a tap beside it. */
  innerClose?: boolean;
  /** Called once this sheet has closed, however it closed, but not when another sheet replaces it. */
  callBackAction?: () => void;
};

/** A sheet with every default filled in, as the views inside it read it. */
type ShownSheet = ActionSheetOptions & { buttons: ActionSheetItem[]; priority: number };

export const QVActionSheetContext = createContext<ShownSheet>({ buttons: [], priority: -1 });

type OpenedSheet = {
  /** Each sheet has its own, so that it enters afresh. */
  id: number;
  /** Kept until the closed sheet has left the screen. */
  sheet: ShownSheet | null;
  open: boolean;
};
/** `below` were put aside by a call when the next one opened. */
type SheetState = OpenedSheet & { mounted: boolean; below: readonly OpenedSheet[] };

export const noSheet = { id: 0, sheet: null, open: false, below: [] };
/** Read and changed by the host alone. */
export const sheetState = tinyStore<SheetState>({ ...noSheet, mounted: false });

/** The closed sheet has left the screen. */
export function removeSheet(): void {
  const { mounted, below } = sheetState.get();
  sheetState.set({ ...noSheet, ...below.at(-1), below: below.slice(0, -1), mounted });
}

function openSheet(): ShownSheet | null {
  const { open, sheet } = sheetState.get();
  return open ? sheet : null;
}

/**
 * The app's one bottom sheet. There is no queue: a second `show` replaces the first, unless that has priority. One that
 * a call has put aside comes back after it.
 */
export const QVActionSheet = {
  show(options: ActionSheetOptions): void {
    const { mounted, below, ...last } = sheetState.get();
    const { priority = -1 } = options;
    const waits = last.open && isAside(last.id);
    const current = waits ? null : openSheet();
    if (!mounted || (current && current.priority !== 0 && current.priority > priority)) return;
    const sheet = { ...options, priority, buttons: itemsOf(options) };
    sheetState.set({
      mounted,
      below: waits ? [...below, last] : below,
      id: nextOpened(),
      sheet,
      open: true,
    });
  },

  hide(force?: boolean): void {
    const current = openSheet();
    // Handed to a touchable as it stands, it is called with the touch: only `true` is force.
    if (!current || (force !== true && current.priority > 0)) return;
    // Closed first, since the callback may open the next sheet.
    sheetState.set({ ...sheetState.get(), open: false });
    current.callBackAction?.();
  },

  /** Closes every sheet, or those that had opened up to then, and drops what was to follow them. */
  discard(upTo = Number.POSITIVE_INFINITY): void {
    const { open, below, ...last } = sheetState.get();
    const stays = ({ id }: { id: number }) => id > upTo;
    sheetState.set({ ...last, open: open && stays(last), below: below.filter(stays) });
  },

  isShowing(): boolean {
    return openSheet() !== null;
  },
};

function itemsOf({ buttons, customView }: ActionSheetOptions): ActionSheetItem[] {
  if (buttons?.length) return buttons;
  return customView ? [] : [{ label: t('OK'), testID: 'agreeBtn', action: (close) => close() }];
}
