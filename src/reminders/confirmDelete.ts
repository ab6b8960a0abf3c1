import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** Asks, deletes, and says why when the server would not. */
export function confirmDelete(request: () => Promise<ApiResponse>, onDeleted: () => void): void {
  const remove = async (close: () => void) => {
    close();
    const response = await request();
    if (response.code === 204) onDeleted();
    else showAllResponseMessage(response);
  };
  QVAlert.show({
    title: t('phrDeleteMessage'),
    buttons: [
      { label: t('yes'), primary: true, action: remove },
      { label: t('no'), secondary: true, action: (close) => close() },
    ],
  });
}
