import { type ComponentType, createContext, type ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { tinyStore } from '#/ui/hooks/tinyStore';
import type { IconName } from '#/ui/icons/registry';
import { nextOpened } from './asides';

/** `force` closes a sheet of positive priority too. */
type CloseSheet = (force?: boolean) => void;

export type ActionSheetItem = {
  label?: string;
  /** The sheet stays open until the action calls `close`. */
  action?: (close: CloseSheet) => void;
  testID?: string;
  style?: StyleProp<TextStyle>;
  /** Drawn in place of the label. */
  customView?: (close: CloseSheet) => ReactNode;
  /** Themes 1 to 4: outlined. */
  secondary?: boolean;
  /** Themes 2 and 4: a flat row with this icon. */
  icon?: IconName;
  /** Theme 4: a thin line under an icon row. */
  showBorderBottom?: boolean;
};

export type ActionSheetOptions = {
  title?: string;
  body?: string;
  buttons?: ActionSheetItem[];
  showCancel?: boolean;
  customView?: ReactNode;
  /** A name of `actionSheetThemes`. */
  theme?: string;
  icon?: IconName;
  iconSize?: StyleProp<ViewStyle>;
  iconTintColor?: string;
  align?: 'auto' | 'left' | 'right' | 'center' | 'justify';
  verticalButtons?: boolean;
  /** For content that scrolls by itself: the panel is pinned to the bottom and does not slide in. */
  disableScroll?: boolean;
  /** Lifts the panel towards the middle of the screen. */
  centerView?: boolean;
  /** For rows that are Arabic in both languages. */
  forceRTL?: boolean;
  showUploadDisclaimer?: boolean;
  /** A sheet above 0 is replaced only by one of at least its priority, and closed only by force. */
  priority?: number;
  transparentBg?: boolean;
  /** Only the sheet's own controls close it, not a tap beside it. */
  innerClose?: boolean;
  /** Called once this sheet has closed, however it closed, but not when another sheet replaces it. */
  callBackAction?: () => void;
  /** For the prompt of a consultation that was not finished. */
  consInfo?: unknown;
  consultationId?: number | string;
};

/** A sheet with every default filled in, as the views inside it read it. */
type ShownSheet = ActionSheetOptions & {
  buttons: ActionSheetItem[];
  theme: string;
  priority: number;
  visible: boolean;
  innerHide: CloseSheet;
};

export const QVActionSheetDefaults: ShownSheet = {
  buttons: [],
  showCancel: false,
  theme: 'default',
  verticalButtons: true,
  disableScroll: false,
  centerView: false,
  forceRTL: false,
  showUploadDisclaimer: false,
  priority: -1,
  visible: false,
  innerHide() {},
};

export const QVActionSheetContext = createContext<ShownSheet>(QVActionSheetDefaults);

/** The view that draws the panel, by the name in `theme`. A feature adds its own. */
export const actionSheetThemes: Record<string, ComponentType> = {};

type SheetState = {
  mounted: boolean;
  /** Each sheet has its own, so that it enters afresh. */
  id: number;
  /** Kept until the closed sheet has left the screen. */
  sheet: ShownSheet | null;
  open: boolean;
};

/** Read and changed by the host alone. */
export const sheetState = tinyStore<SheetState>({ mounted: false, id: 0, sheet: null, open: false });

function openSheet(): ShownSheet | null {
  const { open, sheet } = sheetState.get();
  return open ? sheet : null;
}

/** The app's one bottom sheet. There is no queue: a second `show` replaces the first, unless that has priority. */
export const QVActionSheet = {
  show(options: ActionSheetOptions): void {
    const { mounted } = sheetState.get();
    const next: ShownSheet = { ...QVActionSheetDefaults, ...withoutMissing(options) };
    const current = openSheet();
    if (!mounted || (current && current.priority !== 0 && current.priority > next.priority)) return;
    const sheet = { ...next, buttons: itemsOf(next), visible: true, innerHide: QVActionSheet.hide };
    sheetState.set({ mounted, id: nextOpened(), sheet, open: true });
  },

  /** What closes the sheet that is open now, and spares one that takes its place. */
  closer(): () => void {
    const own = openSheet();
    return () => {
      if (own && openSheet() === own) QVActionSheet.hide();
    };
  },

  hide(force?: boolean): void {
    const current = openSheet();
    // Handed to a touchable as it stands, it is called with the touch: only `true` is force.
    if (!current || (force !== true && current.priority > 0)) return;
    // Closed first, since the callback may open the next sheet.
    sheetState.set({ ...sheetState.get(), open: false });
    current.callBackAction?.();
  },

  /** Closes any sheet, and drops what was to follow it. */
  discard(): void {
    if (openSheet()) sheetState.set({ ...sheetState.get(), open: false });
  },

  isShowing(): boolean {
    return openSheet() !== null;
  },
};

/** A field given as undefined keeps its default. */
function withoutMissing(options: ActionSheetOptions): ActionSheetOptions {
  return Object.fromEntries(Object.entries(options).filter(([, value]) => value !== undefined));
}

function itemsOf({ buttons, customView }: ActionSheetOptions): ActionSheetItem[] {
  if (buttons?.length) return buttons;
  return customView ? [] : [{ label: t('OK'), testID: 'agreeBtn', action: (close) => close() }];
}
