import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** Asks first, deletes, and says why when the server would not. */
export function confirmDelete(request: () => Promise<ApiResponse>, onDeleted: () => void): void {
  askFirst({ title: t('phrDeleteMessage') }, async () => {
    const response = await request();
    if (response.code === 204) return onDeleted();
    showAllResponseMessage(response);
  });
}
