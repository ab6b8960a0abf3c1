import { use } from 'react';

import { QVActionSheet, QVActionSheetContext, sheetState } from './QVActionSheet';

/** For a view that closes its sheet after a request: by then another sheet may stand in its place, and stays. */
export function useCloseSheet(): () => void {
  const own = use(QVActionSheetContext);
  return () => {
    if (sheetState.get().sheet === own) QVActionSheet.hide();
  };
}
