import { use } from 'react';

import { QVActionSheet, QVActionSheetContext, sheetState } from './QVActionSheet';

/**
 * For a view that closes its sheet after a request: by then another sheet may stand in its place, and stays. A sheet
 * that is shown with priority is closed by `force`.
 */
export function useCloseSheet(force = false): () => void {
  const own = use(QVActionSheetContext);
  return () => {
    const { sheet, below, ...state } = sheetState.get();
    if (sheet === own) QVActionSheet.hide(force);
    else sheetState.set({ ...state, sheet, below: below.filter((one) => one.sheet !== own) });
  };
}
