import { use } from 'react';

import { QVActionSheet, QVActionSheetContext, sheetState } from './QVActionSheet';

/**
 * For a view that closes its sheet after a request: by then another sheet may stand in its place, and stays. A sheet
 * that is shown with priority is closed by `force`.
 */
export function useCloseSheet(force = false): () => void {
  const own = use(QVActionSheetContext);
  return () => {
    const state = sheetState.get();
    if (state.sheet === own) return QVActionSheet.hide(force);
    const below = state.below.filter(({ sheet }) => sheet !== own);
    if (below.length === state.below.length) return;
    sheetState.set({ ...state, below });
    own.callBackAction?.();
  };
}
